/** The chat app's size limits for a card's images, in bytes. */
export const WX_THUMB_MAX_BYTES = 32_768;
export const WX_HD_MAX_BYTES = 131_072;
/** A large image above this size is downscaled, so that it stays below the limit. */
export const HD_SHRINK_THRESHOLD_BYTES = 122_880;

/** Only iOS rejects cards whose images are too large. */
export function resolveImageGuards(platform: string, guardImageSize?: boolean) {
  const isOn = Boolean(guardImageSize) && platform === 'ios';
  return { thumb: isOn, hd: isOn };
}

/** Above the limit, or of an unknown size. */
const exceeds = (size: number | undefined, limit: number) => size === undefined || size > limit;

export const shouldCompressThumb = (size?: number) => exceeds(size, WX_THUMB_MAX_BYTES);
export const shouldShrinkHd = (size?: number) => exceeds(size, HD_SHRINK_THRESHOLD_BYTES);

interface CardImages {
  thumImageUrl?: string;
  hdImageUrl?: string;
}

/** If only one of the two images is given, it is used for both. */
export function resolveShareImageSources({ thumImageUrl, hdImageUrl }: CardImages) {
  const thumbUrl = thumImageUrl || hdImageUrl;
  return { thumbUrl, hdUrl: hdImageUrl || thumbUrl };
}
