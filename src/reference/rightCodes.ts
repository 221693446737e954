type Letter<Letters extends string> = Letters extends `${infer First}${infer Rest}`
  ? First | Letter<Rest>
  : never

/** Each word of a text whose words are parted by single spaces. */
export type Word<Text extends string> = Text extends `${infer First} ${infer Rest}`
  ? First | Word<Rest>
  : Text

/** Subjects of rights that begin alike: `subjectsOf('Clerk', 'Rain Hydrometry')`. */
export const subjectsOf = <const Prefix extends string, const Names extends string>(
  prefix: Prefix,
  names: Names,
) => names.split(' ').map(name => `${prefix}_${name}` as `${Prefix}_${Word<Names>}`)

/** The codes of the rights to each subject that these letters stand for: `rightsTo('CS', ['Surface_Rain'])`. */
export const rightsTo = <const Letters extends string, const Subject extends string>(
  letters: Letters,
  subjects: readonly Subject[],
) =>
  subjects.flatMap(subject =>
    [...letters].map(letter => `${subject}_${letter}` as `${Subject}_${Letter<Letters>}`),
  )
