import { File, Paths } from 'expo-file-system';
import type { Files } from './types';

export const files: Files = {
  async download(url, name) {
    const target = new File(Paths.document, name);
    return (await File.downloadFileAsync(url, target, { idempotent: true })).uri;
  },
};
