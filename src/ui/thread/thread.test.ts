/*
 * Checks the plain functions behind a thread, without a screen: how an answer of the server
 * changes the entries, and how an attachment is named on its tile and in a reply.
 */
import { expect, it } from 'vitest'
import { attachmentOf } from './attachments'
import { replyTo, threadAfter, type ThreadEntry } from './thread'

const entry = (id: number): ThreadEntry => ({ id, user_id: 3 })

// Each answer meets a thread with entries 1 and 2. A single message is appended at most once and
// needs a `user_id`; a list replaces the whole thread, even when it is empty.
it.each([
  { answer: { message: entry(3) }, ids: [1, 2, 3], because: 'a message was added' },
  { answer: { message: entry(2) }, ids: [1, 2], because: 'it is there already' },
  { answer: { message: { id: 3 } }, ids: [1, 2], because: 'nobody wrote it' },
  { answer: { Messages: [entry(1)] }, ids: [1], because: 'one was deleted' },
  { answer: { Messages: [] }, ids: [], because: 'all were deleted' },
  { answer: {}, ids: [1, 2], because: 'the answer is about something else' },
])('leaves the entries $ids, because $because', ({ answer, ids }) => {
  expect(threadAfter([entry(1), entry(2)], answer).map(({ id }) => id)).toEqual(ids)
})

it.each([
  { file: 'a/1.png', type: 'image', title: '', quoted: 'فایل تصویری' },
  { file: 'a/1.mp4', type: 'video', title: '', quoted: 'فایل ویدئویی' },
  { file: 'a/1.PDF', type: 'document', title: 'سند PDF', quoted: 'سند PDF' },
  { file: 'a/1.rar', type: 'document', title: 'فایل فشرده RAR', quoted: 'فایل فشرده RAR' },
  { file: 'a/report.v2.xlsx', type: 'document', title: 'فایل اکسل', quoted: 'فایل اکسل' },
  { file: 'a/1.dwg', type: 'document', title: 'فایل DWG', quoted: 'فایل ضمیمه' },
])('calls $file "$title", and "$quoted" in a reply', ({ file, type, title, quoted }) => {
  expect(attachmentOf(file, type).title).toBe(title)
  // The entry has no words, so the reply quotes the label of its file. For `1.dwg` that is the
  // general label, while the tile shows the extension.
  expect(replyTo({ ...entry(4), comment: { file, type } })).toEqual({
    parent_text: quoted,
    parent: 4,
    user_id: 3,
  })
})
