/*
 * Builds the question plans for barrages, creeks, motor pumps and pump stations. Barrages and pump
 * stations are functions, since the caller passes the current year as the upper limit of their
 * years; the other two are built once, on loading. Conditions name the field they depend on as
 * text, such as 'license' or 'sources', so renaming a field means changing those texts as well.
 */
import {
  DischargeOptions,
  HasOptions,
  IntakeStructureOptions,
  MotorKinds,
  OperationOptions,
  OwnershipStatusOptions,
  OwnerTypeOptions,
  UseFlags,
  WaterSupplyFlags,
} from '@/census/fields/censusTables'
import { toNumber } from '@/core/values/numbers'
import { NumberValid } from '@/core/values/validators'
import { choice, choices, formOf, never, quantity, when } from '@/ui/forms/questions'
import { amount, named, pastDay, permit, permitted, person, unknown, villages, withFlag } from './kinds'
import { agent, owner, phone } from './owner'

/**
 * The upper limit is fixed when the plan is built; a plan kept over the turn of the year goes on
 * with the old one.
 */
const year = (label: string, thisYear: number) =>
  quantity(label, { min: 1100, max: thisYear, digits: [4, 0] })
const countOfVillages = (label: string) => quantity(label, { min: 1, max: 25, digits: [2, 0] })
/**
 * Barrages and motor pumps use this same object. Creeks take only its label and build their own
 * permit, with '0' as a further argument.
 */
const license = permit('شماره پروانه بهرهبرداری')

/**
 * `sources` is a sum of flags, and the five names after it each depend on one of them. An answer
 * of 33 is 1 + 32, so it asks for the river and the well, but not for the creek, the aqueduct or
 * the fount.
 */
export const BarrageInfoFields = (thisYear: number) =>
  formOf({
    name: named('نام آببندان'),
    date: { ...year('سال احداث', thisYear), requiredWhen: never },
    status: choice('وضعیت مالکیت', OwnershipStatusOptions),
    owner: named('نام مالک یا نماینده مالکین'),
    license,
    l_date: pastDay('تاریخ پروانه بهرهبرداری', 100, permitted('license')),
    sections: quantity('تعداد قطعات آببندان', { min: 1, max: 99, digits: [2, 0] }),
    sources: choices('منابع تامین کننده آب آببندان', WaterSupplyFlags),
    river: named('نام رودخانه تامین کننده آب', withFlag('sources', 1)),
    creek: named('نام نهر تامین کننده آب', withFlag('sources', 2)),
    aqueduct: named('نام قنات تامین کننده آب', withFlag('sources', 16)),
    well: named('نام چاه تامین کننده آب', withFlag('sources', 32)),
    fount: named('نام چشمه تامین کننده آب', withFlag('sources', 64)),
    discharged: choice('چگونگی خروج آب', DischargeOptions),
    v_count: countOfVillages('تعداد آبادیهای آب بر'),
    villages: villages('نام آبادیهای آب بر', 500),
  })

const belowIntake = ['در پایین دست انشعاب در رودخانه']

export const CreekInfoFields = formOf({
  name: named('نام نهر'),
  owner: named('نام نماینده آببران'),
  river: named('نام رودخانه در محل انشعاب'),
  license: permit(license.label, ['0']),
  l_date: pastDay('تاریخ پروانه بهرهبرداری', 100, permitted('license')),
  v_count: countOfVillages('تعداد آبادی آببر'),
  villages: villages('نام آبادی آب بر', 250),
  structure: { ...choice('سازه برداشت آب', IntakeStructureOptions), info: ['در محل انشعاب رودخانه'] },
  width: { ...amount('عرض متوسط نهر(متر)', { min: 0.15, max: 30, digits: [2, 2] }), info: belowIntake },
  depth: { ...amount('عمق متوسط نهر(متر)', { min: 0.01, max: 8, digits: [3, 2] }), info: belowIntake },
  cover: choice('پوشش نهر یا کانال', HasOptions),
})

export const MotorPumpInfoFields = formOf({
  name: { ...person, label: 'نام رودخانه در محل موتور پمپ' },
  owner: { ...person, label: 'نام مالک یا نماینده مالکین' },
  license,
  l_date: pastDay('تاریخ صدور پروانه بهرهبرداری', 100, permitted('license')),
  motor_type: choice('نوع موتور پمپ', MotorKinds),
  diameter: amount('قطر لوله آبده (اینچ)', { min: 0.1, max: 50, digits: [2, 1] }, unknown),
})

/**
 * Equals the lower limit in `year`, so that without a year of construction the start of operation
 * may go back as far as the construction itself could. Change the two together.
 */
const firstYear = 1100

/**
 * `owner`, `agent` and `phone` read `owner_type`, and `o_date` reads `date`, so these names have
 * to stay as they are within this plan. The volume, the date and the uses of the allocation depend
 * on the answer to `allocation`.
 */
export const PumpStationInfoFields = (thisYear: number) =>
  formOf({
    owner_type: choice('وضعیت مالکیت', OwnerTypeOptions),
    owner,
    agent,
    phone,
    date: year('سال احداث', thisYear),
    allocation: permit('شماره مجوز تخصیص'),
    a_volume: {
      ...amount(
        'حجم آب تخصیص (هزار مترمکعب در سال)',
        { min: 0.1, max: 999_999, digits: [6, 1] },
        [],
        permitted('allocation'),
      ),
      component: 'MaskaElement',
    },
    a_date: pastDay('تاریخ صدور مجوز تخصیص', 10, permitted('allocation')),
    a_uses: { ...choices('مصرف براساس مجوز', UseFlags, permitted('allocation')), orders: [1, 2, 8] },
    river: named('نام رودخانه'),
    head: amount('ارتفاع رانش آب (متر)', { min: 0.1, max: 200, digits: [3, 1] }),
    capacity: amount('ظرفیت اسمی (لیتر در ثانیه)', { min: 0.1, max: 9999, digits: [4, 1] }),
    pump_count: quantity('تعداد پمپ', { min: 0, max: 10, digits: [2, 0] }),
    operation: choice('وضعیت ایستگاه از نظر بهرهبرداری', OperationOptions),
    o_date: {
      label: 'سال شروع بهرهبرداری',
      inputmode: 'numeric',
      shownWhen: when('operation', '1'),
      // Needs both years: with either one blank there is no warning. Construction in 1390 and a
      // start in 1385 give the red text, while equal years give none.
      warning: ({ date, o_date }) =>
        date && o_date && Number(o_date) < toNumber(date)
          ? { text: 'سال شروع بهرهبرداری قبل از سال احداث است', class: 'tone-red' }
          : null,
      rules: {
        // The lower limit moves with the answer to `date`: with 1390 there, the start has to lie
        // between 1390 and `thisYear`. A blank or zero `date` is falsy as a number, so the limit
        // falls back to 1100.
        NumberValid: (value, { date }) =>
          NumberValid(false, toNumber(date) || firstYear, thisYear, 4, 0)(value),
      },
    },
  })
