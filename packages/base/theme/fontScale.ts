/** The user's app-wide font size. The values are persisted. */
export enum FontScaleLevel {
  Standard = 0,
  Big = 1,
  Huge = 2,
}

const factors: Record<FontScaleLevel, number> = {
  [FontScaleLevel.Standard]: 1,
  [FontScaleLevel.Big]: 1.16,
  [FontScaleLevel.Huge]: 1.3,
};

/** 1 for an unknown level. */
export function fontScaleFactorOf(level: FontScaleLevel): number {
  return factors[level] ?? 1;
}

export function numberWithFontScale(level: FontScaleLevel, value: number): number {
  return value * fontScaleFactorOf(level);
}
