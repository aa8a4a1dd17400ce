type Listener = (code: string) => void;

const listeners = new Set<Listener>();

/**
 * Codes that a scanner has typed into a control that handles keys by itself, such as the number keys. The control
 * takes the code's keys back and reports the code here; `HandheldScanner` passes it on.
 */
export const codesTypedOnKeys = {
  report(code: string): void {
    for (const listener of [...listeners]) listener(code);
  },
  subscribe(listener: Listener): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
