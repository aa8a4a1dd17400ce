import { BUTTON_SIZES, fitText, scaledSizes, unbrokenSize } from '@client/base/theme/fitText';
import { FontScaleLevel, fontScaleFactorOf } from '@client/base/theme/fontScale';
import { StyleSheet } from 'react-native';
import { EText, type ETextProps } from './EText';
import { useTextLevel } from './textScale';

interface FitTextProps extends Omit<ETextProps, 'children'> {
  children: string;
  /** The width available for one line. */
  width: number;
  /** Sizes to try, the largest first. */
  sizes?: readonly number[];
  isBold?: boolean;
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
  style,
  ...rest
}: FitTextProps) {
  const level = useTextLevel() ?? FontScaleLevel.Standard;
  const factor = fontScaleFactorOf(level);
  const { fontSize, fits } = fitText(children, width, scaledSizes(sizes, factor), isBold);
  const wrappedSize = () => unbrokenSize([children], width, [fontSize, 13, SMALLEST], 1, isBold) ?? SMALLEST;
  return (
    <EText
      {...rest}
      disableScale
      numberOfLines={numberOfLines}
      style={[isBold && styles.bold, style, { fontSize: fits ? fontSize : wrappedSize() }]}
    >
      {children}
    </EText>
  );
}

const styles = StyleSheet.create({ bold: { fontWeight: '600' } });
