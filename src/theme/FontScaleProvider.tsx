import { FontScaleLevel, fontScaleFactorOf, numberWithFontScale } from '@client/base/theme/fontScale';
import { createContext, type PropsWithChildren, useContext, useMemo, useState } from 'react';

export interface FontScale {
  fontScale: FontScaleLevel;
  fontScaleFactor: number;
  fontFunScaling(value: number): number;
  setFontScale(level: FontScaleLevel): void;
}

function fontScaleOf(level: FontScaleLevel, setFontScale: FontScale['setFontScale']): FontScale {
  return {
    fontScale: level,
    fontScaleFactor: fontScaleFactorOf(level),
    fontFunScaling: (value) => numberWithFontScale(level, value),
    setFontScale,
  };
}

const FontScaleContext = createContext(fontScaleOf(FontScaleLevel.Standard, () => {}));

export function useFontScale(): FontScale {
  return useContext(FontScaleContext);
}

export function FontScaleProvider({ children }: PropsWithChildren) {
  const [level, setLevel] = useState(FontScaleLevel.Standard);
  const value = useMemo(() => fontScaleOf(level, setLevel), [level]);
  return <FontScaleContext value={value}>{children}</FontScaleContext>;
}
