import type { Field, FieldName } from './field'
import { fieldNamesOf } from './formEngine'

/** A field as `FormMixins`, `DataFormMixin` and the controls take it from their users. */
export interface FieldDefinition<Name extends string = string> extends Field<Name> {
  /** Shown now. A field that becomes hidden is emptied. */
  VIf?: boolean
}

export type DefinitionsOf<Data> = { readonly [Name in keyof Data]?: FieldDefinition<FieldName<Data>> }

/** Refuses names that the data doesn't have, which TypeScript lets pass in what a function returns. */
export type KnownFields<Fields, Data> = Fields &
  DefinitionsOf<Data> & { [Unknown in Exclude<keyof Fields, keyof Data>]: never }

/** As `FormMixins` reads definitions: in the order of the data, and without `VIf` a field is left to its form. */
export const plainFields = <Data extends object>(data: Data, definitions: DefinitionsOf<Data>) =>
  Object.fromEntries(
    fieldNamesOf(data).map(name => [name, { ...definitions[name], shown: definitions[name]?.VIf }]),
  ) as DefinitionsOf<Data>

/** As `DataFormMixin` reads them: in their own order, and without `VIf` a field is hidden. */
export const computedFields = <Data extends object>(
  definitions: DefinitionsOf<Data>,
  kept: readonly (keyof Data)[] = [],
) =>
  Object.fromEntries(
    fieldNamesOf(definitions).map(name => [
      name,
      { ...definitions[name], shown: Boolean(definitions[name]?.VIf), keepsValue: kept.includes(name) },
    ]),
  ) as DefinitionsOf<Data>

/** Hands a form out with its definitions, under the name by which its hosts ask for them. */
export const offerDefinitions = <Own, Data extends object>(
  form: Own & { readonly FormData: Data; readonly fields: object },
) =>
  Object.defineProperty(form, 'SWV', { get: () => form.fields }) as typeof form & {
    readonly SWV: DefinitionsOf<Data>
  }
