import { type Theme, useTheme } from './useTheme';

type GetStyles<S> = (theme: Theme) => S;

const sheets = new WeakMap<Theme, Map<GetStyles<unknown>, unknown>>();

/** The style sheet that `getStyles` makes from the theme, built once per theme. */
export function withPropsStyles<S>(theme: Theme, getStyles: GetStyles<S>): S {
  let ofTheme = sheets.get(theme);
  if (!ofTheme) {
    ofTheme = new Map();
    sheets.set(theme, ofTheme);
  }
  if (!ofTheme.has(getStyles)) ofTheme.set(getStyles, getStyles(theme));
  return ofTheme.get(getStyles) as S;
}

/** The calling component's style sheet; `getStyles` is a function of the module, not one made while drawing. */
export function useStyles<S>(getStyles: GetStyles<S>): S {
  return withPropsStyles(useTheme(), getStyles);
}
