import type { InjectionKey, Ref } from 'vue'
import type { DistanceLevel } from './distance'
import type { Verdict } from './verdict'

// What a frame hands to the parts inside it: `provide(Distance, …)` there, `inject(Distance)` here.

/** From the device to the selected source, in kilometres; null without a source that has a position. */
export const Distance: InjectionKey<Readonly<Ref<number | null>>> = Symbol('Distance')
export const DistanceClass: InjectionKey<Readonly<Ref<DistanceLevel | ''>>> = Symbol('DistanceClass')
export const DistanceString: InjectionKey<Readonly<Ref<string>>> = Symbol('DistanceString')

/** The last word of the frame's clock card; null also while it hasn't spoken yet. */
export const DateTimeValid: InjectionKey<Readonly<Ref<Verdict>>> = Symbol('DateTimeValid')
