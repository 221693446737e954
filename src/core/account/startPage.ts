/** Loads the start page anew, so that nothing of a session stays in memory. Tests put their own `load` here. */
export const startPage = {
  load: () => location.assign('/'),
}
