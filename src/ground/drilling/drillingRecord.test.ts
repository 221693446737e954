/*
 * Checks what holds a drilling back from being saved and what is sent once it goes through. The
 * cases start from one complete drilling and lay a change over a copy of it, so none of them
 * disturbs the next. Both the temporary and the final save are tried on each change.
 */
import { describe, expect, it, vi } from 'vitest'
import { filesOf } from '@/reports/frame/readyReport.testing'
import { checksOfDrilling, drillingRecord, type Drilling, type FormPart } from './drillingRecord'

/**
 * Kept under a name, so that the files of the record can be compared with it.
 */
const plan = new File([], 'plan.pdf')

/**
 * The type asks for an entry for each form, so a new one has to be added here. Some are empty and
 * still pass, because validity is set apart from the answers.
 */
const parts: Record<FormPart, object> = {
  well_location: {
    basin_code: '60',
    scope_code: '6001',
    well_type: 'چاه اکتشافی',
    well_name: 'چاه 4',
    longitude: '59.6',
    latitude: '36.3',
  },
  consultant: { consultant: 'ندارد', contract_date: '2026-05-01' },
  contractor: { contractor: 'حفاران' },
  association: { association: 'ندارد' },
  excavating: { drilling_method: 'دستی - Dug Hand', drilling_device: 'ویرث', device_code: '12' },
  operation: { drilling_start: '2026-06-01', water_level_depth: 'خشک' },
  work_shop: {},
  digger: { full_name: 'رضا', phone: '09150000000' },
  head_diggers: { full_name: 'ندارد' },
  supervisor: { full_name: 'مریم' },
  strainer: {},
  wash: {},
  cement: {},
  inhibition: {},
}

/**
 * Holds just the members that the checks and the record read. `contract_date` is hidden here, so
 * the date that the consultant's answers carry must not reach the record.
 */
const formOf = (FormData: object, $invalid = false) => ({
  FormData,
  fields: { contract_date: { type: 'date' as const, shown: false } },
  v$: { $invalid },
  beforeSubmit: vi.fn(),
})
/**
 * One layer serves all four logs. Its empty description shows that blank answers are left out of
 * the rows.
 */
const layer = { depth_start: '0', depth_stop: '40', well_diameter: '12', description: '' }

/** A drilling that lacks nothing. */
const complete: Drilling = {
  verdict: null,
  drilling_type: { drilling_type: 'حفاری جدید', well_depth: '40', old_depth: '', change_distance: '' },
  forms: Object.fromEntries(
    Object.entries(parts).map(([part, answers]) => [part, formOf(answers)]),
  ) as unknown as Drilling['forms'],
  logs: { Summary: [layer], Stratigraphy: [layer], HydroStratigraphy: [layer], DrillingLog: [layer] },
  pipes: {
    Conductor: { HasPipe: 'ندارد', Items: [] },
    Support: { HasPipe: '', Items: [] },
    Wall: { HasPipe: 'دارد', Items: [{ depth_start: '0', depth_stop: '40', pipe_diameter: '8' }] },
  },
  photo: new File([], 'site.jpeg'),
  isPhotographed: true,
  documents: filesOf(plan),
}
/**
 * The change is laid over the drilling only at the top level, so the other forms have to be
 * repeated here or they would be lost.
 */
const withForm = (part: FormPart, form: object): Partial<Drilling> => ({
  forms: { ...complete.forms, [part]: form },
})

describe('a drilling', () => {
  // Some cases fail twice to settle the order: a refused place comes before a missing depth, and a
  // missing depth before a missing photo. The photo is reported under the section of the well's
  // information.
  it.each<{ change: Partial<Drilling>; always?: string; atTheEnd?: string }>([
    { change: {} },
    {
      change: { verdict: 'permission', drilling_type: { ...complete.drilling_type, well_depth: '' } },
      always: 'Well_TimeValid',
    },
    {
      change: { drilling_type: { ...complete.drilling_type, well_depth: '' }, isPhotographed: false },
      always: 'Well_Depth',
    },
    {
      change: withForm('well_location', formOf({ ...parts.well_location, longitude: '' })),
      always: 'Well_Info',
    },
    { change: { isPhotographed: false }, always: 'Well_Info' },
    { change: { documents: filesOf() }, always: 'DocumentSection' },
    { change: withForm('wash', formOf({}, true)), atTheEnd: 'Well_Completed' },
    { change: { logs: { ...complete.logs, DrillingLog: [] } }, atTheEnd: 'Well_Status' },
    {
      change: { pipes: { ...complete.pipes, Wall: { HasPipe: 'دارد', Items: [] } } },
      atTheEnd: 'Well_Pipes',
    },
  ])('is held up on the way by $always, and at the end also by $atTheEnd', ({ change, always, atTheEnd }) => {
    // Takes the first failing check, so the order of the list is tested too. With none failing it
    // is undefined, like the column that a case leaves out.
    const first = (submit_type: 'Temporary' | 'Final') =>
      checksOfDrilling({ ...complete, ...change }, submit_type, () => {}).find(({ isFailing }) => isFailing)
        ?.SectionID
    expect(first('Temporary')).toBe(always)
    // What holds up a temporary save holds up the final one as well, and is named first.
    expect(first('Final')).toBe(always ?? atTheEnd)
  })

  it('is filed by its head, and carries all else as it was told', () => {
    // The supporting pipe has no answer in this drilling, yet is filed as "ندارد".
    const record = drillingRecord(complete)
    expect(record).toMatchObject({
      drilling_type: 'حفاری جدید',
      well_depth: '40',
      well_name: 'چاه 4',
      contractor: 'حفاران',
      digger: 'رضا',
      pipe_conductor: 'ندارد',
      pipe_support: 'ندارد',
      pipe_wall: 'دارد',
      drilling_device: 'ویرث',
      drilling_start: '2026-06-01',
      cover_image: complete.photo,
      Files: [plan],
    })
    // The code of the device is not among the head fields, so it is found only within
    // `total_data`.
    expect(record).not.toHaveProperty('device_code')
    // `total_data` is a JSON text and is parsed to be compared. The hidden contract date has
    // become empty, and the rows are numbered from 1.
    expect(JSON.parse(record.total_data)).toMatchObject({
      drilling_type: complete.drilling_type,
      consultant: { consultant: 'ندارد', contract_date: '' },
      excavating: { device_code: '12' },
      Summary: [{ index: 1, depth_start: '0', depth_stop: '40', well_diameter: '12' }],
      Wall: [{ index: 1, depth_start: '0', depth_stop: '40', pipe_diameter: '8' }],
      Conductor: [],
    })
  })
})
