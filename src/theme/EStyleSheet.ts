/*
 * Builds React Native style sheets from styles that may give sizes in rem. The types admit rem
 * strings on the way in and turn them into numbers on the way out, and `plain` does the same to
 * the values.
 */
import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { withRemUnit } from './deviceSize';

type Rem = `${number}rem`;
/**
 * Only properties that accept any number may take a rem string.
 */
type WithRem<S> = { [K in keyof S]: S[K] | (number extends S[K] ? Rem : never) };
type Style = WithRem<ViewStyle> | WithRem<TextStyle> | WithRem<ImageStyle>;
type Named<T> = { [K in keyof T]: WithRem<ViewStyle & TextStyle & ImageStyle> };

type Plain<S> = { [K in keyof S]: S[K] extends Rem ? number : S[K] };
type PlainSheet<T> = { [K in keyof T]: Plain<T[K]> };

/**
 * Converts top-level values only. At a factor of 1.2 "10rem" becomes 12, while "50%" and nested
 * objects pass through.
 */
function plain<S extends object>(style: S): Plain<S> {
  return Object.fromEntries(
    Object.entries(style).map(([key, value]) => [
      key,
      typeof value === 'string' && /^-?[\d.]+rem$/.test(value)
        ? withRemUnit(Number.parseFloat(value))
        : value,
    ]),
  ) as Plain<S>;
}

/** Style sheets whose sizes may be written in rem units of the device ("10rem"). */
export const EStyleSheet = {
  create<T extends Named<T>>(styles: T & Record<string, Style>): PlainSheet<T> {
    // Converted once, at creation, with the rem factor of that moment.
    const sheet = Object.fromEntries(
      Object.entries(styles).map(([name, style]) => [name, plain(style as object)]),
    );
    return StyleSheet.create(sheet) as PlainSheet<T>;
  },
  hairlineWidth: StyleSheet.hairlineWidth,
  absoluteFillObject: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const,
};
