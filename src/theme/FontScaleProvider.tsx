import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { enumOf } from '@client/base/storage/shapes';
import { FontScaleLevel, fontScaleFactorOf, numberWithFontScale } from '@client/base/theme/fontScale';
import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';

const STORAGE_KEY = 'CustomFontScale';

export interface FontScale {
  fontScale: FontScaleLevel;
  fontScaleFactor: number;
  fontFunScaling(value: number): number;
  /** Applies the level to the whole client and stores it on this device. */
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

/** Holds the user's font size, which belongs to the device and outlives a session. */
export function FontScaleProvider({ children }: PropsWithChildren) {
  const [chosen, setChosen] = useState<FontScaleLevel>();
  const level = chosen ?? FontScaleLevel.Standard;

  useEffect(() => {
    // A choice made while the stored value was loading wins.
    void loadStored(STORAGE_KEY, enumOf(FontScaleLevel)).then((stored) =>
      setChosen((current) => current ?? stored),
    );
  }, []);

  const setFontScale = useCallback((next: FontScaleLevel) => {
    setChosen(next);
    localStorage.save({ key: STORAGE_KEY, data: next });
  }, []);

  const value = useMemo(() => fontScaleOf(level, setFontScale), [level, setFontScale]);
  return <FontScaleContext value={value}>{children}</FontScaleContext>;
}
