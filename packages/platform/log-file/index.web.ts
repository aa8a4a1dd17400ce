/*
 * Keeps the log parts in a browser table and flushes when the page is hidden.
 */
import { IndexedTable } from '../browser/IndexedTable';
import { DailyLog, type LogParts } from './DailyLog';
import type { LogFile } from './types';

const table = new IndexedTable<string>('log-file');

const parts: LogParts = {
  names: () => table.keys(),
  read: async (name) => (await table.get(name)) ?? '',
  // Rewrites the whole part, which relies on `DailyLog` storing in turn: of two overlapping
  // appends, one would be lost.
  append: async (name, text) => table.set(name, ((await table.get(name)) ?? '') + text),
  remove: (name) => table.remove(name),
};

export const logFile: LogFile = new DailyLog(parts);

document.addEventListener('visibilitychange', () => {
  if (document.visibilityState === 'hidden') logFile.flush();
});
