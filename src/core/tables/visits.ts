import type { CodeTable } from './codeTable'

/** The visits of conservation inspectors, by the form that they fill in. */
export const VisitTitles = {
  GroundWater: 'بازدید منابع آب زیرزمینی',
  WaterElectricity: 'بازدید کنتورهای هوشمند آب و برق',
  Volumetric: 'بازدید کنتورهای هوشمند حجمی',
} as const satisfies CodeTable

export type VisitKind = keyof typeof VisitTitles
