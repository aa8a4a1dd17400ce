import { BUTTON_SIZES, fitText, scaledSizes, textWidth, unbrokenSize } from '@client/base/theme/fitText';
import { FontScaleLevel, fontScaleFactorOf } from '@client/base/theme/fontScale';
import { StyleSheet, View } from 'react-native';
import { EText, type ETextProps } from './EText';
import { useTextLevel } from './textScale';

interface FitTextProps extends Omit<ETextProps, 'children'> {
  children: string;
  /** The width available for one line. */
  width: number;
  /** Sizes to try, the largest first. */
  sizes?: readonly number[];
  isBold?: boolean;
  /** Gives its box the width of the largest size, where there is room, if the box gets its width from the text. */
  widensBox?: boolean;
}

/** Smaller than the sizes of most texts, but easier to read than a broken word. */
const SMALLEST = 11;

/** Text that shrinks to fit. If it still does not fit, it wraps to `numberOfLines` (default 2). */
export function FitText({
  children,
  width,
  sizes = BUTTON_SIZES,
  numberOfLines = 2,
  isBold,
  widensBox,
  style,
  ...rest
}: FitTextProps) {
  const level = useTextLevel() ?? FontScaleLevel.Standard;
  const factor = fontScaleFactorOf(level);
  const scaled = scaledSizes(sizes, factor);
  const { fontSize, fits } = fitText(children, width, scaled, isBold);
  const wrappedSize = () => unbrokenSize([children], width, [fontSize, 13, SMALLEST], 1, isBold) ?? SMALLEST;
  const text = (
    <EText
      {...rest}
      disableScale
      numberOfLines={numberOfLines}
      style={[isBold && styles.bold, style, { fontSize: fits ? fontSize : wrappedSize() }]}
    >
      {children}
    </EText>
  );
  if (!widensBox) return text;
  // One more, because the layout rounds to whole pixels.
  const boxWidth = Math.ceil(textWidth(children, scaled[0]!, isBold)) + 1;
  return (
    <>
      {text}
      {/* The text itself has no width, because it may be wider than estimated, and would break. */}
      <View style={[styles.space, { width: boxWidth }]} />
    </>
  );
}

const styles = StyleSheet.create({ bold: { fontWeight: '600' }, space: { maxWidth: '100%' } });
