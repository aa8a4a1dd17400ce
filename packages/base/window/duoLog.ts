/** Layout diagnostics of foldable phones; silent before the log is set up. */
export function duoLog(text: string): void {
  globalThis.kwlog?.(text);
}
