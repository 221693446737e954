/*
 * Brings the native location plugin and the browser's geolocation under one pair of `start` and
 * `stop`, both delivering `PhoneFix` records to the callback. The location store picks one, and
 * stops the old source before it starts another.
 */
import type { PhoneFix } from '@/core/device/plugins'

/** Delivers the device's position again and again. `stop` also ends a start that failed half-way. */
export interface PositionSource {
  start(found: (fix: PhoneFix) => void): void | Promise<void>
  stop(): void | Promise<void>
}

export function phoneSource(): PositionSource {
  // Loading begins when the source is made; both methods await this one promise.
  const plugins = import('@/core/device/plugins')
  let listener: { remove(): Promise<void> } | undefined

  return {
    async start(found) {
      const { VeskLocation } = await plugins
      listener = await VeskLocation.addListener('location', found)
      await VeskLocation.start({ interval: 1000 })
    },
    async stop() {
      const { VeskLocation } = await plugins
      // No listener exists if `start` failed before adding it.
      await listener?.remove()
      await VeskLocation.stop()
    },
  }
}

export function browserSource(failed: (error: GeolocationPositionError) => void): PositionSource {
  let watch: number | undefined

  return {
    start(found) {
      // Without geolocation `watch` stays undefined, and `stop` does nothing.
      watch = navigator.geolocation?.watchPosition(position => found(browserFix(position)), failed, {
        enableHighAccuracy: true,
        timeout: 10_000,
      })
    },
    stop() {
      if (watch !== undefined) navigator.geolocation.clearWatch(watch)
    },
  }
}

/**
 * The type 'web' makes the store count these fixes, as the early ones prove no place.
 */
function browserFix({ coords, timestamp }: GeolocationPosition): PhoneFix {
  return {
    latitude: coords.latitude,
    longitude: coords.longitude,
    altitude: coords.altitude,
    accuracy: coords.accuracy,
    altitudeAccuracy: coords.altitudeAccuracy,
    bearing: coords.heading,
    speed: coords.speed,
    type: 'web',
    timestamp,
  }
}
