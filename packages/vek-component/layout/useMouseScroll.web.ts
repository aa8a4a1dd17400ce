import { type RefObject, useEffect } from 'react';
import type { ScrollView } from 'react-native';

/** A press may move this far, in pixels, and still be a press. */
const JITTER = 5;

/** Lets the wheel of a mouse and dragging scroll a horizontal strip. */
export function useMouseScroll(strip: RefObject<ScrollView | null>): void {
  useEffect(() => {
    const element: unknown = strip.current?.getScrollableNode();
    if (!(element instanceof HTMLElement)) return;
    let start: { x: number; left: number } | undefined;
    let isDragged = false;
    // Dragging would select the words of the controls.
    element.style.userSelect = 'none';

    const onWheel = (event: WheelEvent) => {
      const isSideways = Math.abs(event.deltaX) > Math.abs(event.deltaY);
      if (isSideways || element.scrollWidth <= element.clientWidth) return;
      event.preventDefault();
      element.scrollLeft += event.deltaY;
    };
    const onDown = ({ pointerType, clientX, target }: PointerEvent) => {
      isDragged = false;
      const isDrag = pointerType === 'mouse' && !(target instanceof HTMLInputElement);
      start = isDrag ? { x: clientX, left: element.scrollLeft } : undefined;
    };
    const onMove = ({ clientX, buttons }: PointerEvent) => {
      if (!start || !buttons) return;
      isDragged ||= Math.abs(clientX - start.x) > JITTER;
      if (isDragged) element.scrollLeft = start.left + start.x - clientX;
    };
    // The end of a drag is no press of the control under the pointer.
    const onClick = (event: MouseEvent) => {
      if (!isDragged) return;
      event.preventDefault();
      event.stopPropagation();
    };

    const listening = new AbortController();
    const { signal } = listening;
    element.addEventListener('wheel', onWheel, { passive: false, signal });
    element.addEventListener('pointerdown', onDown, { signal });
    element.addEventListener('click', onClick, { capture: true, signal });
    window.addEventListener('pointermove', onMove, { signal });
    return () => listening.abort();
  }, [strip]);
}
