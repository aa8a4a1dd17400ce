import { type ColorValue, View } from 'react-native';
import { useDuoTopGap } from './duoInsets';

/** Keeps the content of a header clear of the top edge of a foldable phone. */
export function DuoTopGap({ color }: { color?: ColorValue }) {
  const height = useDuoTopGap();
  return height > 0 ? <View testID="duo-top-gap" style={{ height, backgroundColor: color }} /> : null;
}
