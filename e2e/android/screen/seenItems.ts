import type { NativeView } from '../NativeSide';
import { type Box, holds, overlap } from './Box';
import type { PaintedView } from './paintedViews';
import { isField, textIn } from './viewKinds';

/** Something that can be read or recognised on the screen. */
export interface SeenItem {
  kind: 'text' | 'field' | 'emptyField' | 'icon' | 'webPage';
  /** Of an empty field its placeholder, of an icon its accessibility label, of a web page its address. */
  text: string;
  /** Its middle. */
  x: number;
  y: number;
  box: Box;
  view: NativeView;
}

/** What the view shows, apart from what is in it. */
function contentOf(
  view: NativeView,
  textOf: (field: NativeView) => string,
): Pick<SeenItem, 'kind' | 'text'> | undefined {
  const { placeholder, accessibilityLabel } = view.props;
  if (isField(view)) {
    const text = textOf(view);
    return text ? { kind: 'field', text } : { kind: 'emptyField', text: String(placeholder ?? '') };
  }
  if (view.type === 'RNCWebView') {
    const { uri = '' } = view.props.newSource as { uri?: string };
    return { kind: 'webPage', text: uri };
  }
  const text = textIn(view);
  if (view.type === 'RCTText') return text.trim() ? { kind: 'text', text } : undefined;
  if (accessibilityLabel && !text.trim()) return { kind: 'icon', text: String(accessibilityLabel) };
}

/** Whether nothing below the view can be seen through it. */
const isOpaque = ({ props: { backgroundColor, opacity = 1 } }: NativeView) =>
  typeof backgroundColor === 'number' && backgroundColor >>> 24 > 250 && Number(opacity) > 0.95;

/** The point by which an item counts as seen. */
export const middleOf = ({ left, top, right, bottom }: Box) => ({
  x: Math.round((left + right) / 2),
  y: Math.round((top + bottom) / 2),
});

/** What no later view covers, in the order of the painted views. */
export function seenItems(
  painted: Iterable<PaintedView>,
  textOf: (field: NativeView) => string,
  pointOf = middleOf,
): SeenItem[] {
  let items: SeenItem[] = [];
  for (const { view, box, clip, around } of painted) {
    if (isOpaque(view)) {
      const cover = overlap(box, clip);
      items = items.filter((item) => !holds(cover, item.x, item.y) || around.includes(item.view));
    }
    const content = contentOf(view, textOf);
    const point = pointOf(box);
    if (content && holds(clip, point.x, point.y)) items.push({ ...content, ...point, box, view });
  }
  return items;
}
