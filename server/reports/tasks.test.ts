/*
 * Reads a source's tasks and acknowledges one of them, without and then with a note.
 */
import { expect, it } from 'vitest'
import { createClient } from '../client.testing'

it('gives the tasks of one source, and takes a note where an issue needs one', async () => {
  const client = createClient()
  await client.signIn('operator')
  // Needs an unseen issue of a type that demands a note.
  const issue = client.data.tasks.find(({ type, visit_at }) => type === 'violation' && !visit_at)
  if (!issue) throw new Error('No source has an open issue.')

  const { answer } = await client.post(`/sources/${issue.source_id}/tasks`)
  expect(answer.Tasks).toContainEqual(issue)
  // One distinct source id means that no other source's tasks slipped in.
  expect(new Set(answer.Tasks.map((task: typeof issue) => task.source_id)).size).toBe(1)

  // The refusal must leave the issue open for the next line.
  expect(await client.post(`/tasks/${issue.id}/update`)).toMatchObject({ status: 422 })
  expect(await client.post(`/tasks/${issue.id}/update`, { visit_msg: 'چاه پلمب شد' })).toMatchObject({
    answer: { Task: { id: issue.id, visit_at: expect.any(String), visit_msg: 'چاه پلمب شد' } },
  })
})
