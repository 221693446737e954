/*
 * Lists the tasks that each role can report for a day, as tables from a field's name to its
 * wording. `dayOfWork` in the roles' forms walks through a table in order and makes a question of
 * each entry. The keys become the names of the answers, so renaming one renames a field of the
 * form. Only the underground table brings its own limits for numbers; the others are answered in
 * short texts.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import { quantity } from '@/ui/forms/questions'

// What each role does on its days, in the words of its monthly sheet. Most tasks are told in a text.

interface Task {
  /**
   * Becomes the label of the question, while the hint is passed on as its `info`.
   */
  label: string
  /** What counts as such. */
  hint: string
}
/**
 * An entry is a bare label, a label with a hint, or a finished question. `dayOfWork` tells the
 * last by its `rules`, so a plain task must not carry a property of that name, or it would be
 * taken as a complete question.
 */
export type Tasks = CodeTable<string | Task | ReturnType<typeof quantity>>

/**
 * Each key yields two fields, as in 'Modems' and 'Modems_description'. The units in the labels are
 * wording only: any text of up to 60 characters is taken, not just a number. A test counts these
 * 19 tasks together with the kind of day, so adding or removing one changes its figure of 20.
 */
export const meterTasks: Tasks = {
  Calibration: 'قرائت و کالیبراسیون کنتور هوشمند(مورد)',
  Volume: 'قرائت و کالیبراسیون کنتور هوشمند حجمی(مورد)',
  Upgrade: 'ارزیابی پروژه تابلوهای کنتور هوشمند (مورد)',
  Repair: 'تعمیرات تابلوی کنتور هوشمند(مورد)',
  Modems: { label: 'مودم های تعویض شده(مورد)', hint: 'جهت بروزرسانی و ثبت در سامانه' },
  Handover: { label: 'صورتجلسه تحویل(کنترل و بازدید)(مورد)', hint: 'برای تابلوهای نصب شده جدید' },
  Sealing: 'پلمپ درب داخلی تابلو و تکمیل فرم مربوطه(مورد)',
  Notice: 'تحویل اخطاریه(مورد)',
  Tampering: 'شناسایی کنتور های دستکاری شده(مورد)',
  Inspection: 'تکمیل فرم چک لیست نظارتی(مورد)',
  Disconnection: 'قطع برق(مورد)',
  Other: { label: 'سایر موارد (مورد)', hint: 'فک پلمپ تابلو جهت تعویض منصوبات و...' },
  HHU: { label: 'ارسال اطلاعات قرائت گر دستی هر ماه(فایل)', hint: 'HHU' },
  ExpertWorkdays: 'تعداد روز کارکرد مفید کارشناس(روز)',
  DriverWorkdays: 'تعداد روز کارکرد مفید راننده(روز)',
  ExpertOvertime: {
    label: 'فعالیت در ایام تعطیل یا اضافه کار کارشناس(ساعت)',
    hint: 'فعالیت بیش از هشت ساعت در شبانه روز',
  },
  DriverOvertime: {
    label: 'فعالیت در ایام تعطیل یا اضافه کار راننده(ساعت)',
    hint: 'فعالیت بیش از هشت ساعت در شبانه روز',
  },
  ExpertLeave: 'مرخصی کارشناس(روز)',
  DriverLeave: 'مرخصی راننده(روز)',
}

/**
 * Remarks end in '_desc' here, as in 'WaterZones_desc'. The keys are this table's own too: the
 * expert's useful days are `ExpertDays`, while the meter table has the same label under
 * `ExpertWorkdays`. Code that reads answers across roles can't rely on one name.
 */
