import { AccessHandlePoolVFS as BrowserFiles } from '../../../node_modules/expo-sqlite/web/wa-sqlite/AccessHandlePoolVFS';
import { MemoryVFS } from '../../../node_modules/expo-sqlite/web/wa-sqlite/MemoryVFS';

class Memory extends MemoryVFS {
  // SQLite passes a proxy, so a direct copy costs one call per byte. Its underlying view of the bytes avoids that.

  jRead(file, bytes, offset) {
    return super.jRead(file, bytes.subarray(), offset);
  }

  jWrite(file, bytes, offset) {
    return super.jWrite(file, bytes.subarray(), offset);
  }
}

/**
 * Replaces the file-only VFS of SQLite's worker (see metro.config.js). Files are unavailable over plain HTTP,
 * and while another tab holds them. In those cases the data is kept in memory until the page is closed.
 */
export const AccessHandlePoolVFS = {
  create: (name, module) => BrowserFiles.create(name, module).catch(() => new Memory(name, module)),
};
