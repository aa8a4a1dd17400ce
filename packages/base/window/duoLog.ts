/** Logs layout diagnostics for foldable phones. A no-op before the logger is set up. */
export function duoLog(text: string): void {
  globalThis.kwlog?.(text);
}
