/*
 * Answers the client's questions about the position, size and order of its views. The measuring
 * methods reshape what `placeOf` returns into the order of numbers that each caller expects. The
 * comparison of two views searches the tree with `find` and works on the paths it returns.
 */
import type { NativeView } from '../NativeSide';
import { find, placeOf } from './uiManager';

/** As in `Node.compareDocumentPosition`. */
const POSITION = { disconnected: 1, before: 2, after: 4, contains: 8, contained: 16 };

/**
 * Compares tags, not objects, so two objects with one tag count as the same view.
 */
const isOneOf =
  (...views: NativeView[]) =>
  ({ tag }: NativeView) =>
    views.some((view) => view.tag === tag);

type Measured = (...numbers: number[]) => void;

/** How the client measures its views. */
export const dom = {
  linkRootNode: () => null,
  measure(view: NativeView, done: Measured) {
    const { x, y, width, height, pageX, pageY } = placeOf(view);
    done(x, y, width, height, pageX, pageY);
  },
  measureInWindow(view: NativeView, done: Measured) {
    const { pageX, pageY, width, height } = placeOf(view);
    done(pageX, pageY, width, height);
  },
  measureLayout(view: NativeView, from: NativeView, _failed: () => void, done: Measured) {
    const place = placeOf(view);
    const origin = placeOf(from);
    // The origin's place is subtracted: still positions of 50 and 20 give 30.
    done(place.stillX - origin.stillX, place.stillY - origin.stillY, place.width, place.height);
  },
  getBoundingClientRect(view: NativeView) {
    const { pageX, pageY, width, height } = placeOf(view);
    return [pageX, pageY, width, height];
  },
  getInnerSize(view: NativeView) {
    const { width, height } = placeOf(view);
    return [width, height];
  },
  // Tells where `other` stands relative to `view`, as a sum of flags. If `view` is an ancestor of
  // `other` the result is 16 + 4 = 20, and in the opposite case 8 + 2 = 10.
  compareDocumentPosition(view: NativeView, other: NativeView) {
    if (view.tag === other.tag) return 0;
    const path = find(isOneOf(view));
    const otherPath = find(isOneOf(other));
    if (!path || !otherPath) return POSITION.disconnected;
    // Ancestry has to be settled first, because the search below can only tell which of the two
    // comes earlier.
    if (otherPath.some(isOneOf(view))) return POSITION.contained + POSITION.after;
    if (path.some(isOneOf(other))) return POSITION.contains + POSITION.before;
    // Both views were found above, so this search finds one too. If it meets `view` first, `other`
    // comes after it.
    const [first] = find(isOneOf(view, other))!;
    return first!.tag === view.tag ? POSITION.after : POSITION.before;
  },
  isConnected: () => true,
  setNativeProps() {},
};
