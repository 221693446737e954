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

/** A note for the next visitors of a source. */
export interface NewTask {
  type: string
  title: string
  body: string
}

/** What a report screen answers to the frame around it, which asks before it sends. */
export interface HostForm {
  /** Why the report can't go yet, as the review lists it. `samples` counts the quality samples in the frame. */
  FormError: (samples: number) => string[]
  /** The names of the tabs that will be sent. */
  FormInfo: () => string[]
  /** What blocks sending, in the order in which it is told. The frame itself shows "form": no tab is complete. */
  Validation: (samples: number) => Record<string, boolean>
  /** Leads the user to what one of the screen's own flags means. */
  ValidationShow: (flag: string) => void
  /** What is posted, and to which path of the server. Without a path nothing is sent. */
  FormsData: () => { url?: string; [field: string]: unknown }
  FormTasks: () => NewTask[]
}
export const FormError: InjectionKey<HostForm['FormError']> = Symbol('FormError')
export const FormInfo: InjectionKey<HostForm['FormInfo']> = Symbol('FormInfo')
export const Validation: InjectionKey<HostForm['Validation']> = Symbol('Validation')
export const ValidationShow: InjectionKey<HostForm['ValidationShow']> = Symbol('ValidationShow')
export const FormsData: InjectionKey<HostForm['FormsData']> = Symbol('FormsData')
export const FormTasks: InjectionKey<HostForm['FormTasks']> = Symbol('FormTasks')
