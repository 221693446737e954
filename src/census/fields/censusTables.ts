/*
 * Maps the codes held in census and register records to Persian labels, as constants without
 * logic. A code is either looked up whole or, in the flag tables, taken as a sum of powers of two
 * and split into several labels, so a table has to match the way its column is stored.
 * Whole-number keys are enumerated in ascending order wherever they are written, while negative
 * and lettered keys keep the written order; a list built from the entries follows that. Similar
 * tables differ in their codes and can't stand in for one another.
 */
import type { CodeTable } from '@/core/tables/codeTable'

// The vocabulary of the census of water sources. Tables named "…Flags", and `IrrigationKinds`, hold bit flags:
// a field keeps the sum of the chosen codes, and `flagLabels` names them.

/** Titles of the census forms by source type. */
export const CensusTypeTitles: CodeTable = {
  Well: 'شناسایی و آمار چاه',
  Aqueduct: 'شناسایی و آمار قنات',
  Barrage: 'شناسایی و آمار آببندان',
  Creek: 'شناسایی و آمار سردهنه و نهر',
  Dam: 'شناسایی و آمار سد',
  Fount: 'شناسایی و آمار چشمه',
  Motor: 'شناسایی و آمار موتور پمپ سیار',
  Pump: 'شناسایی و آمار ایستگاه پمپاژ',
}

/** What a numeric field may hold instead of a number. */
export const SpecialValues: CodeTable = {
  '-1003': 'غیرقابل اندازهگیری',
  '-1010': 'نامشخص',
  '-1000': 'ندارد',
  '-1011': 'مالکیت عمومی',
  '-1012': 'وقف عام',
}

// Choices of the census forms

export const YesNoOptions: CodeTable = { 0: 'خیر', 1: 'بلی' }

/**
 * Zero is a real answer here, so a check for an empty field must not treat 0 as missing.
 */
export const HasOptions: CodeTable = { 0: 'ندارد', 1: 'دارد' }

/**
 * Here "has not" is 2 rather than the 0 of `HasOptions`; with the wrong one of the two tables, a
 * stored 0 or 2 finds no label.
 */
export const HasOptionsAlt: CodeTable = { 1: 'دارد', 2: 'ندارد' }

export const ConditionOptions: CodeTable = { 1: 'سالم', 2: 'معیوب' }

export const OwnerTypeOptions: CodeTable = { 1: 'شرکت خصوصی', 2: 'خرده مالک', 3: 'دولتی', 4: 'حقیقی' }

/**
 * 4 is a choice of its own for "unknown", apart from the -1010 that `SpecialValues` gives the same
 * label.
 */
export const LegalStatusOptions: CodeTable = { 1: 'مجاز', 2: 'غیر مجاز', 3: 'خانگی', 4: 'نامشخص' }

export const OwnershipStatusOptions: CodeTable = { 1: 'تعاونی', 2: 'مشاع', 3: 'دولتی', 4: 'خصوصی' }

export const JobOptions: CodeTable = { 1: 'دامداری', 2: 'کارمند', 3: 'شغل آزاد', 4: 'ندارد' }

export const WellTypeOptions: CodeTable = { 1: 'فلمن', 2: 'دهانه گشاده', 3: 'دستگاهی', 4: 'خانگی' }

/**
 * The codes jump from 4 to 9, and 9 means "other" here, whereas in `MotorKinds` it means that
 * there is no driving power.
 */
export const EnergyKinds: CodeTable = { 1: 'برق', 2: 'گازوئيل', 3: 'بنزين', 4: 'باد', 9: 'سایر' }

export const OperationOptions: CodeTable = { 1: 'فعال', 2: 'غیرفعال', 3: 'غیرفعال موقت' }

export const MotorKinds: CodeTable = {
  1: 'برقی',
  2: 'دیزلی',
  3: 'بنزینی',
  4: 'بادی',
  5: 'موتور ژنراتور',
  9: 'فاقد نیرومحرکه',
}

/**
 * 3 records that there is no meter, which is an answer and not the same as an empty field.
 */
export const CounterKinds: CodeTable = { 1: 'کنتور آب', 2: 'کنتور برق', 3: 'فاقد کنتور' }

/**
 * 6 and 7 have no label. When a table serves as the `names` of a field without a kind,
 * `formatCensusValue` shows such a code as the bare number.
 */
