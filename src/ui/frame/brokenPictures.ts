const substitute = '/img/error_404.png'

/** Puts a sign in the place of every picture that can't be loaded. */
export function replaceBrokenPictures() {
  const replaceBroken = ({ target }: Event) => {
    if (target instanceof HTMLImageElement && !target.src.endsWith(substitute)) target.src = substitute
  }
  // Errors of pictures don't bubble, so they are met on their way down.
  document.addEventListener('error', replaceBroken, { capture: true })
}
