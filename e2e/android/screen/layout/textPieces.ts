import type { NativeView } from '../../NativeSide';
import { weightOf, widthOfText } from './letterWidths';

/** A part of a text within which no line breaks. */
export interface TextPiece {
  kind: 'word' | 'space' | 'lineBreak';
  width: number;
  lineHeight: number;
}

interface TextStyle {
  fontSize: number;
  fontWeight: number;
  lineHeight?: number;
}

const DEFAULT_STYLE: TextStyle = { fontSize: 14, fontWeight: 400 };
/** The height of a line without a height of its own, in font sizes. */
export const LINE_HEIGHT = 1.25;
/** A line can break after a space or a hyphen, and around each Chinese character. */
const PIECES = /\n|[\u2e80-\uffef]|[^\s\u2e80-\uffef-]*-|[^\s\u2e80-\uffef-]+|[^\S\n]+/g;

/** How much larger the view's text is than in the client's styles. */
export function fontScale({ props }: NativeView, textScale: number): number {
  const most = Number(props.maxFontSizeMultiplier);
  if (props.allowFontScaling === false) return 1;
  return most >= 1 ? Math.min(textScale, most) : textScale;
}

export const lineHeightOf = ({ lineHeight, fontSize }: TextStyle) => lineHeight || fontSize * LINE_HEIGHT;

export function textStyleOf({ props }: NativeView, outer = DEFAULT_STYLE): TextStyle {
  return {
    fontSize: Number(props.fontSize ?? outer.fontSize),
    fontWeight: props.fontWeight === undefined ? outer.fontWeight : weightOf(props.fontWeight),
    lineHeight: props.lineHeight === undefined ? outer.lineHeight : Number(props.lineHeight),
  };
}

function kindOf(piece: string): TextPiece['kind'] {
  if (piece === '\n') return 'lineBreak';
  return piece.trim() ? 'word' : 'space';
}

/** The pieces of a text and of the texts in it. */
export function textPieces(view: NativeView, scale: number, outer?: TextStyle): TextPiece[] {
  const style = textStyleOf(view, outer);
  const own = (String(view.props.text ?? '').match(PIECES) ?? []).map((piece) => ({
    kind: kindOf(piece),
    width: piece === '\n' ? 0 : widthOfText(piece, style.fontSize * scale, style.fontWeight),
    lineHeight: lineHeightOf(style) * scale,
  }));
  return [...own, ...view.children.flatMap((child) => textPieces(child, scale, style))];
}
