import type { ScreenSize } from '../../NativeSide';
import type { TextPiece } from './textPieces';

interface Limits {
  width: number;
  lines: number;
  /** The height of a line without text. */
  emptyLine: number;
}

/** The size of a text whose lines are broken at `limits.width`. */
export function breakLines(pieces: readonly TextPiece[], limits: Limits): ScreenSize {
  let line = { width: 0, height: 0 };
  const lines = [line];
  let widest = 0;
  const startLine = (width = 0, height = 0) => {
    line = { width, height };
    lines.push(line);
  };
  for (const { kind, width, lineHeight } of pieces) {
    const isTooWide = kind === 'word' && line.width > 0 && line.width + width > limits.width;
    if (kind === 'lineBreak' || isTooWide) {
      if (lines.length >= limits.lines) {
        line.width += width;
        break;
      }
      startLine();
    }
    if (kind === 'lineBreak') continue;
    line.width += width;
    line.height = Math.max(line.height, lineHeight);
    // Spaces at the end of a broken line need no room.
    if (kind === 'space') continue;
    widest = Math.max(widest, line.width);
    // A word that is wider than the text is broken between its letters.
    while (line.width > limits.width && lines.length < limits.lines) {
      startLine(line.width - limits.width, lineHeight);
    }
  }
  return {
    width: Math.min(Math.max(widest, line.width), limits.width),
    height: lines.reduce((sum, { height }) => sum + (height || limits.emptyLine), 0),
  };
}
