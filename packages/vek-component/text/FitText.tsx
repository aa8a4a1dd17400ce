import { BUTTON_SIZES, fitText, scaledSizes, textWidth, unbrokenSize } from '@client/base/theme/fitText';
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
  /** Takes the width of its largest size, where there is room, for a box that gets its width from the text. */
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
  // One more, because the layout rounds to whole pixels.
  const ownWidth = widensBox && { width: Math.ceil(textWidth(children, scaled[0]!, isBold)) + 1 };
  const wrappedSize = () => unbrokenSize([children], width, [fontSize, 13, SMALLEST], 1, isBold) ?? SMALLEST;
  return (
    <EText
      {...rest}
      disableScale
      numberOfLines={numberOfLines}
      style={[
        isBold && styles.bold,
        style,
        ownWidth,
        ownWidth && styles.inBox,
        { fontSize: fits ? fontSize : wrappedSize() },
      ]}
    >
      {children}
    </EText>
  );
}

const styles = StyleSheet.create({ bold: { fontWeight: '600' }, inBox: { maxWidth: '100%' } });