export const qualityTasks: Tasks = {
  IndustrialInspection: 'شناسایی واحدهای آلاینده صنعتی(تعداد)',
  MiningInspection: 'شناسایی واحدهای آلاینده معدنی(تعداد)',
  WaterMonitoring: 'پایش کمی و کیفی آب(تعداد)',
  WasteSites: 'شناسایی محلهای دفع پسماند(تعداد)',
  WaterZones: { label: 'بررسی میدانی(تعداد)', hint: 'نواحی تحت حفاظت و حرائم کیفی منابع آب' },
  PollutionReport: {
    label: 'تهیه گزارش دورهای(تعداد)',
    hint: 'برای برنامهریزی و تعیین اولویتهای اعمال قانون بر اساس تهدید آلایندگی',
  },
  LegalMeasures: {
    label: 'تهیه گزارش ارزیابی منابع آلاینده شاخص (تعداد)',
    hint: 'به همراه شناسایی راهکارهای موجود برای برخورد قانونی با واحدهای آلاینده و پیگیری تا حصول نتیجه',
  },
  EnvFollowup: {
    label: 'پیگیریهای لازم(تعداد)',
    hint: 'بعد از اعلام آلایندگی یا صدور اخطاریه توسط سازمان محیط زیست',
  },
  ExpertDays: 'تعداد روز کارکرد مفید کارشناس(روز)',
  DriverDays: 'تعداد روز کارکرد مفید راننده(روز)',
  ExpertOvertime: {
    label: 'فعالیت در ایام تعطیل یا اضافه کار کارشناس(ساعت)',
    hint: 'فعالیت بیش از هشت ساعت در شبانه روز',
  },
  DriverOvertime: {
    label: 'فعالیت در ایام تعطیل یا اضافه کار راننده(ساعت)',
    hint: 'فعالیت بیش از هشت ساعت در شبانه روز',
  },
  ExpertLeave: 'مرخصی یا غیبت کارشناس (روز)',
  DriverLeave: 'مرخصی یا غیبت راننده (روز)',
}

/**
 * Answers stay free text even where the label asks for a number. `Visits` accepts the name of a
 * river, such as 'کشف رود', and turns away only what is too long, as at 61 characters, or fails
 * another rule of a short text.
 */
export const surfaceTasks: Tasks = {
  Supervision: { label: 'بازدید و نظارت بر بهرهبرداری معادن شن و ماسه(تعداد)', hint: 'کنترل مجوزهای صادره' },
  BankViolation: {
    label: 'شناسایی متجاوزین و متخلفین (تعداد)',
    hint: 'محدوده بستر و حریم رودخانهها، مسیلها و انهار',
  },
  BridgeBuild: 'شناسایی متخلفین پل غیرمجاز احداثشده(تعداد)',
  IllegalExtraction: { label: 'شناسایی متخلفین مصالح رودخانهای(تعداد)', hint: 'برداشت غیرمجاز' },
  NonCompliant: {
    label: 'شناسایی و کنترل بهرهبرداران(تعداد)',
    hint: 'بهرهبردارانی که از مجوزهای صادره تبعیت نمیکنند',
  },
  OperationStop: 'شناسایی و توقف برداشت غیرمجاز شن و ماسه(تعداد)',
  Seizure: 'توقیف ادوات برداشت غیرمجاز شن و ماسه(تعداد)',
  BridgeRemoval: 'تخریب پلهای غیرمجاز احداثشده(تعداد)',
  Notices: 'صدور و تحویل اخطاریه به متجاوزین حریم و بستر(تعداد)',
  Clearance: 'اخطاریههایی که منجر به بازگشایی شده است(تعداد)',
  LeaseCheck: {
    label: 'کنترل قرارداد اجاره بستر(تعداد)',
    hint: 'اشخاص حقیقی و حقوقی از نظر مکان و زمان اعتبار',
  },
  Benchmark: 'کنترل رپرگذاری مطابق با نقشه و تهیه گزارش کتبی(تعداد)',
  DamageReport: { label: 'شناسایی و تهیه گزارش تخریبات', hint: 'در طرحهای مهندسی رودخانه اجرا شده' },
  LegalRemoval: {
    label: 'مراجعه به دادگستری و پیگیری امور حقوقی(تعداد)',
    hint: 'در زمینه جمعآوری تجهیزات غیرمجاز',
  },
  WaterDB: { label: 'تکمیل بانک اطلاعاتی(تعداد)', hint: 'منابع آب سطحی و مهندسی رودخانهها و ورود اطلاعات' },
  Visits: 'رودخانههای مهم بازدید شده(تعداد)',
  Other: 'فعالیتهای متفرقه انجامشده در امور(تعداد)',
  ExpertDays: 'تعداد روز کارکرد مفید کارشناس(روز)',
  DriverDays: 'تعداد روز کارکرد مفید راننده(روز)',
  ExpertOvertime: {
    label: 'فعالیت در ایام تعطیل یا اضافه کار کارشناس(ساعت)',
    hint: 'فعالیت بیش از هشت ساعت در شبانه روز',
  },
  DriverOvertime: {
    label: 'فعالیت در ایام تعطیل یا اضافه کار راننده(ساعت)',
    hint: 'فعالیت بیش از هشت ساعت در شبانه روز',
  },
  ExpertLeave: 'مرخصی یا غیبت کارشناس (روز)',
  DriverLeave: 'مرخصی یا غیبت راننده (روز)',
}

