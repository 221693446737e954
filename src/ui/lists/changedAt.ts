/** What a record tells of its last change. */
export interface Changed {
  updated_at?: string | null
  /**
   * When it was last changed, where `updated_at` says something else: a copy that the record's own screen keeps must
   * not look newer than what the list has fetched.
   */
  changed_at?: string | null
}

/** The last change as its reader means it. */
export const changedAt = ({ changed_at, updated_at }: Changed) => changed_at || updated_at

/** A record that the server sent alone, as its list may keep it: no newer than this time. */
export const datedBack = <Row extends Changed>(record: Row, updated_at: string): Row => ({
  ...record,
  updated_at,
  changed_at: changedAt(record),
})
