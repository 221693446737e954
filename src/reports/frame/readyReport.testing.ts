/*
 * Holds the fixtures from which the report tests start: a report for which reviewOf gives no
 * errors and firstObstacle finds nothing. The objects are shared, so a test spreads them and
 * replaces single fields; a change in place would reach the tests that run after it.
 */
import type { HostForm } from '@/reports/sections/form'
import type { OperatorReport } from './operatorReport'

export const station = { id: 7, type: 13, name: 'اخلمد', lat: 36.6, lng: 58.9 }
export const photo = new File(['board'], '1.jpeg')

/** For tests: a screen with one complete tab. */
export const readyHost: HostForm = {
  FormError: () => [],
  FormInfo: () => ['اندازهگیری'],
  FormsBegun: () => [],
  Validation: () => ({ form: false, sample_count: false }),
  ValidationShow: () => {},
  FormsData: () => ({ url: '/rains/store', Measurement: '{"rain_level":"12.5"}', Theft: null }),
  FormTasks: () => [],
}

/**
 * The map is keyed by file name, so of two files with the same name only the later one stays.
 */
export const filesOf = (...files: File[]) => ({
  myFiles: new Map(files.map(file => [file.name, file])),
  isPreparing: false,
  hasFailed: false,
})

/** For tests: a report that lacks nothing. */
export const readyReport: OperatorReport = {
  host: readyHost,
  verdict: null,
  location: { latitude: 36.60000049, longitude: 58.9, accuracy: 8.6, altitude: 0 },
  Distance: 0.04,
  DistanceString: '40 متر',
  source: station,
  offlineTasks: [],
  newTasks: readyHost.FormTasks,
  note: '',
  samples: [],
  needsSample: false,
  documents: filesOf(photo),
  filesNeeded: 0,
  board: { imageUrl: 'data:', photo, isPreparing: false, RandomNumber: '00412' },
}
