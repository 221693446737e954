/*
 * Builds the form about mobile reception, in which network type and signal strength are asked only
 * once `antenna` has an answer.
 */
import type { VisitKind } from '@/core/tables/visits'
import { answered, choice, choiceList, formOf, longText, never } from '@/ui/forms/questions'

/** Which mobile networks reach the well. A volumetric meter reports through one. */
export const antennaCoverage = (kind: VisitKind, isActive: () => boolean) =>
  formOf({
    antenna: {
      ...choiceList('آنتندهی اپراتورها', ['همراه اول', 'رایتل', 'ایرانسل'], isActive),
      // Stands after the spread, so it wins over any such condition that `choiceList` brings
      // along.
      requiredWhen: () => kind === 'Volumetric',
    },
    signal: choiceList('نوع شبکه همراه', ['2G', '3G', '4G', '4.5G', '5G'], answered('antenna')),
    signal_power: choice('قدرت سیگنال', ['ضعیف', 'متوسط', 'خوب'], answered('antenna')),
    antenna_description: { ...longText('توضیحات', 255, isActive), requiredWhen: never },
  })
