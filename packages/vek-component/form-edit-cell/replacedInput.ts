/** With a mouse, an input loses its focus up to this long before the press of a button is reported to begin. */
const PRESS_DELAY_MS = 100;

let replaced: { at: number; show(): void } | undefined;

/** Called by an input that has lost its focus and replaced a wrong text. `show` moves the focus back. */
export function noteReplacedInput(show: () => void): void {
  replaced = { at: Date.now(), show };
}

/**
 * Shows the input whose wrong text was replaced because a press took its focus. Returns false if there is none, so
 * that the press may act: the user has seen what it would save.
 */
export function showReplacedInput(pressedAt: number): boolean {
  const last = replaced;
  replaced = undefined;
  if (!last || last.at < pressedAt - PRESS_DELAY_MS) return false;
  last.show();
  return true;
}
