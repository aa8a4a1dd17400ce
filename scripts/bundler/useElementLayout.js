import { useLayoutEffect } from 'react';

/*
 * Replaces the layout events of React Native for Web, which measures each element in a task of its own, so that every
 * one causes another render and another layout of the page. It also reports a size of zero for all elements of a page
 * that another one covers. React Native reports neither those nor a layout that has not changed.
 */

const handlers = new WeakMap();
const reported = new WeakMap();

function layoutOf(element) {
  const { offsetParent, parentElement: parent, offsetWidth: width, offsetHeight: height } = element;
  let { offsetLeft: x, offsetTop: y } = element;
  if (offsetParent === parent && parent) {
    x += parent.clientLeft - parent.scrollLeft;
    y += parent.clientTop - parent.scrollTop;
  } else if (parent) {
    const [own, outer] = [element.getBoundingClientRect(), parent.getBoundingClientRect()];
    x = own.left - outer.left;
    y = own.top - outer.top;
  }
  return { x, y, width, height };
}

const isEqual = (a, b) => a?.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

function report(layouts) {
  for (const [target, layout] of layouts) {
    if (target.isConnected)
      handlers.get(target)?.({ nativeEvent: { layout, target }, timeStamp: Date.now() });
  }
}

const observer =
  globalThis.ResizeObserver &&
  new ResizeObserver((entries) => {
    const layouts = [];
    for (const { target } of entries) {
      if (!target.getClientRects().length) continue;
      const layout = layoutOf(target);
      if (isEqual(reported.get(target), layout)) continue;
      reported.set(target, layout);
      layouts.push([target, layout]);
    }
    // The observer must not change the sizes that it observes.
    if (layouts.length) setTimeout(report, 0, layouts);
  });

export default function useElementLayout(ref, onLayout) {
  useLayoutEffect(() => {
    if (onLayout && ref.current) handlers.set(ref.current, onLayout);
  }, [ref, onLayout]);

  const isObserved = Boolean(onLayout);
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element || !isObserved) return undefined;
    reported.delete(element);
    observer?.observe(element);
    return () => observer?.unobserve(element);
  }, [ref, isObserved]);
}