export const FlowMeterTypes: CodeTable = {
  1: 'الکترومغناطیس',
  2: 'التراسونیک',
  3: 'هوشمند آبوبرق',
  4: 'فهام',
  5: 'WI',
  8: 'حجمي',
  9: 'سایر',
}

export const SpringOriginOptions: CodeTable = {
  1: 'همبری',
  2: 'گسلی',
  3: 'درز و شکاف',
  4: 'کارستی',
  5: 'زهکش',
}

export const SpringShapeOptions: CodeTable = { 1: 'درهای', 2: 'دامنهای', 3: 'دشتی', 4: 'کف رودخانهای' }

export const ThermalOptions: CodeTable = { 1: 'گرم', 2: 'نیمه گرم', 3: 'سرد' }

/**
 * Zero is the positive answer: 0 is mineral and 1 is not. Reading the code as a truth value would
 * turn the meaning round.
 */
export const MineralOptions: CodeTable = { 0: 'معدنی', 1: 'غیرمعدنی' }

export const QanatStatusOptions: CodeTable = { 0: 'بایر', 1: 'دایر' }

/**
 * One choice mixes two ways of naming a measurement: 1 to 4 count them, 5 and 6 name the wet and
 * the dry season.
 */
export const MeasurementSeasonOptions: CodeTable = {
  1: 'اندازهگیری 1',
  2: 'اندازهگیری 2',
  3: 'اندازهگیری 3',
  4: 'اندازهگیری 4',
  5: 'فصل مرطوب',
  6: 'فصل خشک',
}

export const FlowTypeOptions: CodeTable = { 0: 'آرتزین', 1: 'با تجهیزات' }

export const IntakeStructureOptions: CodeTable = { 1: 'بند انحرافی', 2: 'سردهنه موقت', 3: 'سردهنه دائم' }

export const PlaceOptions: CodeTable = { 1: 'دشت', 2: 'ارتفاعات' }

export const ContinuityOptions: CodeTable = { 1: 'دائمی', 2: 'فصلی', 3: 'هوابین' }

export const DischargeOptions: CodeTable = { 0: 'ثقلی', 1: 'پمپاژ' }

/**
 * Shares its first three bits with `UseTypeFlags`, but 8 is drinking water in general here and
 * urban drinking water there.
 */
export const UseFlags: CodeTable = { 1: 'كشاورزي', 2: 'صنعت', 4: 'خدمات', 8: 'شرب' }

/**
 * Each code is a distinct power of two, so a sum splits in one way: 5 is 1 + 4, farming and
 * services. A further use would need 8192, since a code such as 5000 would overlap bits already
 * taken.
 */
export const UseTypeFlags: CodeTable = {
  1: 'کشاورزی',
  2: 'صنعت',
  4: 'خدمات',
  8: 'شرب شهری',
  16: 'شرب روستایی',
  32: 'دام و طیور',
  64: 'فضای سبز',
  128: 'گیاهان دارویی',
  256: 'آبزی پروری',
  512: 'گلخانه',
  1024: 'آب بسته بندی',
  2048: 'باغچه',
  4096: 'سایر مصارف',
}

/**
 * 32 is not in use. "None of these" has its own bit, 64, so a chosen "none" differs from a sum of
 * 0, for which `flagLabels` gives an empty text.
 */
export const DistributionFlags: CodeTable = {
  1: 'مخزن بسته',
  2: 'مخزن باز',
  4: 'لوله',
  8: 'کانال',
  16: 'نهر',
  64: 'هیچکدام',
}

/**
 * 3 is no third kind but 1 + 2, flood and furrow together; a fourth kind would have to be 8.
 */
export const IrrigationKinds: CodeTable = { 1: 'غرقابی', 2: 'نشتی', 4: 'تحت فشار' }

export const WaterSupplyFlags: CodeTable = {
  1: 'تامین آب از رودخانه',
  2: 'تامین آب از نهر',
  4: 'تامین آب از باران',
  8: 'تامین آب از زهآب',
  16: 'تامین آب از قنات',
  32: 'تامین آب از چاه',
  64: 'تامین آب از چشمه',
  128: 'تامین آب از شبکه مدرن آبیاری',
}

/** Ways to measure a discharge. */
export const FlowDeviceKinds: CodeTable = {
  1: 'فلوتر',
  2: 'مولینه',
  3: 'میکرومولینه',
  4: 'سرریز',
  5: 'پارشال فلوم',
  6: 'خطکش جت',
  7: 'خطکش ملکسعیدی',
  8: 'حجمی',
  9: 'مواد شیمیایی',
  10: 'روزنه',
  11: 'تخمینی',
  12: 'اریفیس',
}

