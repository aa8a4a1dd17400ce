import type { Files } from './types';

/** Documents of a device, held in memory. */
class FilesSimulator implements Files {
  /** Contents by file name. */
  readonly documents = new Map<string, ArrayBuffer>();

  async download(url: string, name: string) {
    const response = await fetch(url);
    if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
    this.documents.set(name, await response.arrayBuffer());
    return `file:///documents/${name}`;
  }
}

export const files = new FilesSimulator();
