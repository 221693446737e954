/*
 * Builds the tree of companies, offices and posts from which a user of a province picks a post.
 * The units are written once as templates whose post ids hold no place, and placed copies them
 * with the code of a province, office or meter maker, leaving the templates as they were.
 * ProvincePostGroups lists the entries of a province, postTreeOf hands them one by one to
 * buildPostTree, and that picks the builder by the key of the entry. Branches marked isUnloaded
 * come without children, which loadCompanies is there to ask for.
 */
import { MeterMakerNames } from '@/census/fields/censusTables'
import { CompanyNames } from '@/core/tables/companies'
import { ProvinceNames } from '@/core/tables/provinces'
import { sleep } from '@/core/values/sleep'
import { Affairs } from '@/reference/offices'
import { unit } from '@/reference/postUnit'
import type { TreeNode } from '@/reference/treeNode'

/** A branch whose posts are to be asked for when it is opened. */
export interface UnloadedBranch extends TreeNode {
  readonly isUnloaded: true
}

/**
 * Regional companies are looked up by the province and a 0, so 01 has 010 for its own company and
 * 011 stands beside it for the national one.
 */
const nationalCompany = '011'
/**
 * A code that the table lacks gives an empty label instead of undefined.
 */
const companyName = (code: string) => CompanyNames[code] ?? ''

/** Puts the code of a place into the ids of all posts: "AEIA_E_1" becomes "AEIA_12_E_1". */
const placed = (node: TreeNode, place: string): TreeNode =>
  node.children
    ? { ...node, children: node.children.map(child => placed(child, place)) }
    : { ...node, id: node.id.replace('_', `_${place}_`) }

/**
 * It has no children, so placed takes it for a leaf and writes the place into its id.
 */
const post = (id: string, label: string): TreeNode => ({ id, label })

/**
 * The third argument of unit lists posts, parted by commas, as a letter with an optional number
 * and then the title. "B …, E …" under MCD thus ends up as MCD_00_B and MCD_00_E, once
 * buildPostTree has put in the place 00.
 */
const national = () =>
  unit('M', companyName(nationalCompany), '', [
    unit(
      'MC',
      'دفتر اطلاعات و دادههای آب کشور',
      'M مدیرکل دفتر اطلاعات و دادههای آب کشور, A معاون مدیرکل دفتر اطلاعات و دادههای آب کشور',
      [
        unit(
          'MCF',
          'دفتر مدیرکل دفتر اطلاعات و دادههای آب کشور',
          'F دفتردار اطلاعات و دادههای آب کشور, E کارشناس دفتر اطلاعات و دادههای آب کشور, D راننده دفتر اطلاعات و دادههای آب کشور',
        ),
        unit(
          'MCA',
          'گروه آبهای سطحی و زیرزمینی',
          'B رییس گروه آبهای سطحی و زیرزمینی, E کارشناس گروه آبهای سطحی و زیرزمینی',
        ),
        unit(
          'MCC',
          'گروه تلفیق و بیلان',
          'B رییس گروه تلفیق و بیلان, E_1 کارشناس منابع آب, E_2 کارشناس بانک اطلاعات, E کارشناس تلفیق و بیلان',
        ),
        unit('MCD', 'گروه مدلسازی', 'B رییس گروه مدلسازی, E کارشناس گروه مدلسازی'),
        post('MC_O', 'سایر سمتهای دفتر اطلاعات و دادههای آب کشور'),
      ],
    ),
    post('M_O', `سایر سمتهای ${companyName(nationalCompany)}`),
  ])

/**
 * The parameter hides the constant of the same name below. Its nodes go between AEIC and the other
 * posts, so an empty array simply leaves the group out and AEI_O stays last.
 */
const basicStudies = (qualityGroup: readonly TreeNode[]) =>
  unit('AEI', 'مطالعات پایه منابع آب', 'M مدیر مطالعات پایه منابع آب', [
    unit(
      'AEIF',
      'دفتر مدیر مطالعات پایه منابع آب',
      'F دفتردار مدیر مطالعات پایه منابع آب, E کارشناس مطالعات پایه منابع آب, D راننده دفتر مطالعات پایه منابع آب',
    ),
    unit(
      'AEIA',
      'گروه مطالعات آبهای سطحی',
      'B رییس گروه مطالعات آبهای سطحی, E کارشناس مطالعات آبهای سطحی, C متصدی ایستگاه آب و هواشناسی',
    ),
    unit(
      'AEIB',
      'گروه مطالعات آبهای زیرزمینی',
      'B رییس گروه مطالعات آبهای زیرزمینی, E کارشناس مطالعات آبهای زیرزمینی',
    ),
    unit(
      'AEIC',
      'گروه تلفیق و بیلان',
      'B رییس گروه تلفیق و بیلان, E_1 کارشناس منابع آب, E_2 کارشناس بانک اطلاعات, E کارشناس تلفیق و بیلان',
    ),
    ...qualityGroup,
    post('AEI_O', 'سایر سمتهای دفتر مطالعات پایه منابع آب'),
  ])

