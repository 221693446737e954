/*
 * Words and shows the questions about owner, agent and phone according to `owner_type`. Each label
 * table does two jobs: its entry gives the label, and its keys are the codes for which the
 * question appears. A code added to a table therefore changes both at once. A form that takes in
 * these objects needs a field named `owner_type` beside them.
 */
import { lookUp, type CodeTable } from '@/core/tables/codeTable'
import { home_phone_valid, mobile_phone_valid, or } from '@/core/values/validators'
import { when } from '@/ui/forms/questions'
import { person } from './kinds'

// Who has a source and who speaks for it, by the kind of owner (`owner_type`).

const ownerLabels: CodeTable = {
  1: 'نام شرکت مالک',
  3: 'نام شرکت یا سازمان دولت',
  4: 'نام و نام خانوادگی مالک',
}
const agentLabels: CodeTable = {
  1: 'نام و نام خانوادگی نماینده شرکت',
  2: 'نام و نام خانوادگی نماینده مالکین',
  3: 'نام و نام خانوادگی نماینده',
  4: 'نام و نام خانوادگی نماینده مالک',
}
const phoneLabels: CodeTable = {
  1: 'تلفن شرکت یا نماینده آن',
  2: 'تلفن نماینده مالکین',
  3: 'تلفن شرکت/سازمان یا نماینده آن',
  4: 'تلفن مالک یا نماینده آن',
}

interface Owner {
  owner_type: string
  owner: string
}

const natural = '4'

export const owner = {
  ...person,
  // `ownerLabels` has no entry for 2, so that kind is asked for an agent and a phone but not for
  // an owner. The text after `??` stands in for a code without an entry.
  label: ({ owner_type }: Owner) => lookUp(ownerLabels, owner_type) ?? 'نام مالک',
  shownWhen: when('owner_type', ...Object.keys(ownerLabels)),
}

export const agent = {
  ...person,
  label: ({ owner_type }: Owner) => lookUp(agentLabels, owner_type) ?? 'نام نماینده',
  // Type '4' with an owner filled in offers that one name as the agent; another type or a blank
  // owner offers nothing.
  options: ({ owner_type, owner }: Owner) => (owner_type === natural && owner ? [owner] : []),
  shownWhen: when('owner_type', ...Object.keys(agentLabels)),
}

export const phone = {
  inputmode: 'tel',
  label: ({ owner_type }: Owner) => lookUp(phoneLabels, owner_type) ?? 'تلفن مالک یا نماینده',
  shownWhen: when('owner_type', ...Object.keys(phoneLabels)),
  rules: { or: or(mobile_phone_valid, home_phone_valid) },
} as const
