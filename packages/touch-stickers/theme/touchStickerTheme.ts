/*
 * Defines the colour roles that the package's styles read, with a light and a dark set of values.
 * Light takes most of its colours from the shared palette, while dark is written out here.
 * `getDefaultTheme` returns one of the two objects itself, so changes belong in a copy, as the
 * provider makes.
 */
import { palettes } from '@client/base/theme/palettes';

/**
 * At least two colours, so a gradient has a start and an end, and index 0 can serve as a plain
 * fill.
 */
type Gradient = readonly [string, string, ...string[]];

/** The package's own colours, which a host may change. */
export interface TouchStickerTheme {
  primaryInfoColor: string;
  secondaryInfoColor: string;
  tertiaryInfoColor: string;
  quaternaryInfoColor: string;
  /** Text on the accent colour. */
  depthBgInfoColor: string;
  /** The accent colour. */
  primaryColor: string;
  redColor: string;
  greenColor: string;
  primaryBackgroundColor: string;
  /**
   * Besides filling cards and rows, this colours the title of the gradient button, so a change
   * must suit both.
   */
  secondaryBackgroundColor: string;
  secondaryFillColor: string;
  secondaryBorderColor: string;
  tertiaryBorderColor: string;
  primarySeparatorColor: string;
  redGradient1: Gradient;
  lightOrangeGradientBackground: Gradient;
}

const { default: palette } = palettes;

/**
 * The palette is read once, when the module loads.
 */
const light: TouchStickerTheme = {
  primaryInfoColor: palette.primaryInfoColor,
  secondaryInfoColor: palette.secondaryInfoColor,
  tertiaryInfoColor: palette.titleGrayColor,
  quaternaryInfoColor: palette.placeholderColor,
  depthBgInfoColor: palette.depthBgInfoColor,
  primaryColor: palette.navKeyInfoColor,
  redColor: palette.dangerColor,
  greenColor: palette.greenColor,
  primaryBackgroundColor: palette.primaryGroupBackgroundColor,
  secondaryBackgroundColor: palette.cardBackgroundColor,
  secondaryFillColor: palette.lightOrangeBackgColor,
  secondaryBorderColor: palette.borderColor,
  tertiaryBorderColor: palette.tagBorderColor,
  primarySeparatorColor: palette.divideLineColor,
  redGradient1: ['#E04800', '#C8212A'],
  lightOrangeGradientBackground: [palette.lightOrangeBackgroundColor, '#FAFAFA'],
};

/**
 * Text on the accent is dark here, `#1C1C1E` on `#FF9D6B`, because the accent is light. The
 * gradients repeat other roles: the red one is `primaryColor` to `redColor`, and the background
 * one ends in `primaryBackgroundColor`.
 */
const dark: TouchStickerTheme = {
  primaryInfoColor: '#F2F2F2',
  secondaryInfoColor: '#C4C4C4',
  tertiaryInfoColor: '#A6A6A6',
  quaternaryInfoColor: '#8F8F8F',
  depthBgInfoColor: '#1C1C1E',
  primaryColor: '#FF9D6B',
  redColor: '#FF7A70',
  greenColor: '#6CCB85',
  primaryBackgroundColor: '#141414',
  secondaryBackgroundColor: '#242426',
  secondaryFillColor: '#3A2A22',
  secondaryBorderColor: '#4A4A4C',
  tertiaryBorderColor: '#6A6A6C',
  primarySeparatorColor: '#38383A',
  redGradient1: ['#FF9D6B', '#FF7A70'],
  lightOrangeGradientBackground: ['#2A211C', '#141414'],
};

/**
 * A type without an entry gets light: 'dark' finds `dark`, while 'sepia' ends at `light`.
 */
const themes: Record<string, TouchStickerTheme> = { light, dark };

/** The same object each time for one type. */
export const getDefaultTheme = (themeType: string): TouchStickerTheme => themes[themeType] ?? light;
