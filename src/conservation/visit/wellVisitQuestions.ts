/*
 * Defines the questions about a well and its surroundings, together with the conditions under
 * which each is shown or required. `wellVisit` builds the form for one kind of visit from these
 * conditions and from a getter for the picked well. The conditions read the current answers, so
 * one answer can open or close later questions: the status leads to the pump, the pump to the
 * motor plate, and the plate to the power. Register values are only offered as options, and
 * `listOfCrops` packs the numbered crop fields into one text.
 */
import { CropCounts, PropulsionTypes, UsageTypes } from '@/conservation/register/codeTables'
import type { Well } from '@/conservation/register/well'
import type { CodeTable } from '@/core/tables/codeTable'
import type { VisitKind } from '@/core/tables/visits'
import { toNumber } from '@/core/values/numbers'
import { home_phone_valid, maxLength, minLength, mobile_phone_valid, or } from '@/core/values/validators'
import {
  carried,
  choice,
  choiceList,
  formOf,
  longText,
  never,
  quantity,
  shortText,
  when,
} from '@/ui/forms/questions'
import { powerInOtherUnit } from './motorPower'

/** Every status of a well, with what it means. */
export const StatusDescription: CodeTable = {
  فعال: 'چاه دارای منصوبات و براساس مصرف مجاز در حال بهرهبرداری است',
  'فاقد منصوبات': 'چاه فاقد منصوبات است - در صورتی که چاه خشک باشد وضعیت چاه را در قسمت توضیحات درج کنید',
  'حفر نشده': 'چاه اولین پروانه حفر را داشته و تحت هیچ شرایطی حفر نشده است',
  'پر شده': 'چاهی که هیچگونه آثار و شواهدی از آن موجود نیست. همانند چاهی که در اثر سیلاب پر شده است',
  غیرفعال: 'چاه دارای منصوبات بوده ولی بهرهبرداری نمیشود - دلایل را در قسمت توضیحات ذکر کنید',
  متروکه:
    'این گزینه تا حد امکان انتخاب نشود ولی در صورتی که چاه توسط کارشناس چند سال متوالی بازدید گردیده و عدم استفاده از آن محرز شده باشد - در قسمت توضیحات علت عدم استفاده از چاه و یا غیرفعال بودن آن ذکر شود',
}

const inUse = when('well_status', 'فعال')
/**
 * Wider than `inUse`: a representative may be named for a well that is not running. Only 'پر شده'
 * and 'متروکه' are left out, and the answer is required just for 'فعال'.
 */
const hasRepresentative = when('well_status', 'فعال', 'فاقد منصوبات', 'حفر نشده', 'غیرفعال')
const isFarmed = when('consumption_type', '1')
const isViolated = when('violation', 'بلی')

/**
 * One valid form is enough, landline or mobile. The same test serves as the rule of the field and
 * decides whether a hidden number is kept.
 */
const isPhone = or(home_phone_valid, mobile_phone_valid)

// Up to six crops. Where there is only one, it has no number.
const ordinals = ['اول', 'دوم', 'سوم', 'چهارم', 'پنجم', 'ششم']
type Count = Record<'crop_number', string>
/**
 * Places count from 1 and the list from 0, hence the minus one. With three crops, place 2 gives '
 * دوم'; the leading space belongs to the ordinal, so a single crop leaves no gap in the label.
 */
const ordinalAt = (place: number, { crop_number }: Count) =>
  crop_number === '1' ? '' : ` ${ordinals[place - 1]}`
/**
 * Crops fill the places from the first on: an answer of '3' shows places 1 to 3 and hides 4 to 6.
 */
const isGrown = (place: number) => (answers: Count) => toNumber(answers.crop_number) >= place

const plant = (place: number) => ({
  label: (answers: Count) => `نام محصول${ordinalAt(place, answers)}`,
  shownWhen: isGrown(place),
  rules: { minLength: minLength(2), maxLength: maxLength(50) },
})
const area = (place: number) => ({
  ...quantity('', { min: 0, max: 99_999, digits: [5, 2] }, [], isGrown(place)),
  // This must stand after the spread, because it replaces the empty label that `quantity` was
  // given. The label changes with the number of crops, so it has to be a function.
  label: (answers: Count) => `سطح زیر کشت محصول${ordinalAt(place, answers)} (هکتار)`,
})

/**
 * Pairs each crop with its area: `plant_1`, `area_1`, `plant_2` and so on, so that the inspector
 * finishes one crop before the next.
 */
const cropFields = ordinals.flatMap((_, index) => [`plant_${index + 1}`, `area_${index + 1}`])

/** The crops or their areas as one text, the JSON of a list. */
export function listOfCrops(answers: Readonly<Record<string, string>>, field: 'plant' | 'area') {
  // `flatMap` drops the empty array that stands in for a missing answer. With 'گندم' in place 1,
  // nothing in 2 and 'جو' in 3, the list has two entries and no gap.
  const given = ordinals.flatMap((_, index) => answers[`${field}_${index + 1}`] || [])
  // No crops give an empty text rather than '[]', which would count as an answer wherever empty
  // values are filtered out.
  return given.length ? JSON.stringify(given) : ''
}

/** A text of the register that one tap takes over. */
const known = (value?: string) => (value ? [value] : [])

/** All answers that may have come from the register of this well. The power follows the unit on the plate. */
export const registerAnswers = ({ owner, phone, elec_sub, kw_power = '', hp_power = '' }: Well) => ({
  owner: [owner],
  phone: [phone],
  electric_sub: [elec_sub],
  motor_power: [
    kw_power,
    hp_power,
    powerInOtherUnit(hp_power, 'کیلووات'),
    powerInOtherUnit(kw_power, 'اسب بخار'),
  ],
})

