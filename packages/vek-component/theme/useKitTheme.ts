import { useMemo } from 'react';
import { useCommonParams } from '../provider/commonParams';
import { type KitTheme, themeFor } from './theme';

export function useKitTheme(): KitTheme {
  return themeFor(useCommonParams().theme);
}

/** The styles that a module makes from the theme. */
export function useKitStyles<Styles>(getStyles: (theme: KitTheme) => Styles): Styles {
  const theme = useKitTheme();
  return useMemo(() => getStyles(theme), [getStyles, theme]);
}
