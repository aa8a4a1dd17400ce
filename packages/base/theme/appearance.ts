import { createContext, useContext } from 'react';
import { type Palette, palettes } from './palettes';

/** What the theme tells those who stand below it: the colours of the mode and the user's font size. */
export interface Appearance {
  colors: Palette;
  fontScaleFactor: number;
}

export const AppearanceContext = createContext<Appearance>({ colors: palettes.default, fontScaleFactor: 1 });

export const useAppearance = (): Appearance => useContext(AppearanceContext);