/** What an inspector finds at a well. Visits for the sake of its meter leave out land and motor. */
export function wellVisit(kind: VisitKind, well: () => Well | null) {
  // `well` is called anew at each check, so the form may be built before a well is picked and
  // follows a later change.
  const isPicked = () => Boolean(well())
  // Questions with this condition appear only in a ground water visit to a well in use. For the
  // other kinds they stay hidden whatever the status is.
  const isWhole = kind === 'GroundWater' ? inUse : never

  return formOf({
    plant_1: plant(1),
    plant_2: plant(2),
    plant_3: plant(3),
    plant_4: plant(4),
    plant_5: plant(5),
    plant_6: plant(6),
    area_1: area(1),
    area_2: area(2),
    area_3: area(3),
    area_4: area(4),
    area_5: area(5),
    area_6: area(6),
    well_status: { ...choice('وضعیت چاه', Object.keys(StatusDescription), isPicked), type: 'select' },
    motor_status: choice('وضعیت موتور پمپ', ['روشن', 'خاموش'], inUse),
    water_sub: choice('نوع اشتراک آب', ['اصلی', 'رزرو'], inUse),
    owner: {
      ...shortText('نام نماینده فعلی', 255, hasRepresentative),
      // A tap offers the owner from the register, but the field itself stays empty until the
      // inspector answers. Without a well or a known owner the list is empty.
      options: () => known(well()?.owner),
      requiredWhen: inUse,
      keepsValue: true,
    },
    phone: {
      label: 'تلفن نماینده فعلی',
      inputmode: 'tel',
      options: () => known(well()?.phone),
      shownWhen: hasRepresentative,
      requiredWhen: inUse,
      rules: { or: isPhone },
      keepsValue: answers => isPhone(answers.phone, answers), // nobody could correct it while it is hidden
    },
    propulsion: choice('نیروی محرکه چاه', Object.values(PropulsionTypes), isWhole),
    electric_sub: {
      ...shortText('شماره اشتراک برق', 20, when('propulsion', PropulsionTypes[1] ?? '')),
      options: () => known(well()?.elec_sub),
    },
    pumping_type: choice('نوع سیستم پمپاژ', ['افقی', 'عمودی', 'شناور'], inUse),
    motor_tag: choice(
      'مشخصات پلاک موتور',
      ['اسب بخار', 'کیلووات', 'نامشخص', 'فاقد پلاک'],
      when('pumping_type', 'افقی', 'عمودی'),
    ),
    motor_power: {
      ...shortText('', 20, when('motor_tag', 'کیلووات', 'اسب بخار')),
      // The question is shown only for the two units, so the label never names 'نامشخص' or 'فاقد
      // پلاک'.
      label: ({ motor_tag }) => `قدرت موتور (${motor_tag})`,
      inputmode: 'decimal',
      // The register value is offered in the unit on the plate: 'کیلووات' takes `kw_power`, and
      // 'اسب بخار' takes `hp_power`.
      options: ({ motor_tag }) => known(motor_tag === 'کیلووات' ? well()?.kw_power : well()?.hp_power),
    },
    consumption_type: { ...choice('نوع مصرف', UsageTypes, isWhole), type: 'select' },
    crop_number: {
      ...choice('تعداد محصول عمده زیر کشت', CropCounts, isFarmed),
      type: 'select',
      requiredWhen: never,
    },
    plants: { ...carried, rules: { maxLength: maxLength(255) } },
    area: { ...carried, rules: { maxLength: maxLength(70) } },
    irrigation_type: choiceList('روش آبیاری اراضی', ['سنتی', 'تحت فشار'], isFarmed),
    transfer_line: choiceList('نوع سیستم انتقال آب', ['کانال خاکی', 'کانال سیمانی', 'لوله'], isWhole),
    re_pumping: choice('پمپاژ مجدد', ['دارد', 'ندارد'], isWhole),
    gallery: choice('چاه دارای گالری است؟', ['بلی', 'خیر', 'نامشخص'], isWhole),
    violation: choice('چاه دارای تخلف است؟', ['بلی', 'خیر'], isPicked),
    unauthorized_consumption: choice(
      'مصرف غیر مجاز',
      ['دارد', 'ندارد'],
      kind === 'GroundWater' ? isViolated : never,
    ),
    unauthorized_type: choiceList(
      'نوع مصرف غیر مجاز',
      Object.values(UsageTypes),
      when('unauthorized_consumption', 'دارد'),
    ),
    violation_description: longText('توضیحات تخلف', 255, isViolated),
    description: {
      ...longText('توضیحات', 255, isPicked),
      // Any status but 'فعال' has to be explained, and a status not yet chosen counts among these.
      requiredWhen: ({ well_status }) => well_status !== 'فعال',
    },
  })
}

/** The questions and photos as they are asked, from the top of the tab to its end. */
export const wellVisitOrder = [
  'well_status',
  'status_description',
  'motor_status',
  'motor_off',
  'water_sub',
  'owner',
  'phone',
  'WellImage',
  'propulsion',
  'electric_sub',
  'pumping_type',
  'motor_tag',
  'motor_power',
  'consumption_type',
  'crop_number',
  ...cropFields,
  'irrigation_type',
  'transfer_line',
  're_pumping',
  'gallery',
  'violation',
  'WellViolationImage',
  'unauthorized_consumption',
  'unauthorized_type',
  'violation_description',
  'description',
]