/** Why a source does not work. */
export const InactivityReasons: CodeTable = {
  1: 'در دست حفاری',
  2: 'فاقد تجهیزات',
  3: 'نقص فنی چاه',
  4: 'نقص فني تجهيزات',
  5: 'عدم كاركرد موقت در فصل زراعي',
  6: 'عدم آبدهي',
  7: 'متروكه',
  8: 'متصل به شبکه',
  9: 'متصل به مخزن',
  10: 'متصل به لوله',
  11: 'عدم دسترسی به لوله آبده',
  12: 'مظهر قابل مشاهده، اما غیر قابل دسترس',
  13: 'غیر قابل دسترس',
  14: 'موقتاً خاموش',
  15: 'غيره',
}

/**
 * The keys are text with a padded number, so crop 1 is found under `p01` and not under `p1` or 1.
 * `p54` and `p58` carry the same label, so a label does not lead back to a single code.
 */
export const CropNames: CodeTable = {
  p01: 'گندم',
  p02: 'جو',
  p03: 'ذرت دانهاي',
  p04: 'شلتوك - برنج',
  p05: 'چغندر قند',
  p06: 'پنبه',
  p07: 'آفتابگردان',
  p08: 'كنجد',
  p09: 'كلزا',
  p10: 'نخود',
  p11: 'عدس',
  p12: 'لوبيا',
  p13: 'ماش',
  p14: 'هندوانه',
  p15: 'خربزه',
  p16: 'طالبي',
  p17: 'خيار',
  p18: 'سيب زميني',
  p19: 'پياز',
  p20: 'گوجه فرنگي',
  p21: 'سير',
  p22: 'بادمجان',
  p23: 'باقلا',
  p24: 'سبزيجات برگي',
  p25: 'سبزيجات غدهاي',
  p26: 'يونجه',
  p27: 'شبدر',
  p28: 'ذرت علوفهاي',
  p29: 'ذرت خوشهاي',
  p30: 'چغندر علوفهاي',
  p31: 'شلغم علوفهاي',
  p32: 'خصيل',
  p33: 'ارزن',
  p34: 'زيره',
  p35: 'سيب',
  p36: 'گلابي',
  p37: 'به',
  p38: 'آلبالو',
  p39: 'گيلاس',
  p40: 'گوجه',
  p41: 'آلو',
  p42: 'هلو',
  p43: 'زردآلو',
  p44: 'شليل',
  p45: 'انگور',
  p46: 'توت',
  p47: 'پسته',
  p48: 'بادام',
  p49: 'گردو',
  p50: 'زرشك',
  p51: 'خرما',
  p52: 'مركبات',
  p53: 'انار',
  p54: 'زعفران',
  p55: 'گلخانه',
  p56: 'درختان غير مثمر',
  p57: 'فضاي سبز',
  p58: 'زعفران',
  p59: 'لیمو',
  p60: 'زیتون',
}

// Only for showing rows of the downloaded census datasets

export const ConditionFlagOptions: CodeTable = { 0: 'معیوب', 1: 'سالم' }

/**
 * The codes are sums of the bits in `UseFlags`, but they are looked up whole: 9, which is 8 + 1,
 * has one joined label. A sum without a row, such as 3, is not split, and `formatCensusValue`
 * shows it as "3".
 */
export const UseCombinationNames: CodeTable = {
  1: 'کشاورزي',
  2: 'صنعت',
  4: 'خدمات',
  8: 'شرب',
  9: 'شرب_کشاورزي',
  10: 'شرب_صنعت',
  11: 'شرب_کشاورزي_صنعت',
  12: 'شرب_خدمات',
  14: 'شرب_صنعت_خدمات',
}

// Only for showing rows of the national well register (dataset type "Samab")

export const WellTypeNames: CodeTable = { 1: 'فلمن', 2: 'دهانه گشاده', 3: 'دستگاهی', 4: 'خانگی' }

/**
 * Zero names a kind of aquifer, hard formation, and does not mean that the kind is unknown.
 */
export const AquiferKindOptions: CodeTable = { 0: 'سازند سخت', 1: 'آبرفتی' }

export const IrrigationMethodNames: CodeTable = { 1: 'آبیاری نوین', 2: 'آبیاری سنتی' }

