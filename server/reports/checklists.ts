/**
 * What is answered on the checklists whose forms the app doesn't have yet; once it has one, its questions take
 * the place of these. The usual answers stand first. The last answer to a question with further ones means that
 * there is nothing more to ask about.
 */
export interface Checklist {
  readonly [question: string]: string | readonly [answers: string, further: Checklist]
}

/** By the code of a kind, or by the label set that several kinds share. */
export const checklists: Readonly<Record<string, Checklist>> = {
  HydrometryVisit: {
    water_level_status: ['سالم|پوسیده یا معیوب|فاقد اشل', { water_relation: 'برقرار است|برقرار نیست' }],
    station_pipe: [
      'سالم است|پوسیدگی دارد|معیوب و غیرقابل استفاده|فاقد لوله لیمینگراف',
      {
        pipe_door: 'سالم و فاقد رسوب|رسوب گرفتگی دارد|معیوب است|فاقد دریچه',
        pipe_color: 'عدم نیاز به رنگ آمیزی|دارای خردگی و پوسیدگی جزئی|نیاز به رنگ آمیزی',
        pipe_room: 'سالم و ظاهر مناسب|نیاز به رنگ آمیزی|معیوب و نیاز به تعویض|فاقد اتاقک',
      },
    ],
    wall_erosion: 'رخ نداده است|رخ داده است',
    foundation_erosion: 'رخ نداده است|رخ داده است',
    stabilization_belt: 'سالم و عدم نیاز به مرمت|نیاز به مرمت دارد|تخریب شده است|فاقد کمربند',
    telfrik_bridge: [
      'سالم و قابل استفاده|نیاز به رنگ آمیزی|معیوب و غیرقابل استفاده|فاقد پل تلفریک',
      {
        bridge_base: 'سالم و قابل استفاده|معیوب و نیازمند تعمیر|تخریب شده و غیرقابل استفاده',
        bridge_flag: 'سالم و عدم نیاز به بازبینی|معیوب و نیاز به تعمیر و مرمت|فاقد تابلو',
      },
    ],
    limnograph: [
      'سالم و قابل استفاده|معیوب و نیاز به تعمیر|فاقد لیمینگراف',
      {
        limnograph_clock: 'سالم و دقیق|انحراف دارد|خراب است',
        limnograph_sync: 'همخوانی دارد|همخوانی ندارد',
        limnograph_graph: 'تعویض شد|موجود و عدم نیاز به تعویض|ناموجود است',
      },
    ],
    protection_shelter:
      'سالم و قابل استفاده|نیاز به مرمت و رنگ آمیزی|تخریب شده و غیر قابل استفاده|فاقد جان پناه',
    sediment_removal: 'عدم نیاز به رسوب برداری|نیاز به رسوب برداری دستی|نیاز به رسوب برداری با ماشین آلات',
  },
}