/**
 * This role's form is built without an ending for remarks, so the ten tasks and the kind of day
 * make up all its eleven fields.
 */
export const executiveTasks: Tasks = {
  well_check: 'بازدید چاههای مجاز',
  illegal_find: 'شناسایی چاه غیرمجاز',
  illegal_close: 'پلمپ چاه غیرمجاز',
  overuse_find: 'شناسایی اضافه برداشت',
  overuse_close: 'پلمپ چاه اضافه برداشت',
  rig_check: 'کنترل دستگاه مجاز',
  rig_seize: 'توقیف دستگاه غیرمجاز',
  warn_send: 'ارسال اخطار',
  meter_check: 'بررسی کنتور',
  report_send: 'ارسال گزارش',
}

/**
 * Whole numbers from 0 to 100. '0' and '100' pass, '12.5' fails for its decimal and '101' for its
 * size.
 */
const cases = (label: string) => quantity(label, { min: 0, max: 100, digits: [3, 0] })
/**
 * Up to 365 with one decimal, in days or hours alike: '0.5' passes, '1.25' and '365.5' don't. The
 * lower bound can be raised where zero makes no sense.
 */
const time = (label: string, min = 0) => quantity(label, { min, max: 365, digits: [3, 1] })

/**
 * The entries are made while the module loads, so `cases` and `time` must be declared above. As
 * finished questions they keep their own rules instead of the limit of 60 characters, but
 * `dayOfWork` still makes them optional and adds remarks. `Workdays` starts at 0.1, so '0' is
 * refused there, while `Absent` and `Leave` accept it.
 */
export const undergroundTasks: Tasks = {
  Inspection: cases('بازدید و نظارت بر بهره برداری از چاه های مجاز (حلقه)'),
  IllegalWells: cases('شناسایی چاه های غیر مجاز (حلقه)'),
  SealIllegal: cases('پلمپ و پر و مسلوب المنفعه نمودن چاه های غیر مجاز  (حلقه)'),
  Overdrawn: cases('شناسایی چاه های دارای اضافه برداشت (حلقه)'),
  SealOverdrawn: cases('پلمپ و جمع آوری منصوبات چاه های دارای اضافه برداشت (حلقه)'),
  DeviceCheck: cases('کنترل دستگاه های مجاز'),
  Seizure: cases('توقیف دستگاه های غیر مجاز'),
  Warnings: cases('ارسال اخطاریه (تعداد)'),
  Workdays: time('تعداد روز کار مفید کارشناس (روز)', 0.1),
  Absent: time('غیبت (روز)'),
  Leave: time('مرخصی (روز)'),
  publicRelations: cases('روابط عمومی (خبر)'),
  Overtime: time('اضافه کار (ساعت)'),
}
