/** What a posted text holds; nothing when it is no JSON. */
export function readJson<Value>(text = ''): Value | undefined {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
