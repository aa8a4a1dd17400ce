/** The code after the highest of `records` that is `prefix` and a number, with at least three digits. */
export function nextCode(prefix: string, records: readonly { code: string }[]): string {
  const numbers = records.map(
    ({ code }) => (code.startsWith(prefix) && Number(code.slice(prefix.length))) || 0,
  );
  return prefix + String(Math.max(0, ...numbers) + 1).padStart(3, '0');
}
