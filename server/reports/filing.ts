import type { CodeTable } from '@/core/tables/codeTable'
import { pickKeys } from '@/core/values/records'
import type { UserRecord } from '@/core/values/userRecord'
import { coverage } from '@/reports/questions/siteQuestions'
import { chosenValues } from '@/ui/forms/fieldValues'
import type { Data } from '../data'
import type { Form } from '../form'
import { readJson } from '../json'
import { storeFile } from '../storage'
import { sourceFields } from './archive'
import { kindAt, type Kind } from './kinds'
import { levelsOf } from './levels'
import { entryOf, signatureOf } from './thread'

/** The lists in which the tabs of a report end up; what was measured stands under the report's own name. */
const tabLists = { Visit: 'visits', Evaluation: 'evaluations', Theft: 'thefts' }
const listsOf = (path: string): CodeTable =>
  path === 'storages'
    ? { ...tabLists, Measurement: 'storage_charges', DataForm: 'storage_discharges' }
    : { ...tabLists, Measurement: path }

/** The answers of a tab as the lists have them. */
function listed({ names = {} }: Kind, answers: Form) {
  const { molina_data, ...others } = answers // the gauging of a river travels as a text of its own
  const fields = Object.entries({ ...others, ...readJson<Form>(molina_data) })
  return Object.fromEntries(
    fields.map(([name, value]) => {
      if (name === 'antenna' || name === 'signal') return [name, chosenValues(coverage[name], value)]
      return [names[name] ?? name, value]
    }),
  )
}

const numberOf = (text: string | undefined) => (text ? Number(text) : null)

export interface PostedFile {
  field: string
  file: File
}

/** Lists every tab of a posted report as a report of its own kind, which waits for its first review. */
export function fileReport(data: Data, author: UserRecord, path: string, form: Form, files: PostedFile[]) {
  const source = data.sources.find(({ id }) => String(id) === form.source_id)
  if (!source) return
  const store = (isWanted: (field: string) => boolean) =>
    files.flatMap(({ field, file }) => (isWanted(field) ? storeFile(data, file) : []))
  const [img] = store(field => field === 'img')
  const docs = store(field => field.startsWith('Files'))
  const [sample] = readJson<{ brc?: string }[]>(form.Samples) ?? []

  for (const [tab, list] of Object.entries(listsOf(path))) {
    const answers = readJson<Form>(form[tab])
    const kind = kindAt(list, source.type)
    if (!answers || !kind) continue

    const moment = data.archive.nextMoment()
    const created_at = new Date(moment).toISOString()
    data.archive.add(kind, {
      ...listed(kind, answers), // first, so that no answer can pass for what the server says itself
      id: moment, // which no other report shares
      user_id: author.id,
      user: signatureOf(author),
      lvl: 2,
      rpt_at: form.rpt_at,
      created_at,
      updated_at: created_at,
      rnd: form.rnd,
      img,
      docs,
      ...(tab === 'Measurement' && { brc: sample?.brc, ...pickKeys(form, ['DataArray', 'Samples']) }),
      lat: numberOf(form.lat),
      lng: numberOf(form.lng),
      alt: numberOf(form.alt),
      prs: numberOf(form.prs),
      source: sourceFields(source),
      robots: [entryOf(author, moment, 'Registered', { subject: levelsOf(kind).labelOf(2) })],
    })
  }
}
