/*
 * Captures a view at its laid-out size; in React Native Web its ref is a DOM element.
 */
import { captureElement } from './captureElement';
import type { CaptureView } from './types';

export const captureView: CaptureView = (view, options = {}) => {
  const element = view as unknown as HTMLElement;
  return captureElement(element, { width: element.offsetWidth, height: element.offsetHeight }, options);
};
