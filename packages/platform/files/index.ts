/*
 * Stores files through Expo's file system: downloads and staged files in the app's documents,
 * temporary ones in its cache, and exports in a folder that the user picks. Most methods accept a
 * plain path as well as a URI, because `fileAt` adds the scheme to a path.
 */
import { Directory, File, Paths } from 'expo-file-system';
import type { Files } from './types';

const fileAt = (path: string) => new File(path.startsWith('/') ? `file://${path}` : path);

/** The folder that the user picks, or undefined. */
const pickFolder = () =>
  Directory.pickDirectoryAsync().catch((error) => {
    if (error.code === 'ERR_PICKER_CANCELLED') return undefined;
    throw error;
  });

/**
 * These counters keep the names within one run apart. They start again with the app, so a download
 * may meet an old partial file, which `idempotent` lets it overwrite.
 */
let downloads = 0;
let staged = 0;
const DAY_MS = 24 * 60 * 60 * 1000;

export const files: Files = {
  documents: Paths.document.uri,
  async download(url, name, onProgress) {
    downloads += 1;
    // The transfer goes to the cache first, so one that breaks off leaves an existing document of
    // the same name intact.
    const partial = await File.downloadFileAsync(url, new File(Paths.cache, `download-${downloads}`), {
      idempotent: true,
      onProgress: onProgress && (({ bytesWritten, totalBytes }) => onProgress(bytesWritten, totalBytes)),
    });
    const target = new File(Paths.document, name);
    await partial.move(target, { overwrite: true });
    return target.uri;
  },
  async saveAs(uri, name, type = 'application/octet-stream') {
    const folder = await pickFolder();
    if (!folder) return undefined;
    const target = folder.createFile(name, type);
    target.write(await fileAt(uri).bytes());
    // The address of a file in the device's storage ends with its path: "…/primary%3ADocuments%2FSales.pdf".
    const path = decodeURIComponent(target.uri).split(':').at(-1) ?? '';
    // "Shop/Sales.pdf" ends with ".pdf" and is returned. An address that ends in "msf%3A1042"
    // leaves only "1042", so the name is returned. An empty extension would match every path,
    // hence the fallback to `name`.
    return path.endsWith(target.extension || name) ? path : name;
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
    folder.create({ idempotent: true });
    // Those of an earlier run are referenced only by drafts, which are restored soon or never.
    const outdated = ({ name }: File | Directory) => Number.parseInt(name, 10) < Date.now() - DAY_MS;
    // Cleans up only before the first staging of a run. A name that does not start with a number
    // parses to NaN, compares as false and is kept.
    if (staged === 0) for (const file of folder.list().filter(outdated)) file.delete();
    staged += 1;
    const source = fileAt(uri);
    // The time at the start is what `outdated` parses; the counter separates files staged in the
    // same millisecond.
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
