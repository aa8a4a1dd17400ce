import { BUTTON_SIZES, fitText, scaledSizes } from '@client/base/theme/fitText';
import { FontScaleLevel, fontScaleFactorOf } from '@client/base/theme/fontScale';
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
  const { fontSize, fits } = fitText(children, width, scaledSizes(sizes, fontScaleFactorOf(level)));
  return (
    <EText {...rest} disableScale numberOfLines={fits ? 1 : numberOfLines} style={[style, { fontSize }]}>
      {children}
    </EText>
  );
}
