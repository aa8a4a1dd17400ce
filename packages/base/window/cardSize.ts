/** The margin around a card that was shrunk to fit. */
export const CARD_GAP = 16;

export interface CardSize {
  width?: number;
  height?: number;
}

/** Shrinks a card that is too wide, keeping its aspect ratio and leaving a margin. */
export function fitCardSize(size: CardSize | undefined, maxWidth: number): CardSize {
  if (!size?.width || !size.height) return {};
  if (size.width <= maxWidth) return { width: size.width, height: size.height };
  const width = maxWidth - CARD_GAP;
  return { width, height: (size.height * width) / size.width };
}

export function duoVerticalCardStyle(size: CardSize, maxWidth: number, fit: boolean): CardSize {
  return fit ? fitCardSize(size, maxWidth) : size;
}
