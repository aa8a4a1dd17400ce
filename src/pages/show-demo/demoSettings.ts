/*
 * Reads the gallery's page, theme mode, font level and language from the URL once, when the module
 * loads.
 */
import { FontScaleLevel } from '@client/base/theme/fontScale';
import type { ThemeFlags } from '@client/base/theme/palettes';

/**
 * Without a location the parameters are simply empty. An empty demo parameter also falls back to
 * 'HomeTab', whereas an empty mode stays empty.
 */
const address = new URLSearchParams(globalThis.location?.search);

/** Settings from the URL: `/?demo=buttons&mode=wms&font=2&language=ru`. */
export const demoSettings = {
  page: address.get('demo') || 'HomeTab',
  mode: address.get('mode') ?? 'default',
  font: Number(address.get('font') ?? FontScaleLevel.Standard) as FontScaleLevel,
  language: address.get('language') ?? undefined,
};

/**
 * The keys are the values that the mode parameter can name.
 */
export const demoModes: Record<string, ThemeFlags> = {
  default: { isPro: false, isWms: false, isVavUzo: false },
  pro: { isPro: true, isWms: false, isVavUzo: false },
  wms: { isPro: false, isWms: true, isVavUzo: false },
  wmsPro: { isPro: false, isWms: true, isVavUzo: true },
};
