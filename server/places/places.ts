/*
 * Holds the fixed material from which invented places are made: provinces with a middle point and
 * river names, and word lists that `villageName` joins into a name. The names are drawn from the
 * generator handed in, so a name depends on how far that generator has already run.
 */
import type { Random } from '../random'

/** Where the sources of the catalogue lie: the middle of each province and the rivers that run there. */
export const provinces = [
  {
    code: '11',
    areaCode: 51,
    latitude: 36.1,
    longitude: 59.2,
    rivers: ['کشف رود', 'طرق', 'رادکان', 'دیزباد', 'کال شور'],
  },
  {
    code: '29',
    areaCode: 58,
    latitude: 37.4,
    longitude: 57.2,
    rivers: ['اترک', 'سملقان', 'شیرین دره', 'چندیر'],
  },
  { code: '30', areaCode: 56, latitude: 32.9, longitude: 59.1, rivers: ['خونیک', 'کال سرخ', 'رود شور'] },
  {
    code: '26',
    areaCode: 17,
    latitude: 37.2,
    longitude: 55.1,
    rivers: ['گرگان رود', 'قره سو', 'زرین گل', 'دوغ'],
  },
  {
    code: '22',
    areaCode: 23,
    latitude: 35.8,
    longitude: 54.4,
    rivers: ['حبله رود', 'گل رودبار', 'چشمه علی', 'کال مورا'],
  },
  {
    code: '12',
    areaCode: 31,
    latitude: 32.7,
    longitude: 51.8,
    rivers: ['زاینده رود', 'پلاسجان', 'مرغاب', 'خشکه رود'],
  },
]

export type Province = (typeof provinces)[number]

const founders = 'علی حسن حسین رحیم کریم اسماعیل محمد قاسم عباس جعفر احمد ابراهیم نصرت فیض دولت صالح'.split(
  ' ',
)
const landmarks =
  'چناران گلمکان شاندیز سرچشمه بیدک سنگ‌سفید چشمه‌گز ده‌نو قلعه‌نو پل‌گرد باغستان کلاته تنگ‌شاه'.split(' ')
const parts = ['', '', '', ' بالا', ' پایین', ' علیا', ' سفلی', ' نو']

/**
 * Takes three draws whichever sort of name comes out, so the caller's later draws don't shift.
 * `whole(0, 2)` gives 0, 1 or 2, so about two names in three are built on a founder.
 */
export function villageName({ pick, whole }: Random) {
  const name = whole(0, 2) ? `${pick(founders)}‌آباد` : pick(landmarks)
  return name + pick(parts)
}
