/*
 * Defines the questions about a company: four forms that are filled in once, and five lists whose
 * forms describe a single row each. Small helpers supply the length limits, date ranges and
 * optional marks, and are spread into the questions. The lists pass through `rowsOf`, which gives
 * every question the same limit, and three of them share the questions about a person and a term
 * of office.
 */
import type { CodeTable } from '@/core/tables/codeTable'
import { maxLength, not_html_valid } from '@/core/values/validators'
import { choice, date, dateWithin, formOf, never, type Question } from '@/ui/forms/questions'

/**
 * The number is the code and the text its name, so a code already in use must not be given to
 * another type.
 */
const CompanyTypeNames: CodeTable = {
  1: 'سهامی عام',
  2: 'سهامی خاص',
  3: 'مسئولیت محدود',
  4: 'تضامنی',
  5: 'تک نفره',
  6: 'سرمایه گذاری',
}
const CompanyStatusNames: CodeTable = { 1: 'فعال', 2: 'غیرفعال', 3: 'در حال تأسیس', 4: 'منحل' }
/**
 * JavaScript walks whole-number keys in ascending order, wherever they are written, so a code 8
 * would come after سایر.
 */
const BusinessActivityNames: CodeTable = {
  1: 'کشاورزی',
  2: 'صنعتی',
  3: 'خدماتی',
  4: 'بازرگانی',
  5: 'ساختمانی',
  6: 'فناوری اطلاعات',
  7: 'سایر',
}
/**
 * Unlike the other tables this one begins at 0, so a check for a missing answer must not take the
 * number 0 for one.
 */
const SignatureTypeNames: CodeTable = {
  0: 'امضای ساده',
  1: 'امضای الکترونیک',
  2: 'مهر و امضا',
  3: 'امضای دیجیتال',
  4: 'کتبی',
}

const upTo = (longest: number) => ({ rules: { maxLength: maxLength(longest) } })
/**
 * Adds the markup check to the limit. Both helpers return a whole `rules` object, which on
 * spreading replaces an earlier one instead of joining it.
 */
const plainUpTo = (longest: number) => ({ rules: { not_html_valid, maxLength: maxLength(longest) } })
/**
 * A question without this has to be answered.
 */
const optional = { requiredWhen: never }
const long = { type: 'textarea' } as const

/** A day from so many years back to so many years ahead. */
const day = (label: string, back: number, ahead: number) => ({
  ...date,
  ...dateWithin('years', back, ahead),
  display: 'jYYYY/jMM/jDD',
  label,
})

export const CompanyBaseForm = formOf({
  companyName: { label: 'نام شرکت', ...upTo(500) },
  companyType: { ...choice('نوع شرکت', CompanyTypeNames), ...plainUpTo(20) },
  registrationNumber: { label: 'شماره ثبت', ...plainUpTo(20) },
  nationalId: { label: 'شناسه ملی', ...plainUpTo(20) },
  establishmentDate: { ...day('تاریخ تأسیس', 100, 2), ...upTo(60) },
  companyStatus: { ...choice('وضعیت شرکت', CompanyStatusNames), ...upTo(20) },
  businessActivity: { ...choice('زمینه فعالیت', BusinessActivityNames), ...upTo(60) },
  description: { label: 'توضیحات', ...long, ...optional, ...upTo(60) },
})

/**
 * The main phone, province, city, address and postal code are needed; the rest may stay empty.
 */
export const CompanyContactForm = formOf({
  phone: { label: 'تلفن اصلی', ...upTo(500) },
  phone2: { label: 'تلفن دوم', ...optional, ...plainUpTo(20) },
  fax: { label: 'فکس', ...optional, ...plainUpTo(20) },
  email: { label: 'ایمیل', ...optional, ...plainUpTo(60) },
  website: { label: 'وبسایت', ...optional, ...upTo(60) },
  province: { label: 'استان', ...upTo(500) },
  city: { label: 'شهر', ...plainUpTo(20) },
  address: { label: 'آدرس کامل', ...long, ...plainUpTo(255) },
  postalCode: { label: 'کد پستی', ...upTo(60) },
  latitude: { label: 'عرض جغرافیایی', ...optional, ...upTo(20) },
  longitude: { label: 'طول جغرافیایی', ...optional, ...upTo(60) },
})

/**
 * An Iranian IBAN has 26 characters with its country letters, so it just fits.
 */
