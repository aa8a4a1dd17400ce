import { BUTTON_SIZES, fitText } from '@client/base/theme/fitText';
import { FontScaleLevel, numberWithFontScale } from '@client/base/theme/fontScale';
import { EText, type ETextProps } from './EText';
import { useTextLevel } from './textScale';

interface FitTextProps extends Omit<ETextProps, 'children'> {
  children: string;
  /** Room for the text on one line. */
  width: number;
  /** Sizes to try, the largest first. */
  sizes?: readonly number[];
}

/** A text that grows smaller until it fits; what still doesn't fit takes `numberOfLines`, two by default. */
export function FitText({
  children,
  width,
  sizes = BUTTON_SIZES,
  numberOfLines = 2,
  style,
  ...rest
}: FitTextProps) {
  const level = useTextLevel() ?? FontScaleLevel.Standard;
  // A word that is too long at the user's font size falls back to the plain sizes before it breaks.
  const scaled = sizes.map((size) => numberWithFontScale(level, size));
  const { fontSize, fits } = fitText(
    children,
    width,
    [...scaled, ...sizes].sort((a, b) => b - a),
  );
  return (
    <EText {...rest} disableScale numberOfLines={fits ? 1 : numberOfLines} style={[style, { fontSize }]}>
      {children}
    </EText>
  );
}
