import { EText } from '@client/vek-component/text/EText';
import { memo } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface HighLightTextProps {
  text?: string;
  /** Matched literally, ignoring case. */
  highlight?: string;
  highlightStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
}

/** Not rendered again when only other parts of a row change. */
export const HighLightText = memo(function HighLightText({
  text = '',
  highlight,
  highlightStyle,
  textStyle,
  numberOfLines,
}: HighLightTextProps) {
  const { colors } = useTheme();
  const literal = highlight?.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  // Splitting at a capturing group puts the matches at the odd indices.
  const pieces = literal ? text.split(new RegExp(`(${literal})`, 'i')) : [text];
  const matchStyle = [
    textStyle,
    { color: colors.navKeyInfoColor, fontWeight: 'bold' } as const,
    highlightStyle,
  ];
  return (
    <EText style={textStyle} numberOfLines={numberOfLines}>
      {pieces.map((piece, index) =>
        index % 2 ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: a piece is identified by its position
          <EText key={index} style={matchStyle}>
            {piece}
          </EText>
        ) : (
          piece
        ),
      )}
    </EText>
  );
});
