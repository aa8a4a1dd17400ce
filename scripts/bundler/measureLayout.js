import {
  measureFirstChildLayout as measureChild,
  measureParentSize as measureParent,
} from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';

/*
 * Replaces how a recycled list measures itself in a browser, where the elements of a covered page have no size. A list
 * that renders there keeps its last measurements. Otherwise it would give its rows no width, also after the page has
 * come back, since no layout event is reported for a size that has not changed.
 */

const measured = new WeakMap();

function measure(element, getLayout) {
  if (element.getClientRects().length || !measured.has(element)) measured.set(element, getLayout());
  return measured.get(element);
}

/** A sliding page has rounding errors, such as a width of 390.00003, for which the list would lay out all rows again. */
const withoutNoise = (layout) =>
  Object.fromEntries(Object.entries(layout).map(([name, value]) => [name, Math.round(value * 100) / 100]));

export * from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';
export const measureParentSize = (view) => measure(view, () => measureParent(view));
export const measureFirstChildLayout = (child, parent) =>
  measure(child, () => withoutNoise(measureChild(child, parent)));
