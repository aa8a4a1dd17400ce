const fonts = {
  sizeSsm: 10,
  sizeMarkText: 11,
  sizeIcontext: 11,
  sizeSm: 12,
  sizeAssist: 13,
  sizeBase: 15,
  sizeHeading: 17,
  sizeSum: 17,
  sizeDisplay: 19,
  sizeDisplayLg: 24,
  sizeDisplayXl: 30,
  adaptiveAssist: 12,
  adaptiveBase: 14,
  adaptiveDisplay: 22,
  font10: 10,
  font11: 11,
  font12: 12,
  font13: 13,
  font14: 14,
  font15: 15,
  font16: 16,
  font17: 17,
  font20: 20,
  font30: 30,
};

const phone = {
  fonts,
  space: {
    hSpacingXs: 6,
    hSpacingSm: 10,
    hSpacingMd: 20,
    vSpacingXxs: 4,
    vSpacingXs: 8,
    vSpacingMd: 16,
  },
  radius: { radiusXs: 4, radiusSm: 8, radiusCard: 8, radiusModal: 12 },
  list: { listHeightSm: 44, listHeightMd: 50, listHeightLg: 60 },
};

/** Named font sizes, spacings, corner radii and list-row heights of a device. */
export type ThemeMetrics = typeof phone;

const pad: ThemeMetrics = {
  fonts: {
    ...fonts,
    sizeSum: 19,
    sizeDisplayLg: 28,
    sizeDisplayXl: 36,
    adaptiveAssist: 13,
    adaptiveBase: 15,
    adaptiveDisplay: 26,
  },
  space: {
    hSpacingXs: 8,
    hSpacingSm: 12,
    hSpacingMd: 24,
    vSpacingXxs: 4,
    vSpacingXs: 10,
    vSpacingMd: 20,
  },
  radius: phone.radius,
  list: { listHeightSm: 50, listHeightMd: 55, listHeightLg: 66 },
};

export function buildThemeMetrics(isPad: boolean): ThemeMetrics {
  return isPad ? pad : phone;
}

/** Multiplies every value of the table by `factor`. */
export function scaleFonts<T extends Record<string, number>>(table: T, factor: number): T {
  return Object.fromEntries(Object.entries(table).map(([name, size]) => [name, size * factor])) as T;
}

/** Pads use the metrics unscaled. Phones scale them slightly with their width, within readable limits. */
export function remUnitFor(isPad: boolean, windowWidth: number): number {
  return isPad ? 1 : Math.min(1.1, Math.max(0.92, windowWidth / 375));
}
