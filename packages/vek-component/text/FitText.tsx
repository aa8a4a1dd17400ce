import { fitText } from '@client/base/theme/fitText';
import { fontScaleFactorOf } from '@client/base/theme/fontScale';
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
export function FitText({ children, width, sizes, numberOfLines = 2, style, ...rest }: FitTextProps) {
  const level = useTextLevel();
  const factor = level === null ? 1 : fontScaleFactorOf(level);
  const { fontSize, fits } = fitText(children, width / factor, sizes);
  return (
    <EText {...rest} numberOfLines={fits ? 1 : numberOfLines} style={[style, { fontSize }]}>
      {children}
    </EText>
  );
}
