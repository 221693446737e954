/*
 * Builds the questions about rain and snow for one reading. The answer to `rs` decides which of
 * the others are shown, while the given word only fills the labels, so the field names stay the
 * same at every time of day. `rainReading` joins these questions with a remark into one form.
 */
import { CuratorRainStates, CuratorSpecialCodes } from '@/core/tables/curators'
import { pickKeys } from '@/core/values/records'
import { datetime_valid, in_array, maxLength } from '@/core/values/validators'
import type { ChoiceTable } from '@/ui/forms/field'
import { choice, dateAndTime, dateWithin, formOf, never, quantity, when } from '@/ui/forms/questions'

const [dry, rain, snow, sleet] = ['-1000', '-1001', '-1002', '-1003'] as const
export const rainStates = pickKeys(CuratorRainStates, [dry, rain, snow, sleet])
/** Water that was taken from a pan fell into it before. */
export const rainStatesOfFullPan = pickKeys(CuratorRainStates, [rain, snow, sleet])
const rainKinds = pickKeys(CuratorRainStates, ['-1004', '-1005', '-1006', '-1007'])

/** A choice that is stored under its code. Records of the server are held to the same codes. */
export const codeChoice = <Name extends string = never>(
  label: string,
  codes: ChoiceTable,
  shownWhen?: (answers: Record<Name, string>) => boolean,
) => ({ ...choice(label, codes, shownWhen), rules: { in_array: in_array(Object.keys(codes)) } })

/**
 * The same text as the code of sleet, but from another table: in a depth of snow it says that
 * nothing could be measured.
 */
const unmeasurable = '-1003'
/**
 * Shown under snow only. A depth of 0 is accepted, unlike in `rl`, which begins at 0.01, and the
 * special code cannot be mistaken for a depth, since it lies below the range.
 */
const snowDepth = (label: string) =>
  quantity(
    label,
    { min: 0, max: 999, digits: [3, 2] },
    pickKeys(CuratorSpecialCodes, [unmeasurable]),
    when('rs', snow),
  )

const hasFallen = when('rs', rain, snow, sleet)
/**
 * The window of 720 minutes is 12 hours. What stands after the spreads replaces anything of the
 * same name in them.
 */
const halfDay = {
  ...dateAndTime,
  ...dateWithin('minutes', 720),
  shownWhen: hasFallen,
  rules: { datetime_valid },
}

/** What fell since the reading before. `word` names the time of day. */
export const rainfall = (word: string) =>
  ({
    rs: codeChoice(`وضعیت بارندگی ${word}`, rainStates),
    rl: {
      ...quantity('', { min: 0.01, max: 999, digits: [3, 2] }, [], when('rs', rain, sleet)),
      // One field serves both: with -1003 in `rs` it asks for the total precipitation, with -1001
      // for the depth of rain.
      label: ({ rs }: { rs: string }) => `${rs === sleet ? 'مجموع بارش' : 'ارتفاع باران'} ${word} (میلیمتر)`,
    },
    rt: codeChoice(`نوع بارش ${word}`, rainKinds, when('rs', rain)),
    sl: snowDepth(`آب معادل برف ${word} (میلیمتر)`),
    se: { ...snowDepth(`برف روی زمین ${word} (سانتیمتر)`), requiredWhen: never },
    sn: { ...snowDepth(`برف تازه ${word} (سانتیمتر)`), requiredWhen: never },
    st: { ...halfDay, label: `زمان شروع بارندگی ${word}`, init: -690, MaxTime: 'pt' },
    pt: { ...halfDay, label: `زمان خاتمه بارندگی ${word}`, init: 'now', MinTime: 'st' },
  }) as const

/**
 * One unmeasured value is enough to make the remark required: `sl` -1003 with `se` 12.5 gives
 * true.
 */
export const isSnowUnmeasured = ({ sl, se, sn }: Record<'sl' | 'se' | 'sn', string>) =>
  [sl, se, sn].includes(unmeasurable)

export const remarksOn = (word: string) =>
  ({
    label: `توضیحات اندازهگیری ${word}`,
    type: 'textarea',
    rules: { maxLength: maxLength(255) },
  }) as const

export const rainReading = (word: string) =>
  formOf({ ...rainfall(word), des: { ...remarksOn(word), requiredWhen: isSnowUnmeasured } })
