/** Colours that every mode shares. */
const common = {
  primaryInfoColor: '#222222',
  primaryBackgroundColor: '#ffffff',
  primaryGroupBackgroundColor: '#F7F7F7',
  divideLineColor: '#EEEEEE',
  separateLineColor: '#F7F7F7',
  borderColor: '#D6D6D6',
  transparent: 'transparent',
  navNormalInfoColor: '#ffffff',
  blueColor: '#325ED6',
  greenColor: '#16772F',
  orangeColor: '#9B5502',
  depthBgInfoColor: '#ffffff',
  textEditableColor: '#73767C',
  tagBorderColor: '#666666',
  defaultTagColor: '#3C5C86',
  defaultTagBackgroundColor: '#EDF2F8',
  unableBackgroundColor: '#E6E6E6',
  activeBlueColor: '#325ED6',
  unactiveBlueColor: '#EAEFFB',
  unactivesecondaryColor: '#EFEFEF',
  coverBackgroundColor: 'rgba(0,0,0,0.62)',
  coverLightBackgroundColor: 'rgba(0,0,0,0.55)',
  coverRedBackgroundColor: 'rgba(200,33,42,0.92)',
  grayColor: '#EBEBEB',
  cancelButtonBackgroundColor: '#F0F0F0',
  cardBackgroundColor: '#ffffff',
  arrowBackgroundColor: '#676767',
  borderShadowColor: 'rgba(0,0,0,0.12)',
  borderShadowLightColor: 'rgba(0,0,0,0.06)',
  shadowColor: '#000000',
  keyNumberColor: '#222222',
  projectNameColor: '#222222',
  titleGrayColor: '#666666',
  blackColor: '#000000',
  placeholderColor: '#73767C',
  dangerColor: '#C8212A',
  depthBtnBgcColor: '#676767',
  defaultTip: '#9B5502',
};

/** Stronger greys and reds, used by all palettes except the default. */
const strong = {
  secondaryInfoColor: '#4D4D4D',
  tertiaryInfoColor: '#676767',
  navBlueColor: '#325ED6',
  redColor: '#C8212A',
};

/**
 * The keys of this object define `Palette`, so a colour added only here must also be given to the
 * other palettes, or they no longer compile. It sets its own greys and reds instead of spreading
 * `strong`.
 */
const defaultPalette = {
  ...common,
  secondaryInfoColor: '#666666',
  tertiaryInfoColor: '#999999',
  navBlueColor: '#4F71F2',
  redColor: '#FF5050',
  primaryThemeColor: '#FF5500',
  navKeyInfoColor: '#B83E00',
  lightOrangeBackgColor: '#FFE7DB',
  lightOrangeBackgroundColor: '#FFF3ED',
  priceColor: '#B83E00',
  disableRedColor: '#AE7764',
};

/**
 * The values are typed as plain strings, which lets each palette choose its own. `Readonly` acts
 * at compile time only, as the objects are not frozen.
 */
export type Palette = Readonly<typeof defaultPalette>;

/**
 * `satisfies` checks that each palette is complete but keeps the exact mode names, so a misspelt
 * `palettes.` member is a compile error. A type annotation with `Record<string, Palette>` would
 * accept any name.
 */
export const palettes = {
  default: defaultPalette,
  pro: {
    ...common,
    ...strong,
    primaryThemeColor: '#93338F',
    navKeyInfoColor: '#93338F',
    lightOrangeBackgColor: '#F0E2EF',
    lightOrangeBackgroundColor: '#F7F1F7',
    priceColor: '#93338F',
    disableRedColor: '#A0769D',
  },
  wms: {
    ...common,
    ...strong,
    primaryThemeColor: '#1F5ED9',
    navKeyInfoColor: '#1F5ED9',
    lightOrangeBackgColor: '#E0E8FA',
    lightOrangeBackgroundColor: '#EFF4FC',
    priceColor: '#1F5ED9',
    disableRedColor: '#6D86B4',
  },
  wmsPro: {
    ...common,
    ...strong,
    primaryThemeColor: '#00707F',
    navKeyInfoColor: '#00707F',
    lightOrangeBackgColor: '#DBEBED',
    lightOrangeBackgroundColor: '#EDF5F6',
    priceColor: '#00707F',
    disableRedColor: '#4A92A0',
  },
} satisfies Record<string, Palette>;

/** What selects the palette: the shop client's product mode and the two warehouse modes. */
export interface ThemeFlags {
  /**
   * Has an effect only while both other flags are false.
   */
  isPro: boolean;
  isWms: boolean;
  isVavUzo: boolean;
}

/**
 * Several flags may be set at once, so the order of the checks decides. With `isPro` and `isWms`
 * both true the result is `wms`, not `wmsPro`, which depends on `isVavUzo` alone. The result is
 * the shared object, not a copy: equal flags give the same reference, and a change to it would
 * show wherever that palette is used.
 */
export function paletteOf({ isPro, isWms, isVavUzo }: ThemeFlags): Palette {
  if (isVavUzo) return palettes.wmsPro;
  if (isWms) return palettes.wms;
  return isPro ? palettes.pro : palettes.default;
}
