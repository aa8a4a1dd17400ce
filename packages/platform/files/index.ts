import { File, Paths } from 'expo-file-system';
import type { Files } from './types';

export const files: Files = {
  async download(url, name) {
    const target = new File(Paths.document, name);
    return (await File.downloadFileAsync(url, target, { idempotent: true })).uri;
  },
  async write(path, content) {
    const file = new File(path.startsWith('file:') ? path : `file://${path}`);
    file.write(content);
    return file.uri;
  },
  async writeTemporary(name, content) {
    const file = new File(Paths.cache, name);
    file.write(content);
    return file.uri;
  },
  async remove(uri) {
    new File(uri).delete();
  },
};
