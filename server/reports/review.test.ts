/*
 * Plays the review of archived reports through the test client, with several accounts acting on
 * one report in turn. The helper finds a report at the wanted level and returns it with a function
 * that acts on it. That report is the server's own object, not a copy, so tests can read from it
 * what a request has changed. The cases cover moves between levels, refusals, syncing and
 * messages.
 */
import { expect, it } from 'vitest'
import type { AccountName } from '../accounts/accounts'
import { createClient } from '../client.testing'
import type { ArchivedReport } from './archive'
import { allKinds } from './kinds'

/**
 * Long enough to pass as a reason, which returning and deleting require.
 */
const reason = 'عکس خوانا نیست'

/** One of the reports that "operator" has at this level, and what others do to it. */
function openReport(path: string, lvl: number) {
  const client = createClient()
  // Searches the archive itself, so no account has to be signed in yet.
  const report = allKinds
    .filter(({ url }) => url === path)
    .flatMap(client.data.archive.reportsOf)
    .find(report => report.user_id === 1 && report.lvl === lvl)
  // Names the missing starting point here instead of letting a later step fail on undefined.
  if (!report) throw new Error(`"operator" has no report of ${path} at level ${lvl}.`)

  return {
    ...client,
    report,
    // Signs in anew for each action, and that account stays signed in afterwards.
    async act(name: AccountName, action: string, form: Record<string, string | File> = {}) {
      await client.signIn(name)
      return client.post(`/${path}/${report.id}`, { action, ...form })
    },
  }
}

it('takes a report through its whole review, and back to its author', async () => {
  const { act, report } = openReport('evaporations', 2)
  // Each step starts from the level that the step before it reached: 2, 7, 11, 15, then back over
  // 14, 10 and 6 to 3. Leaving one out or swapping two breaks the rest.
  const steps: [AccountName, string, number][] = [
    ['controller', 'Approved', 7],
    ['expert', 'Approved', 11],
    ['supervisor', 'Approved', 15],
    ['supervisor', 'Returned', 14],
    ['expert', 'Returned', 10],
    ['controller', 'Returned', 6],
    ['operator', 'Approved', 3],
    ['controller', 'Deleted', 5],
  ]
  for (const [name, action, lvl] of steps) {
    const { answer } = await act(name, action, { description: reason })
    // The message tells which step of the loop failed. The author stays the same through all of
    // them.
    expect(answer.Model, `${action} by ${name}`).toMatchObject({ id: report.id, lvl, user_id: 1 })
    expect(answer.Model.robots.at(-1)).toMatchObject({ action, user: { first_name: expect.any(String) } })
  }
})

// Census records have level numbers of their own: the controller's approval leads from 10 to 20
// here, but from 2 to 7 for evaporations.
it.each<{ path: string; lvl: number; name: AccountName; action: string; after: number }>([
  { path: 'wells', lvl: 10, name: 'controller', action: 'Approved', after: 20 },
  { path: 'wells', lvl: 10, name: 'controller', action: 'Returned', after: 5 },
  { path: 'wells', lvl: 5, name: 'operator', action: 'Deleted', after: 1 },
  { path: 'wells', lvl: 20, name: 'deputy', action: 'Approved', after: 30 },
  { path: 'wells', lvl: 24, name: 'deputy', action: 'Approved', after: 33 },
  { path: 'wells', lvl: 24, name: 'deputy', action: 'Returned', after: 16 },
  { path: 'wells', lvl: 24, name: 'deputy', action: 'Filed', after: 25 },
  { path: 'wells', lvl: 56, name: 'deputy', action: 'Approved', after: 61 },
])(
  'moves a census record from $lvl to $after: $action by $name',
  async ({ path, lvl, name, action, after }) => {
    const { act } = openReport(path, lvl)
    expect((await act(name, action, { description: reason })).answer.Model).toMatchObject({ lvl: after })
  },
)