/**
 * Goes into the basic studies of all provinces but 08, where the office AED has the posts for
 * water quality instead.
 */
const qualityGroup = unit(
  'AEID',
  'گروه پایش کیفی و آزمایشگاه منابع آب',
  'B رییس گروه پایش کیفی و آزمایشگاه منابع آب, E_1 کارشناس نظارت بر امور آزمایشگاهی, E_2 کارشناس مطالعات کیفی و آلودگی منابع آب, E کارشناس پایش کیفی, C کارشناس و تکنسین آزمایشگاه',
)

/** An office that only has a director, an expert and other posts. */
const smallOffice = (id: string, name: string) =>
  unit(id, name, `M مدیر ${name}, E کارشناس ${name}, O سایر سمتهای دفتر ${name}`)

/** The company whose studies have a deputy of their own. */
const largeCompany = '08'

/**
 * Built once when the module loads, so smallOffice and basicStudies have to be defined above it.
 * It wraps the basic studies in one more level: AEI stands directly under A12, but under AE in
 * province 08.
 */
const comprehensiveStudies = unit('AE', 'مطالعات جامع منابع آب', 'A معاون مطالعات جامع منابع آب', [
  smallOffice('AEA', 'ایستگاههای سنجش منابع آب'),
  smallOffice('AEB', 'برنامهریزی مخازن سدها و رودخانهها'),
  basicStudies([]),
  smallOffice('AEC', 'هیدروژئوماتیک و مدلهای ریاضی'),
  unit(
    'AED',
    'کیفیت منابع آب',
    'M مدیر کیفیت منابع آب, E کارشناس کیفیت منابع آب, E_1 کارشناس نظارت بر امور آزمایشگاهی, E_2 کارشناس مطالعات کیفی و آلودگی منابع آب, E_3 کارشناس پایش کیفی, C کارشناس و تکنسین آزمایشگاه, O سایر سمتهای دفتر کیفیت منابع آب',
  ),
])

/** The offices of a province for its towns and regions, each with the code of its own in the ids of its posts. */
const affairsOffices = (province: string) =>
  Object.entries(Affairs)
    .filter(([office]) => office.startsWith(province))
    .map(([office, name]) => ({
      ...placed(
        unit('ABI', name, `M مدیر ${name}, E کارشناس ${name}, D راننده ${name}, O سایر سمتهای ${name}`),
        office,
      ),
      id: `ABI${office}`,
    }))

/**
 * AB_O has to stay the last child, because regional puts the offices of the towns in front of
 * whatever comes last here.
 */
const protection = unit('AB', 'معاونت حفاظت و بهرهبرداری', '', [
  unit('ABA', 'مدیریت حفاظت و بهرهبرداری منابع آب', 'M مدیر حفاظت و بهرهبرداری', [
    unit(
      'ABAF',
      'دفتر مدیر حفاظت و بهرهبرداری',
      'F دفتردار مدیر حفاظت و بهرهبرداری, E کارشناس حفاظت و بهرهبرداری از منابع آب, E_1 کارشناس بانک اطلاعات, C متصدی امور دفتری حفاظت و بهرهبرداری, D راننده مدیر حفاظت و بهرهبرداری',
    ),
    unit(
      'ABAA',
      'گروه احیا و تعادل بخشی آبهای زیرزمینی',
      'B رییس گروه احیا و تعادل بخشی آبهای زیرزمینی, E کارشناس احیا و تعادل بخشی, E_1 کارشناس بهرهبرداری و نگهداری از کنتورهای هوشمند, D راننده گروه احیا و تعادل بخشی',
    ),
    unit(
      'ABAB',
      'گروه حفاظت و بهرهبرداری از منابع آب زیرزمینی',
      'B رییس گروه حفاظت و بهرهبرداری از منابع آب زیرزمینی, E کارشناس حفاظت و بهرهبرداری از منابع آب زیرزمینی, D راننده حفاظت و بهرهبرداری از منابع آب زیرزمینی',
    ),
  ]),
  post('AB_O', 'سایر سمتهای معاونت حفاظت و بهرهبرداری'),
])

/**
 * Joins the studies, the deputy for protection and the remaining posts of one regional company.
 * For province 12 its children are AEI, AB and A_12_O.
 */
function regional(province: string, company: string): TreeNode {
  const studies = province === largeCompany ? comprehensiveStudies : basicStudies([qualityGroup])
  // The template gets its place before the offices join it. Their ids already carry an office
  // code, and a second pass would turn ABI_1503_M into ABI_15_1503_M.
  const { children = [], ...deputy } = placed(protection, province)
  const offices = { id: 'ABI', label: 'امورهای منابع آب', children: affairsOffices(province) }
  return {
    id: `A${province}`,
    label: company,
    children: [
      placed(studies, province),
      { ...deputy, children: [...children.slice(0, -1), offices, ...children.slice(-1)] },
      placed(post('A_O', `سایر سمتهای ${company}`), province),
    ],
  }
}

