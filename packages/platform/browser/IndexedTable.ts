function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/** An IndexedDB object store with string keys. */
export class IndexedTable<Value> {
  private database?: Promise<IDBDatabase>;
  private connection?: IDBDatabase;

  constructor(private readonly name: string) {
    // Safari freezes a page that the user leaves. Other pages would wait forever for its unfinished transaction.
    addEventListener('pagehide', () => this.close());
  }

  async get(key: string): Promise<Value | undefined> {
    return settled<Value | undefined>((await this.table('readonly')).get(key));
  }

  async set(key: string, value: Value): Promise<void> {
    await this.change((table) => table.put(value, key));
  }

  async remove(key: string): Promise<void> {
    await this.change((table) => table.delete(key));
  }

  async keys(): Promise<string[]> {
    return (await settled((await this.table('readonly')).getAllKeys())) as string[];
  }

  async clear(): Promise<void> {
    await this.change((table) => table.clear());
  }

  /** Resolves when the transaction completes, because a full disk is only reported then. */
  private async change(work: (table: IDBObjectStore) => IDBRequest): Promise<void> {
    const table = await this.table('readwrite');
    await new Promise<void>((resolve, reject) => {
      table.transaction.oncomplete = () => resolve();
      table.transaction.onabort = () => reject(table.transaction.error);
      work(table);
    });
  }

  private async table(mode: IDBTransactionMode): Promise<IDBObjectStore> {
    this.database ??= this.open();
    return (await this.database).transaction('values', mode).objectStore('values');
  }

  private close(): void {
    if (!this.connection) return;
    this.connection.close();
    this.connection = undefined;
    this.database = undefined;
  }

  private async open(): Promise<IDBDatabase> {
    const request = indexedDB.open(this.name, 1);
    request.onupgradeneeded = () => request.result.createObjectStore('values');
    try {
      const database = await settled(request);
      // The browser may close it, for example when the user clears the site's data.
      database.onclose = () => this.close();
      this.connection = database;
      return database;
    } catch (error) {
      this.database = undefined;
      throw error;
    }
  }
}
