interface Size {
  width: number
  height: number
}

/** How a watermark lies in a photo. Lengths are in pixels, ratios are shares of the photo's sides. */
export interface StampLayout {
  /** From the watermark to the lower edge of the photo. */
  bottomPadding: number
  maxWidth: number
  /** The width in a photo that is wider than high. */
  landscapeRatio: number
  /** The width in any other photo. */
  portraitRatio: number
  maxHeightRatio: number
  /** Colour of a box behind the watermark; none without it. */
  backgroundColor?: string
}

export const stampLayout: StampLayout = {
  bottomPadding: 20,
  maxWidth: 1200,
  landscapeRatio: 0.4,
  portraitRatio: 0.8,
  maxHeightRatio: 0.3,
}

/** Where the watermark goes: in the middle above the lower edge, as large as the layout allows. */
export function stampPlace(photo: Size, stamp: Size, layout: StampLayout) {
  const ratio = photo.width > photo.height ? layout.landscapeRatio : layout.portraitRatio
  const aspect = stamp.height / stamp.width
  const height = Math.min(
    Math.min(photo.width * ratio, layout.maxWidth) * aspect,
    photo.height * layout.maxHeightRatio,
  )
  const width = height / aspect
  return { x: (photo.width - width) / 2, y: photo.height - layout.bottomPadding - height, width, height }
}
