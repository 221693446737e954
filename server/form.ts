import type { Context } from 'hono'

export type Form = Record<string, string>

/** The posted text fields, without blanks at their ends. */
export async function readForm(c: Context): Promise<Form> {
  const fields = Object.entries(await c.req.parseBody())
  return Object.fromEntries(
    fields.flatMap(([name, value]) => (typeof value === 'string' ? [[name, value.trim()]] : [])),
  )
}

/** The posted files, with the fields that they came in. */
export const readFiles = async (c: Context) =>
  [...(await c.req.formData())].flatMap(([field, file]) => (file instanceof File ? [{ field, file }] : []))
