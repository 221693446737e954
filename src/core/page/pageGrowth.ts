let growing = 0

/** Runs what makes the page longer, as a list that reads its rows. */
export async function whileGrowing<Result>(step: () => Promise<Result>) {
  growing++
  try {
    return await step()
  } finally {
    growing--
  }
}

export const isPageGrowing = () => growing > 0
