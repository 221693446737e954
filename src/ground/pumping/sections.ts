import type { UserRecord } from '@/core/values/userRecord'
import {
  AssociationForm,
  ConsultantForm,
  ContractorForm,
  ProjectPersonForm,
  WorkshopStatusForm,
} from '@/ground/project/partyQuestions'
import type { FormPlan } from '@/ui/forms/field'
import type { IconName } from '@/ui/look/iconNames'
import { PumpingPeriodForm, PumpMotorForm } from './wellQuestions'

export const timeHeading = {
  SectionID: 'Well_TimeValid',
  icons: 'clock',
  title: 'زمان',
  description: 'تاریخ و ساعت دستگاه شما',
} as const

export const typeHeading = {
  SectionID: 'Well_Type',
  icons: 'help-circle',
  title: 'نوع چاه اندازه گیری',
  description: 'با ضربه به کادر پایین نوع چاه اندازه گیری را تغییر دهید',
} as const

export const mainHeading = {
  SectionID: 'MainSection',
  icons: 'droplets',
  title: 'اطلاعات چاه و آزمایش پمپاژ',
  description: 'اطلاعات چاه و جزئیات مراحل رفت و برگشت آزمایش',
} as const

const pumper = 'پمپاژکار'
const supervisor = 'ناظر'

interface FormSection {
  /** Its name among the open tabs of the page. */
  key: string
  heading: { SectionID: string; icons: IconName; title: string; description: string }
  /** One for each tab, by its name in the record. */
  parts: readonly { part: string; title: string; plan: FormPlan<object> }[]
}

/** What is only asked of a pumping well: its pump, and who takes part. */
export const sectionsOfPumpingWell = (user?: UserRecord | null): FormSection[] => [
  {
    key: 'action',
    heading: {
      SectionID: 'Well_Action',
      icons: 'forklift',
      title: 'عملیات پمپاژ',
      description: 'مشخصات دستگاه و کارگاه پمپاژ',
    },
    parts: [
      { part: 'motor_pump', title: 'مشخصات دستگاه', plan: PumpMotorForm },
      { part: 'pump_info', title: 'شناسنامه پمپاژ', plan: PumpingPeriodForm },
      { part: 'work_shop', title: 'وضعیت کارگاه', plan: WorkshopStatusForm(pumper) },
    ],
  },
  {
    key: 'project',
    heading: {
      SectionID: 'Well_Project',
      icons: 'books',
      title: 'اطلاعات پروژه',
      description: 'اطلاعات پروژه آزمایش پمپاژ',
    },
    parts: [
      { part: 'consultant', title: 'مشاور', plan: ConsultantForm },
      { part: 'contractor', title: 'پیمانکار', plan: ContractorForm },
      { part: 'association', title: 'انجمن', plan: AssociationForm },
    ],
  },
  {
    key: 'persons',
    heading: {
      SectionID: 'Well_Persons',
      icons: 'helmet',
      title: 'اطلاعات افراد پروژه',
      description: 'اطلاعات فردی پمپاژکار و ناظر پروژه',
    },
    parts: [
      { part: 'pumper', title: pumper, plan: ProjectPersonForm(pumper, user) },
      { part: 'supervisor', title: supervisor, plan: ProjectPersonForm(supervisor, user) },
    ],
  },
]