export const PlainStatusNames: CodeTable = {
  1: 'آزاد-ممنوعه',
  2: 'ممنوعه',
  3: 'ممنوعه-بحرانی',
  4: 'آزاد',
  5: 'پیشنهاد ممنوعیت3',
}

/**
 * Not permitted is 0 here but 2 in `LegalStatusOptions`, although 1 means permitted in both.
 */
export const RatedOptions: CodeTable = { 0: 'غیرمجاز', 1: 'مجاز' }

export const LicenceHistoryNames: CodeTable = {
  1: 'ابطال شده',
  2: 'داراي پروانه بهره برداري',
  3: 'داراي پروانه حفر',
  4: 'داراي پروانه نصب منصوبات',
  5: 'داراي فرم 6',
  6: 'در دست اقدام',
}

/**
 * Numbered groups and not flags: 3 is industry with services, not the sum of 1 and 2. Drinking
 * water without a split into rural and urban has its own code, 5.
 */
export const UseGroupNames: CodeTable = {
  1: 'شرب و بهداشت روستايي',
  2: 'شرب و بهداشت شهری',
  3: 'صنعت و خدمات',
  4: 'کشاورزي',
  5: 'شرب و بهداشت',
}

export const MeterModelNames: CodeTable = {
  1: 'حجمی - WI',
  2: 'حجمی التراسونیک',
  3: 'حجمی توربینی',
  4: 'هوشمند آب و برق',
  5: 'هوشمند حجمی - WI',
  6: 'هوشمند حجمی الکترومغناطیسی',
}

/**
 * 1 stands for digging by hand, so a true value does not mean that a machine was used.
 */
export const DiggingMethodNames: CodeTable = { 0: 'ماشینی', 1: 'دستی' }

/**
 * 3 means abandoned here, but temporarily inactive in `OperationOptions`; 1 and 2 agree in both
 * tables.
 */
export const ActivityStatusNames: CodeTable = { 1: 'فعال', 2: 'غیرفعال', 3: 'متروکه' }

/** What a licence allows the water for. */
export const UseTypeNames: CodeTable = {
  1: 'آب بسته بندی',
  2: 'پرورش آبزیان',
  3: 'خدمات آموزشی، اماکن مذهبی و درمانی',
  4: 'خدمات تجاری',
  5: 'خدمات عمومی و دولتی',
  6: 'دام و طیور',
  7: 'دامپروری و پرورش طیور',
  8: 'شرب روستایی',
  9: 'شرب سایر',
  10: 'شرب شهری',
  11: 'صنایع نیروگاه',
  12: 'صنایع وابسته به کشاورزی',
  13: 'صنایع وابسته به گردشگری',
  14: 'صنعت',
  15: 'فضای سبز',
  16: 'کشاورزی',
  17: 'خدمات سایر',
  18: 'مشمولين ماده 5 قانون توزيع عادلانه آب',
  19: 'خدمات آزاد و بنائي',
}

/** What a licence rests on. */
export const LegalBasisNames: CodeTable = {
  1: 'تبصره ذيل ماده 3 ق. ت. ع. آ. در زمان اعتبار',
  2: 'چاه به جاي قنات',
  3: 'حکم قطعي صادره از محاکم قضايي',
  4: 'ماده واحده قانون تعيين تکليف',
  5: 'موضوع ماده 3  و 21 ق. ت. ع. آ. بعد از نظام تخصيص',
  6: 'موضوع ماده 3 ق. ت. ع. آ. قبل از نظام تخصيص',
  7: 'موضوع ماده 5',
}

/**
 * The codes run from 1000 to 1015 without a gap, and the tests count the sixteen rows, so a new
 * maker changes that count as well.
 */
export const MeterMakerNames: CodeTable = {
  1000: 'آب بان صنعتگران',
  1001: 'آب تراز',
  1002: 'آبار توزين',
  1003: 'ايران مدار',
  1004: 'ايفاصنعت غرب',
  1005: 'ديباگران فرآيند',
  1006: 'رهروان سپهر انديشه',
  1007: 'سانا',
  1008: 'سنجش ابزار پوياي آينده',
  1009: 'سنجش افزار آسيا',
  1010: 'صنعت گستر فراسنج آب نيرو',
  1011: 'هوشمندگستر اسپيناس',
  1012: 'سارامين برق گستر',
  1013: 'پتروسنجش پارس',
  1014: 'ذوب ريزان همدان',
  1015: 'آراز',
}
