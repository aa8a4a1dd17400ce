import { AccessHandlePoolVFS as BrowserFiles } from '../../../node_modules/expo-sqlite/web/wa-sqlite/AccessHandlePoolVFS';
import { MemoryVFS } from '../../../node_modules/expo-sqlite/web/wa-sqlite/MemoryVFS';

class Memory extends MemoryVFS {
  // What SQLite hands over is a proxy. Copied as it is, each byte is a call; its own view of the same bytes is not.

  jRead(file, bytes, offset) {
    return super.jRead(file, bytes.subarray(), offset);
  }

  jWrite(file, bytes, offset) {
    return super.jWrite(file, bytes.subarray(), offset);
  }
}

/**
 * Takes the place of the store that SQLite's worker comes with (metro.config.js sees to it) and that knows files
 * only. A page that came over plain HTTP has none, and the first of several tabs has them for itself: there the data
 * lie in memory until the page is left.
 */
export const AccessHandlePoolVFS = {
  create: (name, module) => BrowserFiles.create(name, module).catch(() => new Memory(name, module)),
};
