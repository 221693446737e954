/*
 * Builds the question plans for qanats and springs, once, when the module is loaded. Neither plan
 * depends on the year or on other sections, so both are plain values and not functions. They share
 * the question about distribution, which a qanat asks under a condition and a spring does not.
 */
import {
  ContinuityOptions,
  DistributionFlags,
  MineralOptions,
  QanatStatusOptions,
  SpringOriginOptions,
  SpringShapeOptions,
  ThermalOptions,
  YesNoOptions,
} from '@/census/fields/censusTables'
import { AquiferMaterialOptions } from '@/core/tables/waterSources'
import { choice, choices, formOf, when } from '@/ui/forms/questions'
import { amount, named, unknown } from './kinds'

/**
 * The qanat plan spreads this into a new object to add its `shownWhen`. Put here, the condition
 * would reach the springs too, which have no `status` to answer it.
 */
const distribution = { ...choices('نحوه توزیع آب', DistributionFlags), single: [64] }
/**
 * Depends on the field name `status` in the qanat plan. With a status other than '1', continuity
 * and distribution are not asked.
 */
const isWorking = when('status', '1')

export const QanatInfoFields = formOf({
  name: named('نام قنات'),
  owner: named('نام مالک'),
  status: choice('وضعیت قنات', QanatStatusOptions),
  replace: choice('چاه به چای قنات حفر شده؟', YesNoOptions),
  depth: amount('عمق مادرچاه رشته اصلی (متر)', { min: 0.1, max: 500, digits: [3, 1] }, unknown),
  branches: amount('تعداد رشتههای فرعی', { min: 0, max: 99, digits: [2, 0] }, unknown),
  continuity: choice('وضعیت به لحاظ تداوم آبدهی', ContinuityOptions, isWorking),
  material: choice('جنس سنگ مظهر', AquiferMaterialOptions),
  distribution: { ...distribution, shownWhen: isWorking },
})

export const SpringInfoFields = formOf({
  name: named('نام چشمه'),
  owner: named('نام مالک'),
  distribution,
  advent: choice('نوع چشمه از لحاظ نحوه ظهور (ساختار)', SpringOriginOptions),
  shape: choice('نوع چشمه از نظر موقعیت مظهر (ریختار)', SpringShapeOptions),
  continuity: choice('نوع چشمه از لحاظ تداوم آبدهی', ContinuityOptions),
  thermal: choice('نوع چشمه از لحاظ دمای آب', ThermalOptions),
  mineral: choice('نوع چشمه از لحاظ کیفیت', MineralOptions),
  material: choice('جنس سنگ مظهر', AquiferMaterialOptions),
})
