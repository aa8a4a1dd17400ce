import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Palette, palettes } from '@client/base/theme/palettes';
import { createContext, useContext } from 'react';

export interface UiTheme {
  color_primary?: string;
  color_disabled?: string;
  /** Height of a large row. */
  list_lg: number;
  actionSheet_fill: string;
  actionSheet_borderRadius: number;
  actionSheet_fontSize_option: number;
  actionSheet_color_option: string;
  actionSheet_color_option_destructive: string;
  actionSheet_color_cancel: string;
  actionSheet_fontSize_message: number;
  actionSheet_color_message: string;
  actionSheet_color_line: string;
}

const { fonts, list, radius } = buildThemeMetrics(false);

/** The kit's theme in the colours of a palette. */
export function uiThemeOf(colors: Palette): UiTheme {
  return {
    color_primary: colors.primaryThemeColor,
    color_disabled: colors.unableBackgroundColor,
    list_lg: list.listHeightMd,
    actionSheet_fill: colors.primaryBackgroundColor,
    actionSheet_borderRadius: radius.radiusModal,
    actionSheet_fontSize_option: fonts.sizeHeading,
    actionSheet_color_option: colors.primaryInfoColor,
    actionSheet_color_option_destructive: colors.dangerColor,
    actionSheet_color_cancel: colors.secondaryInfoColor,
    actionSheet_fontSize_message: fonts.sizeAssist,
    actionSheet_color_message: colors.secondaryInfoColor,
    actionSheet_color_line: colors.divideLineColor,
  };
}

/** Filled by the host; without one the kit draws in the default palette. */
export const UiThemeContext = createContext<UiTheme>(uiThemeOf(palettes.default));

export function useUiTheme(): UiTheme {
  return useContext(UiThemeContext);
}
