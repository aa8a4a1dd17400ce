import { memo, useMemo } from 'react';
import { Text, type TextProps } from 'react-native';
import { styleForScaling, useTextLevel } from './textScale';

export interface ETextProps extends TextProps {
  disableScale?: boolean;
}

/** Text that follows the user's font size. Nearly every label uses it, so keep it cheap. */
export const EText = memo(function EText({ disableScale, style, ...rest }: ETextProps) {
  const level = useTextLevel();
  const scaled = useMemo(
    () => (level === null || disableScale ? style : styleForScaling(level, style)),
    [level, disableScale, style],
  );
  return <Text {...rest} style={scaled} />;
});
