import { Hono } from 'hono'
import { datasetTypes, SourceTypeCodes, type DatasetType } from '@/census/fields/sourceTypes'
import type { Data, ServerEnv } from '../data'
import { refuse } from '../refusals'
import { datasetFile } from './datasetFile'
import { createDataset } from './rows'

/** A dataset file with the time since when it is like this. */
export interface CensusFile {
  file: Buffer
  changedAt: Date
}

const firstSurvey = new Date(Date.UTC(2025, 2, 1))
const counts = { Samab: 4000, Well: 3000 } as Partial<Record<DatasetType, number>>

const codeOf = (type: DatasetType) => (type === 'Samab' ? '00' : SourceTypeCodes[type])

/** They take a moment to make and never change, so all tests share them. */
const made = new Map<string, CensusFile>()

function fileOf({ census }: Data, code: string, province: string) {
  const path = `${code}/${province}`
  const type = datasetTypes.find(type => codeOf(type) === code)
  if (!type || type === 'Dam') return census.get(path) // nobody has surveyed the dams yet
  if (!census.has(path) && !made.has(path)) {
    const file = datasetFile(createDataset(type, province, counts[type] ?? 300))
    made.set(path, { file, changedAt: firstSurvey })
  }
  return census.get(path) ?? made.get(path)
}

/** As when the office publishes the results of a new survey. */
export function publishDataset(data: Data, type: DatasetType, province: string, file: Buffer) {
  data.census.set(`${codeOf(type)}/${province}`, { file, changedAt: new Date() })
}

export const census = new Hono<ServerEnv>().get('/census/:code/:file{\\d\\d\\.vesk}', c => {
  const { file, changedAt } =
    fileOf(c.var.data, c.req.param('code'), c.req.param('file').slice(0, 2)) ?? refuse(404)
  return c.body(new Uint8Array(file), 200, {
    'Content-Type': 'application/octet-stream',
    'Content-Length': String(file.length),
    'Last-Modified': changedAt.toUTCString(),
  })
})
