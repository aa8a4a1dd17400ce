import { EText, type ETextProps } from '@client/vek-component/text/EText';
import { Fragment } from 'react';
import type { ColorValue } from 'react-native';

export interface HighlightProps {
  color?: ColorValue;
  /** The search text. */
  hightLightText?: string;
  hightLightColor?: ColorValue;
}

interface HighlightedTextProps extends Omit<ETextProps, 'children'>, HighlightProps {
  text: string;
}

/** Text with the search matches highlighted. */
export function HighlightedText(props: HighlightedTextProps) {
  const { text, color, hightLightText, hightLightColor = '#FF5500', style, ...rest } = props;
  if (!hightLightText) {
    return (
      <EText {...rest} style={[color !== undefined && { color }, style]}>
        {text}
      </EText>
    );
  }
  return (
    <EText {...rest} style={[style, color !== undefined && { color }]}>
      {text.split(hightLightText).map((part, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: parts are identified only by position
        <Fragment key={index}>
          {index > 0 && <EText style={[style, { color: hightLightColor }]}>{hightLightText}</EText>}
          {part}
        </Fragment>
      ))}
    </EText>
  );
}
