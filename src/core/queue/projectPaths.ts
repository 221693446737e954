import { settings } from '@/core/values/settings'

/** Where the records of projects go, which are worked on for days. */
export const projectPaths = {
  excavation: '/App/Excavations',
  pumpingTest: settings.pumpingTestPath,
}
