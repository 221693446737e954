/** What a map is busy with; nothing while it is ready. */
export interface MapStatus {
  title: string
  text: string
}

export const patience = 'لطفا منتظر بمانید'
export const addingSources: MapStatus = { title: 'در حال افزودن منابع', text: patience }
export const readingSource: MapStatus = { title: 'در حال دریافت اطلاعات', text: patience }
