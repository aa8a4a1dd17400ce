/** What the chat app takes with a card, in bytes. */
export const WX_THUMB_MAX_BYTES = 32_768;
export const WX_HD_MAX_BYTES = 131_072;
/** A large picture above this size is made smaller, so that it stays below the limit. */
export const HD_SHRINK_THRESHOLD_BYTES = 122_880;

/** Only iPhones refuse cards whose pictures are too large. */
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

/** Each picture stands in for the other where there is only one. */
export function resolveShareImageSources({ thumImageUrl, hdImageUrl }: CardImages) {
  const thumbUrl = thumImageUrl || hdImageUrl;
  return { thumbUrl, hdUrl: hdImageUrl || thumbUrl };
}
