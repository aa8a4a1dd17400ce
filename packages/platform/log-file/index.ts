/*
 * Keeps the log parts as files in a folder of the app's documents, and flushes the collected lines
 * whenever the app stops being active.
 */
import { Directory, File, Paths } from 'expo-file-system';
import { AppState } from 'react-native';
import { DailyLog, type LogParts } from './DailyLog';
import type { LogFile } from './types';

const folder = new Directory(Paths.document, 'logs');

const parts: LogParts = {
  // The folder is created by the first append, so until then there are no names.
  names: async () => (folder.exists ? folder.list().map((entry) => entry.name) : []),
  read: (name) => new File(folder, name).text(),
  async append(name, text) {
    folder.create({ intermediates: true, idempotent: true });
    new File(folder, name).write(text, { append: true });
  },
  remove: async (name) => new File(folder, name).delete(),
};

export const logFile: LogFile = new DailyLog(parts);

// The system may kill a backgrounded app without notice.
AppState.addEventListener('change', (state) => {
  if (state !== 'active') logFile.flush();
});
