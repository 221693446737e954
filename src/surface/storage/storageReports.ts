/*
 * Ties the three storage forms to their addresses, access and titles. Just the visit is bound to a
 * station type, 14, and gives some of its fields other labels than the form does.
 */
import type { ReportKinds } from '@/reports/sent/reportTypes'
import { charge, discharge, storageVisit } from './storageQuestions'

/**
 * `order` names some of a form's fields by their keys: the discharge leaves out its two calculated
 * ones. A field renamed in the form must be renamed here as well. The inner arrays of the charge
 * are spread into one flat list.
 */
export const storageReports = {
  SCO: {
    url: 'storage_charges',
    access: 'Surface_Storage',
    report_key: 'StorageChargingOperation',
    label: 'گزارش عملیات شارژ',
    slot: 'عملیات شارژ بارانسنج ذخیرهای',
    form: charge,
    order: [
      ...['ice_volume', 'oil_volume', 'calcium_weight', 'potassium_weight', 'lime_weight'],
      ...['charge_water', 'charging_time'],
    ],
  },
  SDO: {
    url: 'storage_discharges',
    access: 'Surface_Storage',
    report_key: 'StorageDisChargingOperation',
    label: 'گزارش عملیات دشارژ',
    slot: 'عملیات دشارژ بارانسنج ذخیرهای',
    form: discharge,
    order: ['ice_volume', 'oil_volume', 'charge_water', 'total_volume', 'discharging_time'],
  },
  STV: {
    url: 'visits',
    access: 'Surface_Storage',
    report_key: 'StorageVisit',
    label: 'چک لیست بازدید',
    slot: 'چک لیست بارانسنج ذخیرهای',
    types: [14],
    form: storageVisit,
    fields: {
      liquid_tank_status: 'وضعیت مایع درون باران سنج',
      discharging_time: 'تاریخ عملیات دشارژ',
      charging_time: 'تاریخ عملیات شارژ',
    },
    order: ['discharging_time', 'charging_time'],
  },
} satisfies ReportKinds
