import { File, Paths } from 'expo-file-system';
import type { Files } from './types';

const fileAt = (path: string) => new File(path.startsWith('/') ? `file://${path}` : path);

export const files: Files = {
  documents: Paths.document.uri,
  async download(url, name) {
    const target = new File(Paths.document, name);
    return (await File.downloadFileAsync(url, target, { idempotent: true })).uri;
  },
  async write(path, content) {
    const file = fileAt(path);
    file.write(content);
    return file.uri;
  },
  async writeTemporary(name, content) {
    const file = new File(Paths.cache, name);
    file.write(content);
    return file.uri;
  },
  async size(uri) {
    const { exists, size } = fileAt(uri);
    if (!exists) throw new Error(`${uri} does not exist`);
    return size;
  },
  read: (uri) => fileAt(uri).bytes(),
  async remove(uri) {
    new File(uri).delete();
  },
};
