/** Margin that a card gives up when it is shrunk to its room. */
export const CARD_GAP = 16;

export interface CardSize {
  width?: number;
  height?: number;
}

/** A card that is too wide for its room keeps its proportions and leaves a margin. */
export function fitCardSize(size: CardSize | undefined, maxWidth: number): CardSize {
  if (!size?.width || !size.height) return {};
  if (size.width <= maxWidth) return { width: size.width, height: size.height };
  const width = maxWidth - CARD_GAP;
  return { width, height: (size.height * width) / size.width };
}

export function duoVerticalCardStyle(size: CardSize, maxWidth: number, fit: boolean): CardSize {
  return fit ? fitCardSize(size, maxWidth) : size;
}
