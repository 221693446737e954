/**
 * What is answered on the checklists whose forms the app doesn't have yet; once it has one, its questions take
 * the place of these. The usual answers stand first. The last answer to a question with further ones means that
 * there is nothing more to ask about.
 */
export interface Checklist {
  readonly [question: string]: string | readonly [answers: string, further: Checklist]
}

const sensor = 'سالم|معیوب|ندارد'
const duct = 'لوله خرطومی یا داکت مناسب|لوله خرطومی یا داکت نامناسب|بدون لوله خرطومی یا داکت'
const cable = 'سالم و ایمن|سالم ولی ناایمن|معیوب و ناایمن'
const works = 'سالم و در حال کار|معیوب و نیاز به تعمیر|معیوب و خارج از سرویس'
const base = 'تثبیت شده و مناسب|تثبیت نشده و نامناسب|معیوب و تخریب شده'

const logger: Checklist = {
  panel_sealing: 'حفاظت مناسب و آب بندی شده|حفاظت نامناسب و قابل نفوذ|بدون محافظت در برابر نفوذ',
  panel_safe: 'قفل سالم و مناسب|قفل نامناسب و معیوب|بدون قفل و ناایمن',
  logger_status: [
    works,
    {
      data_read: 'تخیله اطلاعات انجام شد|اطلاعاتی ذخیره نشده|عدم برقراری ارتباط با دیتالاگر',
      logger_setting: 'تاریخ و ساعت  صحیح|تنظیم مجدد تاریخ و ساعت|عدم امکان اعمال تنظیمات',
    },
  ],
  logger_name: 'سازنده داخلی|سازنده خارجی|نامشخص',
  logger_power: [
    'دارای انشعاب برق و متصل|دارای انشعاب برق بدون اتصال|بدون انشعاب برق',
    { logger_duct: duct, logger_cable: cable },
  ],
  logger_solar: 'سالم و در حال کار|معیوب و نیاز به سرویس|بدون پنل',
  logger_battery: 'سالم و در حال کار|معیوب و نیاز به تعویض|بدون باتری',
  logger_access: 'دسترسی آسان و بدون مشکل|دسترسی مشکل و ناایمن',
  sensor_status: works,
  sensor_base: base,
  sensor_duct: duct,
  sensor_cable: cable,
  modem_status: [
    `${works}|فاقد مودم`,
    { modem_type: '2G 3G 4G LTE|2G 3G|2G (GSM)', modem_number: '09151200418|09153300927|09158810035' },
  ],
}

const rainLogger: Checklist = {
  ...logger,
  logger_type: 'دیتالاگر بارانسنجی',
  panel_body: 'سالم و بدون پوسیدگی|دارای پوسیدگی جزئی|دارای پوسیدگی زیاد',
  panel_base: 'تثبیت شده و مناسب|تثبیت نشده و نامناسب|بدون پایه (به دیوار نصب شده)',
  logger_location: 'مناسب و عدم نیاز به جابجایی|نامناسب و نیاز به جابجایی',
}

/** By the code of a kind, or by the label set that several kinds share. */
export const checklists: Readonly<Record<string, Checklist>> = {
  HydrometryDataLogger: {
    ...logger,
    pipe_body: 'سالم و عدم نیاز به رنگ آمیزی|پوسیدگی جزئی و نیاز به رنگ آمیزی',
    pipe_sediment: 'بدون رسوب|دارای رسوب اندک|رسوب زیاد و نیاز به رسوب برداری',
    floater_status: 'شناور سالم و آزاد|شناور در رسوب گیر کرده|شناور معیوب و نیاز به تعویض',
    floater_level: [
      'برقرار است|برقرار نیست',
      { sensor_calibre: 'سنسور کالیبره است|کالیبره مجدد انجام شد|عدم امکان کالیبراسیون' },
    ],
    panel_body: 'سالم و عدم نیاز به رنگ آمیزی|پوسیدگی جزئی و نیاز به رنگ آمیزی',
  },
  EvaporationDataLogger: rainLogger,
  GOL: logger,
  SEL: {
    ...rainLogger,
    logger_type: 'دیتالاگر تبخیرسنجی',
    tower_status: base,
    wind_speed: sensor,
    wind_dir: sensor,
    air_temp: sensor,
    air_wet: sensor,
    radiation: sensor,
    evaporation: sensor,
    soil_temp: sensor,
    soil_moisture: sensor,
  },
  RainVisit: {
    power_branch: ['دارد|ندارد', { power_counter: 'دارد|ندارد' }],
    rain_gage_pipe: [
      'سالم است|شکستگی دارد|باران سنج ندارد',
      { rain_gage_funnel: 'سالم است|گرفتگی دارد', rain_gage_ruler: 'سالم است|معیوب است|خط کش ندارد' },
    ],
    save_rain: [
      'سالم است|معیوب یا نیاز به سرویس|ندارد',
      {
        save_rain_clock: 'سالم و دقیق است|انحراف دارد',
        save_rain_graph: 'دارد و سالم است|نیاز به تعویض دارد|ندارد',
        save_rain_ink: 'دارد و سالم است|نیاز به تعویض دارد|ندارد',
        save_rain_cylinder: 'سالم و عملکرد صحیح|نیاز به تعمیر دارد|ندارد',
      },
    ],
    station_appearance: 'مناسب است|نیاز به مرمت و بازسازی دارد|نامناسب است',
  },
  StorageVisit: {
    rain_tank: [
      'سالم است|معیوب است|تخریب شده و غیر قابل استفاده است',
      { liquid_tank_status: 'سالم و کامل است|تخلیه شده و ناقص است' },
    ],
    access_path_status: 'دسترسی راحت|صعب العبور و با کمک چهارپا|صعب العبور و دارای پیاده روی',
  },
  SnowVisit: {
    station_levels: [
      'سالم و قابل استفاده|نیاز به مرمت و بازسازی|معیوب و غیرقابل استفاده|فاقد اشل',
      { Concrete_status: 'سالم است|خردگی و شکستگی دارد|فاقد پایه بتنی', level_number: '5|3|4|10' },
    ],
  },
  SnowMeasurement: {
    measurement_direction: 'شمال|شمال شرق|شرق|جنوب شرق|جنوب|جنوب غرب|غرب|شمال غرب',
    weather_status: 'آفتابی کامل|آفتابی همراه با ابر|نیمه ابری|ابری|برفی|بارانی',
    ground_status: 'یخ زده|خیس|مرطوب|خشک',
    current_water_status: 'صاف و زلال|گل آلود|یخ زده',
  },
}
