// Fixed holidays by month and day, two digits each.

/** Of the Jalali calendar. */
export const SolarHolidays = new Set([
  '0101', // Nowruz, four days
  '0102',
  '0103',
  '0104',
  '0112', // Islamic Republic Day
  '0113', // Nature Day
  '0314', // death of the founder of the Islamic Republic
  '0315', // uprising of 15 Khordad
  '1122', // victory of the Islamic Revolution
  '1229', // nationalisation of the oil industry
  '1230', // Nowruz, in leap years
])

/** Of the lunar calendar. */
export const LunarHolidays = new Set([
  '0109', // Tasua
  '0110', // Ashura
  '0220', // Arbaeen
  '0228', // death of the Prophet, martyrdom of the second Imam
  '0229', // martyrdom of the eighth Imam, on the last day of a month of 29 or 30
  '0230',
  '0308', // martyrdom of the eleventh Imam
  '0317', // birth of the Prophet and of the sixth Imam
  '0603', // martyrdom of the Prophet's daughter
  '0713', // birth of the first Imam
  '0727', // the Prophet's mission
  '0815', // birth of the twelfth Imam
  '0921', // martyrdom of the first Imam
  '1001', // Eid al-Fitr, two days
  '1002',
  '1025', // martyrdom of the sixth Imam
  '1210', // Eid al-Adha
  '1218', // Eid al-Ghadir
])
