import { concatBytes, toBase64 } from '../../bytes';
import type { SimulatedPrinter } from './SimulatedPrinter';

const FLUSH_MS = 100;

/** Forwards what a sample printer prints to the local service, which shows it at `/paper`. */
export function postPaper(printer: SimulatedPrinter, origin: string): void {
  const pageId = Math.random().toString(36).slice(2);
  let pending: { link: string; chunks: Uint8Array[] } | undefined;
  let lastPost: Promise<unknown> = Promise.resolve();

  printer.onPrinted.add((bytes) => {
    const link = `${pageId}-${printer.connectCount}`;
    if (pending?.link === link) {
      pending.chunks.push(bytes);
      return;
    }
    const batch = { link, chunks: [bytes] };
    pending = batch;
    setTimeout(() => {
      if (pending === batch) pending = undefined;
      const body = new URLSearchParams({
        printer: printer.name,
        link,
        data: toBase64(concatBytes(batch.chunks)),
      });
      // Chained, so that the batches arrive in order.
      lastPost = lastPost.then(() => fetch(`${origin}/paper`, { method: 'POST', body })).catch(console.warn);
    }, FLUSH_MS);
  });
}
