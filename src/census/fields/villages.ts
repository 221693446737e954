import { mapTable, type CodeTable } from '@/core/tables/codeTable'

/**
 * The villages and settlements of each county, by its code.
 * Deployment data: a county that is missing here offers no names, and any name can be typed all the same.
 */
export const VillageNamesByCounty: CodeTable<readonly string[]> = mapTable(
  {
    1001: 'آب نارو، تمبوییه، جوی نار/جوب نار، خبر، دشتاب، گوغر، کیسکان، لاله زار',
    1101: 'آبقد، احمدآباد، اخلمد، دهنو1، دهنو2، زشک، طوس سفلی، فرخد، کاردیه، گلبهار، گوارشک، میامی، نغندر، کنگ، پیوه ژن، سنگ بست',
    1102: 'بار، بوژان، خرو سفلی، خرو علیا، درود، طاغان، فوشنجان، گرینه، میرآباد',
    1103: 'باغجر، برزو، ششتمد، کلاته سیفر، کسکن، ریوند',
    1104: 'بایگ، رباط سنگ، صفی آباد، فهندر، کامه علیا',
    1105: 'امامقلی، باجگیران، دیزاوند، شمخال، نوخندان',
    1106: 'اخلمد سفلی، چمگرد، سیدآباد، گاه، موچنان',
    1107: 'ابرده علیا، جاغرق، حصار، عنبران، نغندر، ویرانی',
    1108: 'سفید سنگ، قلندرآباد، کته شمشیر، عبدل آباد',
  },
  names => names.split('، '),
)
