/*
 * Imitates a file system on top of the shared `files` map, whose keys are whole addresses. Folders
 * have no entry there: they exist because a file's address starts with theirs, or because `create`
 * noted them in `folders`. File and directory objects hold only an address and look up the rest at
 * each call, so several objects can stand for one file. Downloads fetch through the host's network
 * and end in the same map.
 */
import { adopt, host } from '../host';
import { append, files, readBytes, readText } from '../storage';
import { SharedObject } from './sharedObjects';

/**
 * A fixed time: writing to a file does not change it.
 */
const CHANGE_TIME = 1;

/**
 * Gives "a/b" and "a/b/" the same form "a/b/". Entries in `folders` always have this form.
 */
const asFolder = (uri: string) => uri.replace(/\/?$/, '/');
const nameOf = (uri: string) => uri.replace(/\/$/, '').split('/').pop()!;

const folders = new Set<string>();

class FileSystemDirectory extends SharedObject {
  constructor(readonly uri: string) {
    super();
  }

  validatePath(): void {}

  /**
   * Everything below the folder at any depth. The closing slash of the prefix keeps
   * "photos2/1.jpg" out of "photos".
   */
  private get contents(): string[] {
    const folder = asFolder(this.uri);
    return [...files.keys(), ...folders].filter((uri) => uri.startsWith(folder) && uri !== folder);
  }

  get exists(): boolean {
    return folders.has(asFolder(this.uri)) || this.contents.length > 0;
  }

  create(): void {
    folders.add(asFolder(this.uri));
  }

  delete(): void {
    // `contents` is a new array, so deleting during the loop is harmless. An address that is not
    // in `files` must be a folder.
    for (const uri of this.contents) if (!files.delete(uri)) folders.delete(uri);
    folders.delete(asFolder(this.uri));
  }

  listAsRecords(): { isDirectory: boolean; uri: string }[] {
    const folder = asFolder(this.uri);
    // Reduces deeper addresses to their first part, and the set merges duplicates: "b/1.txt",
    // "b/2.txt" and "c.txt" give "b" and "c.txt".
    const names = new Set(this.contents.map((uri) => uri.slice(folder.length).split('/')[0]!));
    return [...names].map((name) => {
      const uri = folder + name;
      // A name without a file of its own can only come from something deeper or from a created
      // folder.
      return { isDirectory: !files.has(uri), uri };
    });
  }
}

type Destination = FileSystemFile | FileSystemDirectory;

class FileSystemFile extends SharedObject {
  constructor(public uri: string) {
    super();
  }

  validatePath(): void {}

  get exists(): boolean {
    return files.has(this.uri);
  }

  get size(): number {
    return this.exists ? readBytes(this.uri).length : 0;
  }

  get type(): string {
    return '';
  }

  get md5(): string | null {
    return this.exists ? host.bytes.md5(readBytes(this.uri)) : null;
  }

  get modificationTime(): number | null {
    return this.exists ? CHANGE_TIME : null;
  }

  info({ md5 = false } = {}): object {
    const { exists, size, uri } = this;
    // When `md5` is false the spread adds nothing, and no hash is computed.
    return { exists, size, uri, ...(md5 && { md5: this.md5 }) };
  }

  /**
   * Empties a file that already exists.
   */
  create(): void {
    files.set(this.uri, '');
  }

  write(content: string | Uint8Array, options: { append?: boolean; encoding?: string } = {}): void {
    // Only strings can be base64; bytes are stored as given, whatever the encoding option says.
    const isEncoded = typeof content === 'string' && options.encoding === 'base64';
    const plain = isEncoded ? host.bytes.fromBase64(content) : content;
    if (options.append) append(this.uri, plain);
    else files.set(this.uri, plain);
  }

  delete(): void {
    // `Map.delete` returns false if there was no entry, which makes deleting a missing file an
    // error.
    if (!files.delete(this.uri)) throw new Error(`There is no file ${this.uri}.`);
  }

  textSync(): string {
    return readText(this.uri);
  }

  async text(): Promise<string> {
    return this.textSync();
  }

  bytesSync(): Uint8Array {
    return readBytes(this.uri);
  }

  async bytes(): Promise<Uint8Array> {
    return this.bytesSync();
  }

  base64Sync(): string {
    return host.bytes.toBase64(readBytes(this.uri));
  }

  async base64(): Promise<string> {
    return this.base64Sync();
  }

  copySync(to: Destination, { overwrite = false } = {}): string {
    const uri = to instanceof FileSystemDirectory ? asFolder(to.uri) + nameOf(this.uri) : to.uri;
    // Checked before anything is written, so a refused copy leaves the destination as it was.
    if (files.has(uri) && !overwrite) throw new Error(`There is a file ${uri} already.`);
    files.set(uri, readBytes(this.uri));
    return uri;
  }

  async copy(to: Destination, options?: { overwrite?: boolean }): Promise<void> {
    this.copySync(to, options);
  }

  async move(to: Destination, options?: { overwrite?: boolean }): Promise<void> {
    const uri = this.copySync(to, options);
    files.delete(this.uri);
    // The object follows its file, so later calls on it use the new address.
    this.uri = uri;
  }
}

export const fileSystem = {
  FileSystemFile,
  FileSystemDirectory,
  documentDirectory: 'file:///data/documents/',
  cacheDirectory: 'file:///data/cache/',
  bundleDirectory: 'asset:///',
  async downloadFileAsync(url: string, to: FileSystemFile): Promise<string> {
    const { status, body } = await adopt(host.network.request(url, { method: 'GET', headers: [] }));
    // Thrown before the file is stored, so a failed download leaves an existing file unchanged.
    if (status >= 300) throw new Error(`The download of ${url} has failed with status ${status}.`);
    files.set(to.uri, new Uint8Array(body));
    return to.uri;
  },
};
