/*
 * Gives each panel of a map its title and icon; the Record type demands an entry for every name in
 * PanelName.
 */
import type { IconName } from '@/ui/look/iconNames'

/** What opens below the header of a map. */
export type PanelName = 'map_layer' | 'layer' | 'source' | 'search'

export const panels: Readonly<Record<PanelName, { title: string; icon: IconName }>> = {
  map_layer: { title: 'نقشه پایه', icon: 'map' },
  layer: { title: 'لایه ها', icon: 'stack-2' },
  source: { title: 'منابع', icon: 'droplet' },
  search: { title: 'جستجو', icon: 'search' },
}
