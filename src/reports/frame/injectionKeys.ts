/*
 * Typed keys for Vue's provide and inject, each taking its type from the `HostForm` member of the
 * same name. Both sides must import the same constant, because another Symbol with an equal
 * description is a different key.
 */
import type { InjectionKey } from 'vue'
import type { HostForm } from '@/reports/sections/form'

// The frame of a report asks its screen under these keys; `useReportHost` answers.
export const FormError: InjectionKey<HostForm['FormError']> = Symbol('FormError')
export const FormInfo: InjectionKey<HostForm['FormInfo']> = Symbol('FormInfo')
export const FormsBegun: InjectionKey<HostForm['FormsBegun']> = Symbol('FormsBegun')
export const Validation: InjectionKey<HostForm['Validation']> = Symbol('Validation')
export const ValidationShow: InjectionKey<HostForm['ValidationShow']> = Symbol('ValidationShow')
export const FormsData: InjectionKey<HostForm['FormsData']> = Symbol('FormsData')
export const FormTasks: InjectionKey<HostForm['FormTasks']> = Symbol('FormTasks')
