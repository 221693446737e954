/** A button that does something to a record. */
export interface RecordAction {
  /** The name under which it is posted. */
  action: string
  label: string
  /** Classes for its button, as "is-plain tone-red". */
  look: string
  /** What `DescriptionModal` asks before it is posted. */
  reason?: { ModalId: string; titleTxt: string; labelTxt: string; required?: boolean }
}
