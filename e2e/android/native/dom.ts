import type { NativeView } from '../NativeSide';
import { placeOf } from './uiManager';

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
  isConnected: () => true,
  setNativeProps() {},
};
