import { Directory, File, Paths } from 'expo-file-system';
import { freeNameOf } from './fileName';
import type { Files } from './types';

const fileAt = (path: string) => new File(path.startsWith('/') ? `file://${path}` : path);

const hashOf = (file: File) => file.info({ md5: true }).md5;

let downloads = 0;
let staged = 0;

export const files: Files = {
  documents: Paths.document.uri,
  async download(url, name, onProgress) {
    downloads += 1;
    const partial = await File.downloadFileAsync(url, new File(Paths.cache, `download-${downloads}`), {
      idempotent: true,
      onProgress: onProgress && (({ bytesWritten, totalBytes }) => onProgress(bytesWritten, totalBytes)),
    });
    const target = new File(Paths.document, name);
    await partial.move(target, { overwrite: true });
    return target.uri;
  },
  async saveAs(uri, name) {
    const source = fileAt(uri);
    const documentAt = (path: string) => new File(Paths.document, path);
    const isOther = (file: File) => file.exists && hashOf(file) !== hashOf(source);
    const target = documentAt(freeNameOf(name, (path) => isOther(documentAt(path))));
    if (!target.exists) await source.copy(target);
    return decodeURI(target.uri).replace('file://', '');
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
  async stage(uri) {
    const folder = new Directory(Paths.document, 'staging');
    // Files of an earlier run are no longer referenced.
    if (staged === 0 && folder.exists) folder.delete();
    staged += 1;
    folder.create({ idempotent: true });
    const source = fileAt(uri);
    const target = new File(folder, `${Date.now()}-${staged}${source.extension}`);
    await source.copy(target);
    return target.uri;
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