/**
 * The missing children and the mark go together: the mark tells such a branch from a post, which
 * has no children either.
 */
const unloaded = (id: string, label: string): UnloadedBranch => ({ id, label, isUnloaded: true })

/**
 * Takes no province, as none of these ids has a place in it.
 */
const contractors = () =>
  unit('C', 'شرکتهای طرف قرارداد', '', [
    unloaded('CM', 'شرکتهای مشاور'),
    unloaded('CP', 'شرکتهای پیمانکار'),
    unloaded('CT', 'شرکتهای پیمانکار حملونقل'),
  ])

/**
 * Province and code together make the place, so code 1003 in province 12 gives RC_121003_P. The id
 * after the spread replaces the RC of the template, which placed leaves alone on a branch; without
 * it all makers would share one id.
 */
const meterMaker = (province: string, code: string, name: string) => ({
  ...placed(
    unit(
      'RC',
      name,
      `P نماینده شرکت ${name}, E کارشناس پشتیبانی شرکت ${name}, E_1 کارشناس فنی شرکت ${name}, O سایر سمتهای شرکت ${name}`,
    ),
    province + code,
  ),
  id: `RC${code}`,
})

/**
 * The posts of the makers are placed already, each with its own code, so buildPostTree must not
 * place this tree again.
 */
const makers = (province: string) =>
  unit('R', 'شرکتهای تولیدی، خدمات و پشتیبانی', '', [
    unit(
      'RC',
      'شرکتهای کنتورساز',
      '',
      Object.entries(MeterMakerNames).map(([code, name]) => meterMaker(province, code, name)),
    ),
    unloaded('RD', 'تولیدکننده سنسور و دیتالاگر'),
    unloaded('RG', 'شرکتهای خدمات گارانتی و پشتیبانی'),
  ])

/**
 * The form for registration tells these kinds apart by the start of the id and asks for a job
 * title by the whole pattern, as in KM_12_P. A changed id here needs a change there.
 */
const subscribers = unit('K', 'مشترکین بخش خصوصی و دولتی', '', [
  post('KG_P', 'نماینده شرکت یا سازمان دولتی'),
  post('KP_P', 'نماینده شرکت بخش خصوصی'),
  post('KM_P', 'نماینده مشترکین'),
  post('KH_U', 'مشترک حقیقی'),
])

const universities = unit('U', 'ادارات، دانشگاهها و مراکز تحقیقاتی', '', [
  unit(
    'UA',
    'دانشگاه و مراکز تحقیقاتی',
    'G عضو هیات علمی, A پژوهشگر پسادکتری, E دانشجوی دکتری, C دانشجوی کارشناسی(ارشد)',
  ),
  unit(
    'UB',
    'سازمانها و ادارات دولتی',
    'G مدیرعامل سازمان و اداره دولتی, P نماینده سازمان و اداره دولتی, E کارشناس سازمان و اداره دولتی',
  ),
  post('UC_O', 'سایر سمتها'),
])

/** The tree of posts under one entry of a province: of a company by its code, of all others by their kind. */
export function buildPostTree(key: string, value: string): TreeNode {
  // Functions, so that a call builds just the tree it needs.
  const kinds: Readonly<Record<string, () => TreeNode>> = {
    '00': () => placed(national(), '00'),
    com: contractors,
    gar: () => makers(value),
    usr: () => placed(subscribers, value),
    uni: () => placed(universities, value),
    user: () => placed(post('USER_O', 'سایر سمتها'), value),
  }
  // A key outside the table is the code of a province, and the value is then the name of its
  // company. With the other keys but 00, the value is the province.
  return kinds[key]?.() ?? regional(key, value)
}

type Entry = readonly [key: string, value: string]

/** Who has posts in a province, in the order of the tree. */
const entriesOf = (province: string): Entry[] => [
  ...(province === '01' ? [['00', companyName(nationalCompany)] as const] : []),
  [province, companyName(`${province}0`)],
  ...['com', 'gar', 'usr', 'uni', 'user'].map(kind => [kind, province] as const),
]

/**
 * Holds the entries and not the trees, and is filled once for all provinces when the module loads.
 */
export const ProvincePostGroups: Readonly<Record<string, readonly Entry[]>> = Object.fromEntries(
  Object.keys(ProvinceNames).map(province => [province, entriesOf(province)]),
)

/**
 * Builds the trees anew on each call. A province that is not in the table, such as an empty one
 * before a choice, gives an empty list.
 */
export const postTreeOf = (province: string) =>
  (ProvincePostGroups[province] ?? []).map(entry => buildPostTree(...entry))

/** Nobody can tell these companies yet. */
export async function loadCompanies({ id }: TreeNode): Promise<TreeNode[]> {
  console.info('[posts] asked for', id)
  await sleep(2000)
  throw new Error('پاسخی دریافت نشد')
}
