/** Call at the start of a drag. Suppresses the click that a browser fires when a mouse drag ends. */
export function ignoreClickOfDrag(): void {
  const drag = new AbortController();
  const { signal } = drag;
  const end = () => setTimeout(() => drag.abort());
  window.addEventListener('click', (event) => event.stopPropagation(), { capture: true, signal });
  window.addEventListener('pointerup', end, { signal });
  window.addEventListener('pointercancel', end, { signal });
}