export const CompanyFinanceForm = formOf({
  economicCode: { label: 'کد اقتصادی', ...upTo(500) },
  bankAccountNumber: { label: 'شماره حساب', ...optional, ...plainUpTo(20) },
  iban: { label: 'شماره شبا', ...optional, ...plainUpTo(26) },
  bankName: { label: 'نام بانک', ...optional, ...plainUpTo(20) },
})

/**
 * `nationalId` is a person's code here but the company's own in `CompanyBaseForm`, so the answers
 * of the two can't be merged into one flat object.
 */
export const CompanyManagerForm = formOf({
  name: { label: 'نام', ...upTo(500) },
  family: { label: 'نام خانوادگی', ...plainUpTo(20) },
  nationalId: { label: 'کد ملی', ...plainUpTo(20) },
  mobile: { label: 'موبایل', ...plainUpTo(20) },
  email: { label: 'ایمیل', ...optional, ...upTo(60) },
})

/** A form whose answers are gathered in rows: none of them may pass 60 characters. */
function rowsOf<Name extends string>(questions: { readonly [Each in Name]: Question }) {
  // Each question is copied, so the shared ones below stay unchanged. The limit is spread last and
  // takes the place of any `rules` the question had.
  const entries = Object.entries<Question>(questions).map(([name, question]) => [
    name,
    { ...question, ...upTo(60) },
  ])
  // `Object.fromEntries` forgets which keys there were; the cast brings back `Name`, so the form
  // still knows its fields.
  return formOf<Name>(Object.fromEntries(entries) as { [Each in Name]: Question })
}

/** For how long somebody acts for the company. */
const term = (start: string, end: string) => ({
  startDate: { ...day(start, 20, 5), init: 'now' },
  endDate: { ...day(end, 0, 20), ...optional },
  description: { label: 'توضیحات', ...long, ...optional },
})
/**
 * Shared by board members, signatories and representatives: a change here reaches all three lists.
 */
const person = {
  firstName: { label: 'نام' },
  lastName: { label: 'نام خانوادگی' },
  nationalId: { label: 'کد ملی' },
}
const mobile = { label: 'شماره موبایل' }
const position = { label: 'سمت' }

/**
 * The validity date has a range that begins at today and runs 20 years ahead, while the date of
 * issue may lie 50 years back.
 */
export const CompanyLicenceList = rowsOf({
  name: { label: 'نام مجوز' },
  number: { label: 'شماره مجوز/گرید' },
  issue_date: day('تاریخ اخذ', 50, 2),
  validity_date: day('تاریخ اعتبار', 0, 20),
  issuing_authority: { label: 'مرجع صادر کننده' },
})

export const BoardMemberList = rowsOf({
  ...person,
  birthDate: day('تاریخ تولد', 100, 5),
  mobile,
  position: { ...position, place: 'مثلاً: مدیرعامل، رئیس هیئت مدیره، بهرهبردار' },
  ...term('تاریخ شروع عضویت', 'تاریخ پایان عضویت'),
})

/**
 * The type of signature is written as a plain select over the code table, so an answer is a code
 * such as 2, not its name.
 */
export const SignatoryList = rowsOf({
  ...person,
  mobile,
  position,
  signatureType: { label: 'نوع امضا', type: 'select', options: SignatureTypeNames },
  signatureScope: { label: 'حدود اختیار امضا', ...long },
  signatureCondition: { label: 'شرایط امضا', ...long, ...optional },
  ...term('تاریخ شروع اعتبار', 'تاریخ پایان اعتبار'),
})

export const RepresentativeList = rowsOf({
  ...person,
  mobile,
  phone: { label: 'تلفن', ...optional },
  email: { label: 'ایمیل', ...optional },
  position,
  authorityScope: { label: 'حدود اختیار', ...long },
  ...term('تاریخ شروع نمایندگی', 'تاریخ پایان نمایندگی'),
})

/**
 * The end date is needed here, unlike the one in `term`. The hint about rials and commas is just a
 * hint, not a rule.
 */
export const ContractList = rowsOf({
  title: { label: 'عنوان قرارداد' },
  number: { label: 'شماره قرارداد' },
  notification_date: { ...day('تاریخ ابلاغ', 20, 2), init: 'now' },
  start_date: day('تاریخ شروع', 20, 5),
  end_date: day('تاریخ خاتمه', 0, 20),
  amount: { label: 'مبلغ قرارداد', place: 'مبلغ به ریال (بدون کاما)' },
  funding_source: {
    label: 'محل تامین اعتبار',
    place: 'مثلاً: اعتبارات ملی، استانی، سازمانی، سرمایهگذار خصوصی',
  },
})
