import { AccessHandlePoolVFS as BrowserFiles } from '../../../node_modules/expo-sqlite/web/wa-sqlite/AccessHandlePoolVFS';
import { FacadeVFS } from '../../../node_modules/expo-sqlite/web/wa-sqlite/FacadeVFS';
import { MemoryVFS } from '../../../node_modules/expo-sqlite/web/wa-sqlite/MemoryVFS';
import {
  SQLITE_CANTOPEN,
  SQLITE_OK,
  SQLITE_OPEN_CREATE,
} from '../../../node_modules/expo-sqlite/web/wa-sqlite/sqlite-constants';
import { refusedWrites } from '../refused-writes';

/** Enough for a database and the journals that SQLite keeps beside it. */
const FILE_COUNT = 6;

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
 * Uses the browser's files until it refuses a write, for example because its storage is full. From then on the open
 * files are copies in memory. The stored files stay as after a crash, from which SQLite recovers at the next start.
 */
class Files extends FacadeVFS {
  #store;
  /** Name and flags of each open file. */
  #open = new Map();

  constructor(name, module, files) {
    super(name, module);
    this.#store = files;
  }

  jOpen(name, file, flags, flagsOut) {
    const result = this.#write((store) => {
      const opened = store.jOpen(name, file, flags, flagsOut);
      // Without the flag, the file just does not exist.
      if (opened === SQLITE_CANTOPEN && flags & SQLITE_OPEN_CREATE) throw new Error('no file was created');
      return opened;
    });
    if (result === SQLITE_OK) this.#open.set(file, { name, flags });
    return result;
  }

  jClose(file) {
    const result = this.#write((store) => store.jClose(file));
    this.#open.delete(file);
    return result;
  }

  jRead(file, bytes, offset) {
    return this.#store.jRead(file, bytes, offset);
  }

  jWrite(file, bytes, offset) {
    return this.#write((store) => {
      const result = store.jWrite(file, bytes, offset);
      if (result !== SQLITE_OK) throw new Error('not all bytes were written');
      return result;
    });
  }

  jTruncate(file, size) {
    return this.#write((store) => store.jTruncate(file, size));
  }

  jSync(file, flags) {
    return this.#write((store) => store.jSync(file, flags));
  }

  jFileSize(file, sizeOut) {
    return this.#store.jFileSize(file, sizeOut);
  }

  jDelete(name, isSynced) {
    return this.#write((store) => store.jDelete(name, isSynced));
  }

  jAccess(name, flags, resultOut) {
    return this.#store.jAccess(name, flags, resultOut);
  }

  #write(work) {
    try {
      return work(this.#store);
    } catch (error) {
      if (this.#store instanceof Memory) throw error;
      this.#moveToMemory();
      return work(this.#store);
    }
  }

  #moveToMemory() {
    const memory = new Memory(this.name, this._module);
    const out = new DataView(new ArrayBuffer(8));
    for (const [file, { name, flags }] of this.#open) {
      this.#store.jFileSize(file, out);
      const bytes = new Uint8Array(Number(out.getBigInt64(0, true)));
      this.#store.jRead(file, bytes, 0);
      memory.jOpen(name, file, flags | SQLITE_OPEN_CREATE, out);
      memory.jWrite(file, bytes, 0);
    }
    this.#store = memory;
    refusedWrites.report('full');
  }
}

/** Safari before 16.4 and Chrome before 108 return promises from some calls. SQLite can't wait for them. */
async function hasSynchronousFiles() {
  const folder = await navigator.storage.getDirectory();
  // Another tab may do the same, and a file can be opened only once.
  const name = `probe-${Math.random()}`;
  const file = await folder.getFileHandle(name, { create: true });
  const handle = await file.createSyncAccessHandle();
  const size = handle.getSize();
  await handle.close();
  await folder.removeEntry(name);
  return size === 0;
}

/**
 * Replaces the file-only VFS of SQLite's worker (see metro.config.js). Files are unavailable over plain HTTP,
 * in older browsers, and while another tab holds them. In those cases the data is kept in memory until the page is closed.
 */
export const AccessHandlePoolVFS = {
  async create(name, module) {
    try {
      if (!(await hasSynchronousFiles())) return new Memory(name, module);
      const files = await BrowserFiles.create(name, module);
      // A page that was closed during its first start may have left fewer.
      if (files.getCapacity() < FILE_COUNT) await files.addCapacity(FILE_COUNT - files.getCapacity());
      return new Files(name, module, files);
    } catch (error) {
      if (error.name === 'QuotaExceededError') refusedWrites.report('full');
      return new Memory(name, module);
    }
  },
};
