import { type MeasureFunction, MeasureMode } from 'yoga-layout/load';
import type { NativeView } from '../../NativeSide';
import { isField } from '../viewKinds';
import { breakLines } from './breakLines';
import { fontScale, lineHeightOf, textPieces, textStyleOf } from './textPieces';

/** Keeps a text on one line that has got a width rounded down by a fraction of a pixel. */
const TOLERANCE = 0.6;
const FIELD_WIDTH = 100;
const FIELD_LINE_HEIGHT = 1.4;
const SWITCH = { width: 52, height: 32 };

/** Measures the views whose size depends on what they show. */
export function measurerOf(view: NativeView, textScale: number): MeasureFunction | undefined {
  const scale = fontScale(view, textScale);
  const style = textStyleOf(view);
  if (isField(view)) {
    return (width, mode) => ({
      width: mode === MeasureMode.Undefined ? FIELD_WIDTH : width,
      height: style.fontSize * FIELD_LINE_HEIGHT * scale,
    });
  }
  if (view.type === 'AndroidSwitch') return () => SWITCH;
  if (view.type !== 'RCTText') return undefined;
  const pieces = textPieces(view, scale);
  return (width, mode) => {
    const size = breakLines(pieces, {
      width: mode === MeasureMode.Undefined ? Number.POSITIVE_INFINITY : width + TOLERANCE,
      lines: Number(view.props.numberOfLines) || Number.POSITIVE_INFINITY,
      emptyLine: lineHeightOf(style) * scale,
    });
    return { width: mode === MeasureMode.Exactly ? width : Math.ceil(size.width), height: size.height };
  };
}
