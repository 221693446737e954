/*
 * Runs absenceOf over a table of standings and compares what it gives for the four sections. A row
 * holds the answers given so far and, beside them, what each section should show. The test splits
 * the two apart and asks for one section after the other, so a new section needs its column in the
 * rows as well as in Shown.
 */
import { expect, it } from 'vitest'
import { absenceOf, type Standing, type SupplementKey } from './absence'

/** What each tab shows: its form, "done" for an answer that has made it needless, or "waits" for one. */
type Shown = 'form' | 'done' | 'waits'
const farming = '1'

// Only '0' counts as dry: with has_flow '' the first three sections keep their form. Plant waits
// there because types is empty too, while types '2' makes it done. A status of '0' closes sections
// for an Aqueduct but not for a Well.
it.each<{ standing: Standing; Measurement: Shown; Drain: Shown; Usages: Shown; Plant: Shown }>([
  {
    standing: { type: 'Well', has_flow: '', types: '' },
    Measurement: 'form',
    Drain: 'form',
    Usages: 'form',
    Plant: 'waits',
  },
  {
    standing: { type: 'Well', has_flow: '1', types: farming },
    Measurement: 'form',
    Drain: 'form',
    Usages: 'form',
    Plant: 'form',
  },
  {
    standing: { type: 'Well', has_flow: '1', types: '2' },
    Measurement: 'form',
    Drain: 'form',
    Usages: 'form',
    Plant: 'done',
  },
  {
    standing: { type: 'Well', has_flow: '0', types: farming },
    Measurement: 'form',
    Drain: 'done',
    Usages: 'done',
    Plant: 'done',
  },
  {
    standing: { type: 'Well', status: '0', types: farming },
    Measurement: 'form',
    Drain: 'form',
    Usages: 'form',
    Plant: 'form',
  },
  {
    standing: { type: 'Aqueduct', status: '0', types: farming },
    Measurement: 'done',
    Drain: 'done',
    Usages: 'done',
    Plant: 'done',
  },
  {
    standing: { type: 'Aqueduct', status: '1', types: '64' },
    Measurement: 'form',
    Drain: 'form',
    Usages: 'form',
    Plant: 'form',
  },
  {
    standing: { type: 'Pump', operation: '2', has_flow: '1' },
    Measurement: 'done',
    Drain: 'done',
    Usages: 'done',
    Plant: 'done',
  },
  {
    standing: { type: 'Pump', operation: '3', has_flow: '1', types: '2048' },
    Measurement: 'form',
    Drain: 'form',
    Usages: 'form',
    Plant: 'form',
  },
  {
    standing: { type: 'Barrage', has_flow: '', types: '2' },
    Measurement: 'form',
    Drain: 'form',
    Usages: 'form',
    Plant: 'done',
  },
])('with $standing', ({ standing, ...shown }) => {
  for (const [section, expected] of Object.entries(shown)) {
    const absence = absenceOf(section as SupplementKey, standing)
    // No absence means that the form is shown. The section stands in both arrays so that a failure
    // names it.
    expect([section, absence ? (absence.isAnswered ? 'done' : 'waits') : 'form']).toEqual([section, expected])
  }
})
