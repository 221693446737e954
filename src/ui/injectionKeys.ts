import type { InjectionKey, Ref } from 'vue'

// What a frame hands to the parts inside it: `provide(Distance, …)` there, `inject(Distance)` here.

/** From the device to the selected source, in kilometres; null without a source that has a position. */
export const Distance: InjectionKey<Readonly<Ref<number | null>>> = Symbol('Distance')
export const DistanceClass: InjectionKey<Readonly<Ref<'success' | 'warning' | 'danger' | ''>>> =
  Symbol('DistanceClass')
export const DistanceString: InjectionKey<Readonly<Ref<string>>> = Symbol('DistanceString')

/** What stops a record from being taken here and now; null when nothing does or nothing is known yet. */
export const DateTimeValid: InjectionKey<Readonly<Ref<'permission' | 'location' | 'time' | null>>> =
  Symbol('DateTimeValid')
