import { BUTTON_SIZES, fitText, scaledSizes } from '@client/base/theme/fitText';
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
  const { fontSize } = fitText(children, width, scaledSizes(sizes, fontScaleFactorOf(level)), isBold);
  return (
    <EText
      {...rest}
      disableScale
      numberOfLines={numberOfLines}
      style={[isBold && styles.bold, style, { fontSize }]}
    >
      {children}
    </EText>
  );
}

const styles = StyleSheet.create({ bold: { fontWeight: '600' } });
