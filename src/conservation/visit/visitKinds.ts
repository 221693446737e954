import type { RouteName } from '@/core/page/routeTo'
import type { VisitKind } from '@/core/tables/visits'

/** The visits by the routes that open their form, which is the same screen for all. */
export const visitKinds = {
  conservation_ground_water_create: 'GroundWater',
  conservation_water_electricity_create: 'WaterElectricity',
  conservation_volumetric_create: 'Volumetric',
} as const satisfies Partial<Record<RouteName, VisitKind>>

/** Stands before the key of a visit, on the device and with the server. */
export const keyLetters: Readonly<Record<VisitKind, string>> = {
  GroundWater: 'g',
  WaterElectricity: 'w',
  Volumetric: 'v',
}
