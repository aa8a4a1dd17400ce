import { FontScaleLevel, numberWithFontScale } from '@client/base/theme/fontScale';
import { createContext, useContext } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { GlobalData } from '../provider/GlobalData';
import { defaultProviderValue, type ProviderValue } from '../provider/providerValue';

export const DEFAULT_SIZE = 14;

/** The font scale level; `null` if the host scales text itself. */
type TextLevel = FontScaleLevel | null;

export function textLevelOf(provider: ProviderValue = defaultProviderValue): TextLevel {
  return provider.appName === 'vareda' ? null : (provider.fontScaleLevel ?? FontScaleLevel.Standard);
}

const OUTSIDE = Symbol('outside a provider');

/** Separate from the provider's context, so that a new session or language does not re-render every label. */
export const TextLevelContext = createContext<TextLevel | typeof OUTSIDE>(OUTSIDE);

/** Dialogs and sheets are rendered outside the provider and follow its latest value. */
export function useTextLevel(): TextLevel {
  const level = useContext(TextLevelContext);
  return level === OUTSIDE ? textLevelOf(GlobalData.provider) : level;
}

/** Parses a size, including strings such as "16rem". */
function sizeOf(size: unknown): number {
  if (typeof size === 'number') return size;
  if (typeof size !== 'string') return Number.NaN;
  return Number(size.includes('rem') ? size.slice(0, -3) : size);
}

const sizeStyles = new Map<number, TextStyle>();

/** One cached style object per size, so that the platform can reuse it. */
function styleOfSize(fontSize: number): TextStyle {
  const known = sizeStyles.get(fontSize);
  if (known) return known;
  const size = deviceInfoUtil.isRFIDPad() ? { fontSize, lineHeight: 1.2 * fontSize } : { fontSize };
  const style = StyleSheet.create({ size }).size;
  sizeStyles.set(fontSize, style);
  return style;
}

/** Scales a style's font size to the given level. */
export function styleForScaling(level: FontScaleLevel, style: StyleProp<TextStyle>): StyleProp<TextStyle> {
  const base = StyleSheet.flatten(style)?.fontSize || DEFAULT_SIZE;
  const fontSize = numberWithFontScale(level, sizeOf(base)) || base;
  return [style, styleOfSize(fontSize)];
}
