/*
 * Gathers the whole state of a drilling in one composable: its type, the forms, the logs of layers
 * and the casings, each kept under its own name. The depths are computed from the type and feed
 * both the interval lists, as their lower limit, and the progress figures of the operation form.
 * Volumes are computed from the intervals, so they follow each change without being stored.
 */
import { computed, watchEffect } from 'vue'
import { useRequestStore } from '@/core/request/requestStore'
import {
  AssociationForm,
  ConsultantForm,
  ContractorForm,
  ProjectPersonForm,
  WorkshopStatusForm,
} from '@/ground/project/partyQuestions'
import { useAquifers } from '@/ground/project/useAquifers'
import { useKept, useKeptForm } from '@/reports/openWork/useKept'
import { CementingForm, GravelPackForm, WellheadForm, WellWashForm } from './completionQuestions'
import { depthsOf, drillingType, type DrillingType } from './drillingType'
import { volumeOf } from './intervals'
import { LayerTypes, type LayerType } from './layers'
import { DrillingOperationForm, DrillingRigForm, progressOf } from './operationQuestions'
import { openAreaOf, PipeTypes, type PipeType } from './pipes'
import { drillingSections } from './sections'
import { useIntervals } from './useIntervals'
import { WellLocationForm } from './wellLocationQuestions'

/** All that is told of a drilling, and what follows from it: it is kept on the device, and the page only draws it. */
export function useDrilling() {
  const type = useKept<DrillingType>('drilling_type', drillingType.empty)
  const typeDraft = useKept<DrillingType | null>('drilling_type.draft', null)
  // A draft of the type takes precedence over the confirmed one, so depths and limits follow it
  // while it is being edited. Once it is null, the confirmed type counts again.
  const depths = computed(() => depthsOf(typeDraft.value ?? type.value))
  // A function rather than a number, so that `useIntervals` reads the depth in force at each
  // confirmation.
  const MaxDepth = () => depths.value.WellDepth

  const aquifers = useAquifers()
  const { User } = useRequestStore()
  const { digger, head_diggers, supervisor } = drillingSections.persons.parts
  // Each key equals the name under which the form is kept, and is a part name in
  // `drillingSections`.
  const forms = {
    well_location: useKeptForm(
      'well_location',
      WellLocationForm(() => aquifers.value),
    ),
    consultant: useKeptForm('consultant', ConsultantForm),
    contractor: useKeptForm('contractor', ContractorForm),
    association: useKeptForm('association', AssociationForm),
    excavating: useKeptForm('excavating', DrillingRigForm),
    operation: useKeptForm('operation', DrillingOperationForm),
    work_shop: useKeptForm('work_shop', WorkshopStatusForm(head_diggers)),
    digger: useKeptForm('digger', ProjectPersonForm(digger, User)),
    head_diggers: useKeptForm('head_diggers', ProjectPersonForm(head_diggers, User)),
    supervisor: useKeptForm('supervisor', ProjectPersonForm(supervisor, User)),
    strainer: useKeptForm('strainer', GravelPackForm),
    wash: useKeptForm('wash', WellWashForm),
    cement: useKeptForm('cement', CementingForm),
    inhibition: useKeptForm('inhibition', WellheadForm),
  }
  const { FormData: operation } = forms.operation
  // Runs at once and again when a date, the idle days or the depth changes. It writes into the
  // object it reads from, but `progressOf` reads other fields than the two it returns, so it
  // doesn't set itself off.
  watchEffect(() => Object.assign(operation, progressOf(operation, depths.value.ActionDepth)))

  const logOf = (part: LayerType) =>
    useIntervals(part, { MaxDepth, wrongInterval: 'بازه عمق وارد شده صحیح نیست' })
  // `satisfies` makes a layer type without a log a compile error, yet keeps the exact type of each
  // entry.
  const logs = {
    Summary: logOf('Summary'),
    Stratigraphy: logOf('Stratigraphy'),
    HydroStratigraphy: logOf('HydroStratigraphy'),
    DrillingLog: logOf('DrillingLog'),
  } satisfies Record<keyof typeof LayerTypes, unknown>

  const casingOf = (part: PipeType) => ({
    HasPipe: useKept(`${part}.HasPipe`, 'ندارد'),
    intervals: useIntervals(part, {
      MaxDepth,
      wrongInterval: 'بازه لوله گذاری صحیح نیست',
      // Only the text is passed on, since results are stored with the interval as strings and
      // `isTooOpen` is a boolean.
      resultsOf: answers => ({ lattice_surface: openAreaOf(answers).lattice_surface }),
    }),
  })
  const pipes = {
    Conductor: casingOf('Conductor'),
    Support: casingOf('Support'),
    Wall: casingOf('Wall'),
  } satisfies Record<keyof typeof PipeTypes, unknown>

  return {
    type,
    typeDraft,
    depths,
    forms,
    logs,
    pipes,
    WellVolume: computed(() => volumeOf(logs.Summary.Items.value, 'well_diameter')),
    PipeVolume: computed(() => volumeOf(pipes.Wall.intervals.Items.value, 'pipe_diameter')),
  }
}
