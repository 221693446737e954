const problems = {
  refused: 'دسترسی به دوربین مسدود شده است. اجازه آن را در تنظیمات دستگاه یا مرورگر فعال نمایید',
  missing: 'دوربینی در این دستگاه یافت نشد',
  broken: 'دوربین در دسترس نیست. اگر برنامه دیگری از آن استفاده میکند، آن را ببندید',
}

/** By the names of a browser's errors and the codes of the phone's camera. */
const causes: Record<string, keyof typeof problems> = {
  NotAllowedError: 'refused',
  SecurityError: 'refused',
  'OS-PLUG-CAMR-0003': 'refused',
  NotFoundError: 'missing',
  OverconstrainedError: 'missing',
  'OS-PLUG-CAMR-0007': 'missing',
}
/** The user closed the phone's camera, or the editor that follows it. */
const cancels = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013']

function codeOfError(error: unknown) {
  const { code, name } = Object(error) as { code?: unknown; name?: unknown }
  return String(typeof code === 'string' ? code : name)
}

export const isPhotoCancelled = (error: unknown) => cancels.includes(codeOfError(error))

export const cameraProblemText = (error: unknown) => problems[causes[codeOfError(error)] ?? 'broken']
