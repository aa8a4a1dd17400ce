import { FontScaleLevel, numberWithFontScale } from '@client/base/theme/fontScale';
import { createContext, useContext } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { GlobalData } from '../provider/GlobalData';
import { defaultProviderValue, type ProviderValue } from '../provider/providerValue';

const DEFAULT_SIZE = 14;

/** The level that texts are drawn at; `null` in a host that scales its texts itself. */
type TextLevel = FontScaleLevel | null;

export function textLevelOf(provider: ProviderValue = defaultProviderValue): TextLevel {
  return provider.appName === 'vareda' ? null : (provider.fontScaleLevel ?? FontScaleLevel.Standard);
}

const OUTSIDE = Symbol('outside a provider');

/** Apart from the provider's own context, so that a new session or language doesn't redraw every label. */
export const TextLevelContext = createContext<TextLevel | typeof OUTSIDE>(OUTSIDE);

/** Dialogs and sheets are drawn beside the provider and follow its last value. */
export function useTextLevel(): TextLevel {
  const level = useContext(TextLevelContext);
  return level === OUTSIDE ? textLevelOf(GlobalData.provider) : level;
}

/** A size as a number, also where a style sheet wrote it as "16rem". */
function sizeOf(size: unknown): number {
  if (typeof size === 'number') return size;
  if (typeof size !== 'string') return Number.NaN;
  return Number(size.includes('rem') ? size.slice(0, -3) : size);
}

const sizeStyles = new Map<number, TextStyle>();

/** One style per size for all texts: the platform then knows it again. */
function styleOfSize(fontSize: number): TextStyle {
  const known = sizeStyles.get(fontSize);
  if (known) return known;
  const size = deviceInfoUtil.isRFIDPad() ? { fontSize, lineHeight: 1.2 * fontSize } : { fontSize };
  const style = StyleSheet.create({ size }).size;
  sizeStyles.set(fontSize, style);
  return style;
}

/** The style of a text with its font size at the given level. */
export function styleForScaling(level: FontScaleLevel, style: StyleProp<TextStyle>): StyleProp<TextStyle> {
  const base = StyleSheet.flatten(style)?.fontSize || DEFAULT_SIZE;
  const fontSize = numberWithFontScale(level, sizeOf(base)) || base;
  return [style, styleOfSize(fontSize)];
}
