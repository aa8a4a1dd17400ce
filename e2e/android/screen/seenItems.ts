import type { NativeView, Place, ScreenSize } from '../NativeSide';
import { type Box, holds, overlap } from './Box';
import { paintedViews } from './paintedViews';
import { isField, textIn } from './viewKinds';

/** Something that can be read or recognised on the screen. */
export interface SeenItem {
  kind: 'text' | 'field' | 'emptyField' | 'icon';
  /** Of an empty field its placeholder, of an icon its accessibility label. */
  text: string;
  /** Its middle. */
  x: number;
  y: number;
  view: NativeView;
}

/** What the view shows, apart from what is in it. */
export function contentOf(view: NativeView): Pick<SeenItem, 'kind' | 'text'> | undefined {
  const { text, value, placeholder, accessibilityLabel } = view.props;
  if (view.type === 'RCTText') return { kind: 'text', text: textIn(view) };
  if (isField(view)) {
    const typed = String(text || value || '');
    return typed ? { kind: 'field', text: typed } : { kind: 'emptyField', text: String(placeholder ?? '') };
  }
  if (accessibilityLabel && !textIn(view).trim()) return { kind: 'icon', text: String(accessibilityLabel) };
}

/** Whether nothing below the view can be seen through it. */
export const isOpaque = ({ props: { backgroundColor, opacity = 1 } }: NativeView) =>
  typeof backgroundColor === 'number' && backgroundColor >>> 24 > 250 && Number(opacity) > 0.95;

/** What can be seen, from top to bottom and from left to right. */
export function seenItems(
  views: readonly NativeView[],
  places: ReadonlyMap<number, Place>,
  size: ScreenSize,
): SeenItem[] {
  let items: SeenItem[] = [];
  const cover = (box: Box, around: readonly NativeView[]) => {
    items = items.filter(({ x, y, view }) => !holds(box, x, y) || around.includes(view));
  };
  for (const { view, box, clip, around } of paintedViews(views, places, size)) {
    if (isOpaque(view)) cover(overlap(box, clip), around);
    const content = contentOf(view);
    const x = Math.round((box.left + box.right) / 2);
    const y = Math.round((box.top + box.bottom) / 2);
    if (!content || (content.kind !== 'emptyField' && !content.text.trim()) || !holds(clip, x, y)) continue;
    items.push({ ...content, x, y, view });
  }
  return items.sort((one, other) => one.y - other.y || one.x - other.x);
}
