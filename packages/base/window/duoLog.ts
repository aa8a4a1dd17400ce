/** Layout diagnostics of foldable phones; silent where the client has no log. */
export function duoLog(text: string): void {
  (globalThis as { kwlog?: (text: string) => void }).kwlog?.(text);
}
