import type { IconName } from '@/ui/look/iconNames'

/**
 * A part of the screen on which a record is made, with all that it says and sends. `State` is what it has to know of
 * that record, read anew whenever the frame asks.
 */
export interface Section<State> {
  /** As `SectionHead` shows it. */
  heading: { SectionID: string; icons: IconName; title: string; description: string }
  /** What it asks for, in the order in which it is told. */
  checks?: (state: State) => Check[]
  /** Whether a photo or a file is still being made ready. Sending waits for it. */
  isPreparing?: (state: State) => boolean
  /** Its share of what is posted. */
  posts?: (state: State) => Posted
}

/** One thing that a section asks for. While it fails, it has its line in the review. */
export interface Check {
  /** Absent where only the screen inside the frame can tell, which then raises the flag. */
  isFailing?: boolean
  /** Its line among the errors of the review, or else among the warnings. */
  error?: string
  warning?: string
  /** Names what keeps the record from going. A check without a flag keeps it from nothing. */
  flag?: string
  /** What the user hears who would send all the same. */
  message?: string
  /** Opens the right place within the section. */
  show?: () => unknown
  /** The element of that place, where the section is too long to lead to its head. */
  elementId?: string
}

/** What is posted, and to which path of the server. A field that is null isn't sent. */
export interface Posted {
  url?: string
  [field: string]: unknown
}

/** The sections of a screen, from its top to its end. */
export type Sections<State> = Readonly<Record<string, Section<State>>>

/** What all of these sections together have to know. */
export type StateOf<Given> = Given extends Sections<infer State> ? State : never

/** A check, and the section to which it leads. */
export interface Obstacle extends Check {
  SectionID: string
}

export const checksOf = <State>(sections: Sections<State>, state: State): Obstacle[] =>
  Object.values(sections).flatMap(({ heading: { SectionID }, checks }) =>
    (checks?.(state) ?? []).map(check => ({ ...check, SectionID })),
  )

export const isAnyPreparing = <State>(sections: Sections<State>, state: State) =>
  Object.values(sections).some(({ isPreparing }) => isPreparing?.(state))

export const postedBy = <State>(sections: Sections<State>, state: State): Posted =>
  Object.assign({}, ...Object.values(sections).map(({ posts }) => posts?.(state)))
