/** The files of this build: what is fetched in advance, beside the page. */
export const runtimeCache = BUILD_FILES.map(({ url }) => url)