// Refreshing changes no level and needs no reason, so the deputy's 403 comes from not seeing the
// report at all. Reasons of 1 and of 151 characters are too short and too long; the last action is
// not in the table.
it.each<{ lvl: number; name: AccountName; action: string; description: string; status: number }>([
  { lvl: 2, name: 'operator', action: 'Approved', description: '', status: 403 },
  { lvl: 2, name: 'expert', action: 'Approved', description: '', status: 403 },
  { lvl: 5, name: 'controller', action: 'Deleted', description: reason, status: 403 },
  { lvl: 2, name: 'deputy', action: 'Refreshed', description: '', status: 403 },
  { lvl: 2, name: 'controller', action: 'Returned', description: 'x', status: 422 },
  { lvl: 2, name: 'controller', action: 'Deleted', description: 'x'.repeat(151), status: 422 },
  { lvl: 2, name: 'controller', action: 'TamabSend', description: '', status: 422 },
])('answers $status to $action by $name at $lvl', async ({ lvl, name, action, description, status }) => {
  const { act, report } = openReport('evaporations', lvl)
  // A copy is needed, as the comparison below would otherwise hold the report against itself.
  const before = structuredClone(report)

  expect((await act(name, action, { description })).status).toBe(status)
  expect(report).toEqual(before)
})

it('refuses a decision that was made about another level, and takes one that names none', async () => {
  const { act, report } = openReport('wells', 20)
  const late = await act('deputy', 'Approved', { from_level: '10' })
  // The refused decision must leave the level at 20.
  expect([late.status, report.lvl]).toEqual([409, 20])
  expect((await act('deputy', 'Approved', { from_level: '20' })).answer.Model.lvl).toBe(30)
  // Without a level the decision applies to wherever the report stands, here 30.
  expect((await act('deputy', 'Approved')).answer.Model.lvl).toBe(40)
})

it('gives a change to every device with its next sync, and to none twice', async () => {
  const { act, post, signIn, report } = openReport('evaporations', 2)
  await signIn('expert')
  // ISO times sort as text in the order of time. An empty list gives an empty string.
  const newest = (reports: ArchivedReport[]) =>
    reports
      .map(({ updated_at }) => updated_at)
      .sort()
      .at(-1) ?? ''
  const changedSince = async (LastUpdated: string) =>
    (await post('/evaporations', { LastUpdated })).answer as ArchivedReport[]
  const first = newest(await changedSince(''))
  // A device that sends the newest time it has gets nothing, so the comparison must be strictly
  // later.
  expect(await changedSince(first)).toEqual([])

  const { answer } = await act('controller', 'Approved')
  // The action left the controller signed in, but the list is read as the expert.
  await signIn('expert')
  const changed = await changedSince(first)
  expect(changed).toEqual([answer.Model])

  await act('expert', 'Approved') // within the same millisecond, as often as not
  // Only passes if the second change has a later time than the first, even within one millisecond.
  // With equal times the device would never learn of level 11.
  expect((await changedSince(newest(changed))).map(({ id, lvl }) => [id, lvl])).toEqual([[report.id, 11]])
})

it('keeps what users write about a report until they take it back', async () => {
  const { act, app, report } = openReport('evaporations', 2)
  // For messages the description field carries JSON instead of plain text.
  const description = JSON.stringify({ message: 'عکس تازه', parent_text: '', parent: 0, user_id: 0 })
  const photo = new File(['photo'], 'new.jpg', { type: 'image/jpeg' })
  const { message } = (await act('operator', 'SendMessage', { description, my_file: photo })).answer
  expect(message).toMatchObject({ user_id: 1, comment: { message: 'عکس تازه', type: 'image' } })
  expect(await (await app.request(`/storage/${message.comment.file}`)).text()).toBe('photo')
  // Another user who refreshes the report sees the message too.
  expect((await act('controller', 'Refreshed')).answer.Model.robots).toContainEqual(message)

  const takeBack = { description: JSON.stringify({ message_id: message.id }) }
  // Somebody else's message can't be taken back.
  expect((await act('controller', 'DeleteMessage', takeBack)).status).toBe(403)
  expect((await act('operator', 'DeleteMessage', takeBack)).answer.Messages).toEqual(report.robots)
  // The answer above was compared with the report's own list; this shows that the message has
  // really left it.
  expect(report.robots).not.toContainEqual(message)
})
