/*
 * Translates the shared theme into the flat set of keys that this kit's components read.
 * `useUiTheme` hands the mapping function to `useStyles`, which supplies the theme, so the colours
 * follow the theme that is passed in. Sizes come from metrics computed outside the mapping.
 */
import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Theme, useStyles } from '@client/base/theme/theme';

export interface UiTheme {
  /**
   * The two switch colours may be undefined by type, so readers need a fallback; `Switch` uses a
   * white thumb when the disabled colour is missing.
   */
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

/**
 * Computed once when the module loads, so a change of theme leaves these sizes as they are.
 */
const { fonts, list, radius } = buildThemeMetrics(false);

function uiThemeOf({ colors }: Theme): UiTheme {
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

/** The shared theme under this kit's key names. */
export function useUiTheme(): UiTheme {
  return useStyles(uiThemeOf);
}
