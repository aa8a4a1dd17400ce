/** Like `AbortSignal.timeout`, which Safari 15 and Chrome 102 lack. */
export function timeoutSignal(milliseconds: number): AbortSignal {
  const controller = new AbortController();
  setTimeout(() => controller.abort(), milliseconds);
  return controller.signal;
}
