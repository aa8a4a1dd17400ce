import { EText } from '@client/vek-component/text/EText';
import { Fragment } from 'react';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';

interface LighTextProps {
  keyWord?: string;
  children?: string;
  textStyle?: StyleProp<TextStyle>;
  lighStyle?: StyleProp<TextStyle>;
  /** Maximum number of lines. */
  textLines?: number;
}

const HIGHLIGHT = { color: '#ff5500' };

/** Text with every occurrence of the keyword highlighted. */
export function LighText({ keyWord, children: text, textStyle, lighStyle, textLines }: LighTextProps) {
  if (!text) return null;
  if (keyWord === '') return <EText>{text}</EText>;

  const pieces = keyWord ? text.split(keyWord) : [text];
  if (pieces.length === 1) {
    return (
      <EText style={textStyle} numberOfLines={textLines}>
        {text}
      </EText>
    );
  }
  if (pieces.every((piece) => !piece)) return <EText style={[HIGHLIGHT, lighStyle]}>{text}</EText>;

  const { fontSize } = StyleSheet.flatten(textStyle) ?? {};
  return (
    <EText style={textStyle} numberOfLines={textLines}>
      {pieces.map((piece, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: pieces are identified only by position
        <Fragment key={index}>
          {index > 0 && <EText style={[{ fontSize }, HIGHLIGHT, lighStyle]}>{keyWord}</EText>}
          {piece !== '' && <EText style={{ fontSize }}>{piece}</EText>}
        </Fragment>
      ))}
    </EText>
  );
}
