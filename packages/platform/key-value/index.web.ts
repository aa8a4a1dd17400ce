import { IndexedTable } from '../browser/IndexedTable';
import { refusedWrites } from '../refused-writes';
import type { KeyValueStore } from './types';

// Not `localStorage`, which is limited to 5 MB and blocks the page while it writes.
const table = new IndexedTable<string>('key-value');

/** Values that the browser has not stored yet. Those that it refused are lost when the page is closed. */
const unstored = new Map<string, string>();

const LONGEST_SILENCE_S = 8;
let state: 'new' | 'responding' | 'silent' = 'new';
let silence: Promise<void> | undefined;

/** Resolves if the storage does not respond. Counts in steps, because a busy page handles its timers first. */
async function waitForSilence(): Promise<void> {
  for (let seconds = 0; seconds < LONGEST_SILENCE_S; seconds += 1) {
    await new Promise((resolve) => setTimeout(resolve, 1000));
  }
  if (state !== 'new') return;
  state = 'silent';
  refusedWrites.report('unavailable');
}

/** Uses the storage, or `otherwise` if it has not responded since the page was opened. */
async function use<Result>(request: () => Promise<Result>, otherwise: Result): Promise<Result> {
  if (state === 'responding') return request();
  if (state === 'silent') return otherwise;
  silence ??= waitForSilence();
  const response = request().finally(() => {
    if (state === 'new') state = 'responding';
  });
  return Promise.race([response, silence.then(() => (state === 'silent' ? otherwise : response))]);
}

const isFull = (error: unknown) => (error as Error | undefined)?.name === 'QuotaExceededError';

async function store(key: string, value: string): Promise<void> {
  const write = () => table.set(key, value);
  try {
    // Safari aborts the writes of a page that it freezes. They succeed once the user is back.
    await write().catch((error) => {
      if (isFull(error)) throw error;
      return unstored.get(key) === value ? write() : undefined;
    });
    if (unstored.get(key) === value) unstored.delete(key);
  } catch (error) {
    refusedWrites.report(isFull(error) ? 'full' : 'unavailable');
  }
}

export const keyValueStore: KeyValueStore = {
  get: async (key) => unstored.get(key) ?? (await use(() => table.get(key), undefined)) ?? null,
  set(key, value) {
    unstored.set(key, value);
    return use(() => store(key, value), undefined);
  },
  remove(key) {
    unstored.delete(key);
    return use(() => table.remove(key), undefined);
  },
  keys: async () => [...new Set([...(await use(() => table.keys(), [])), ...unstored.keys()])],
  clear() {
    unstored.clear();
    return use(() => table.clear(), undefined);
  },
};
