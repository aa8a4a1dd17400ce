/*
 * Keeps downloads and saved files in a map under their bare names, while `write` creates real
 * files in the system's temporary folder. `read` and `remove` try the map first and then the disk,
 * so they take URIs of both kinds.
 */
import { readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { freeNameOf } from './fileName';
import type { Files } from './types';

/** An in-memory file system. */
class FilesSimulator implements Files {
  /** Contents by file name. */
  readonly contents = new Map<string, ArrayBuffer>();
  readonly documents = 'file:///documents/';
  private written = 0;

  async download(url: string, name: string) {
    const response = await fetch(url);
    if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
    this.contents.set(name, await response.arrayBuffer());
    return this.documents + name;
  }

  async saveAs(uri: string, name: string) {
    const content = await this.read(uri);
    // Equal content does not block a name: saving the same bytes twice as "Sales.pdf" reuses it,
    // while different bytes go to "Sales (2).pdf".
    const isOther = (other: ArrayBuffer | undefined) => other && !Buffer.from(other).equals(content);
    const free = freeNameOf(name, (path) => Boolean(isOther(this.contents.get(path))));
    this.contents.set(free, content.buffer);
    return `/documents/${free}`;
  }

  async stage(uri: string) {
    return uri;
  }

  async size(uri: string) {
    const content = await this.read(uri).catch(() => undefined);
    // An empty file does not end here, because an array of length 0 is still truthy.
    if (!content) throw new Error(`${uri} does not exist`);
    return content.byteLength;
  }

  async read(uri: string) {
    // Bytes from the disk are copied into a buffer of their exact length, so `saveAs` can store
    // `content.buffer` whole. An entry of the map is not copied: the result shares its memory.
    return new Uint8Array(this.contents.get(basename(uri)) ?? (await readFile(uri)));
  }

  async write(path: string, content: Uint8Array) {
    // Each URI is unique, because a test may still read a previously written file.
    this.written += 1;
    const file = join(tmpdir(), `${process.pid}-${this.written}-${basename(path)}`);
    await writeFile(file, content);
    return file;
  }

  writeTemporary(name: string, content: Uint8Array) {
    return this.write(name, content);
  }

  async remove(uri: string) {
    if (!this.contents.delete(basename(uri))) await rm(uri);
  }
}

export const files = new FilesSimulator();
