/** What a map is busy with; nothing while it is ready. */
export interface MapStatus {
  title: string
  text: string
  /** How much is done, from 0 to 1, where that is known. */
  share?: number
}

export const patience = 'لطفا منتظر بمانید'
export const addingSources: MapStatus = { title: 'در حال افزودن منابع', text: patience }
export const addingLayer: MapStatus = { title: 'در حال افزودن لایه', text: patience }
export const readingSource: MapStatus = { title: 'در حال دریافت اطلاعات', text: patience }
