import { CuratorSpecialCodes, FlowTypes, StaffGaugeStates } from '@/core/tables/curators'
import { pickKeys } from '@/core/values/records'
import { formOf, quantity, when } from '@/ui/forms/questions'
import { codeChoice, remarksOn } from './rainQuestions'

const level = { min: -999, max: 9999, digits: [4, 1] } as const
const explained = '-1004'

/** The water at the staff gauge of a river. In the evening no remark is asked for where it could not be read. */
export const gaugeReading = (word: string, isMorning: boolean) =>
  formOf({
    ls: codeChoice(`وضعیت جریان آب و اشل ${word}`, StaffGaugeStates),
    wl: quantity(`اشل ${word} (سانتی متر)`, level, [], when('ls', '1', '2')),
    fs: codeChoice(`نوع جریان ${word}`, FlowTypes, when('ls', '1', '2', '4', '5', '6', '9')),
    sl: quantity(
      `اشل خاک ${word} (سانتی متر)`,
      level,
      pickKeys(CuratorSpecialCodes, ['-1003', explained]),
      when('ls', '3'),
    ),
    des: {
      ...remarksOn(word),
      requiredWhen: ({ ls, sl }) => sl === explained || (isMorning && ls === '9'),
    },
  })
