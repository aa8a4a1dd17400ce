/** Call it when a drag begins: a browser ends a drag of the mouse with a click on what was dragged. */
export function ignoreClickOfDrag(): void {
  const drag = new AbortController();
  const { signal } = drag;
  const end = () => setTimeout(() => drag.abort());
  window.addEventListener('click', (event) => event.stopPropagation(), { capture: true, signal });
  window.addEventListener('pointerup', end, { signal });
  window.addEventListener('pointercancel', end, { signal });
}
