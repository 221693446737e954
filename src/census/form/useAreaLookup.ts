/*
 * Fills in the state, county or study area of a source by asking the map worker which code a layer
 * has at its position. The answer is padded, checked against the state if it is a study area, and
 * written into the `place` that was handed in. While a search runs, `searched` holds the name of
 * its area. Failures end in a warning, not in a rejected promise.
 */
import { ref } from 'vue'
import { layerAddress, type LayerKey } from '@/census/map/geoLayers'
import { useMapWorker } from '@/census/map/useMapWorker'
import type { Place } from '@/census/questions/location'
import { Toast } from '@/core/page/toast'
import { useRequestStore } from '@/core/request/requestStore'
import { StateStudies } from '@/reference/studyAreas'

interface Area {
  layer: LayerKey
  /** Where the layer has the code. It may have lost the zero that it begins with. */
  property: string
  /**
   * The full length of a code: a county found as "901" becomes "0901".
   */
  digits: number
}

/**
 * The keys are those of `Place`, since a code is written to the field of the same name.
 */
const areas = {
  state: { layer: 'state', property: 'state_code', digits: 2 },
  county: { layer: 'city', property: 'city_code', digits: 4 },
  study: { layer: 'study', property: 'Study_code', digits: 4 },
} as const satisfies Partial<Record<keyof Place, Area>>

export type AreaName = keyof typeof areas
export const areaNames = Object.keys(areas) as AreaName[]

/** Reads in the map layers in which areas a source lies. An answer that comes too late changes nothing. */
export function useAreaLookup(place: Place, position: () => { lng: string; lat: string }) {
  const request = useRequestStore()
  const worker = useMapWorker()
  const searched = ref<AreaName | null>(null)

  async function findArea(name: AreaName) {
    const { layer, property, digits } = areas[name]
    const { lng, lat } = position()
    // Without a position there is nothing to ask, and no warning is shown.
    if (!lng || !lat) return
    // Text, so that a later state compares by value. It covers the whole place: an answer chosen
    // by hand meanwhile also makes the result too late.
    const standing = () => JSON.stringify([position().lng, position().lat, place])
    const asked = standing()

    const province = request.State
    const url = layerAddress(layer, name === 'state' ? 'all' : province)
    const found = await worker('valueAt', { url, lng: Number(lng), lat: Number(lat), property })
    if (standing() !== asked) return
    if (found === undefined) return Toast.vesk('warning', 'در لایه مکانی پیدا نشد')

    const code = found.padStart(digits, '0')
    // A state or county code begins with its state, "0901" with "09". For a study area the state
    // is the chosen one, or else the province of the request.
    const state = name === 'study' ? place.state || province : code.slice(0, 2)
    if (name === 'study' && !StateStudies[state]?.includes(code))
      return Toast.vesk('warning', 'محدوده مطالعاتی این نقطه در استان انتخاب شده نیست')
    // The state goes in together with the area, so the two agree.
    Object.assign(place, { state, [name]: code })
  }

  return {
    searched,
    async lookUpArea(name: AreaName) {
      searched.value = name
      try {
        await findArea(name)
      } catch (error) {
        console.error('[census] The area of a source was not found:', error)
        Toast.vesk('warning', 'پاسخی از سرور دریافت نشد') // it can be chosen by hand as well
      }
      searched.value = null
    },
  }
}
