/** Changes with every build: ten letters and digits. */
declare const BUILD_STAMP: string

/** The files of the build, those of the first screen first. `revision` is the first half of the content's SHA-256. */
declare const BUILD_FILES: { revision: string; url: string }[]

// The objects that the worker's scripts give.
/* eslint-disable no-var -- only these become properties of the global scope */
declare var AppCaches: typeof import('./AppCaches')
declare var AppPushNotification: typeof import('./AppPushNotification')
declare var AppMessage: typeof import('./AppMessage')
