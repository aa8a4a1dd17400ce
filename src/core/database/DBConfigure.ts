import { container, singleton } from '@client/base/container/storeContainer';
import type { SyncType } from '@client/contract/baseData';
import { UserStore } from '@/core/session/UserStore';
import { syncTables } from './syncTables';

/** Configuration shared by the local database's services, DAOs and cache. */
@singleton()
export class DBConfigure {
  /** Rows that one statement writes at most. Each statement waits for the main thread several times. */
  readonly insertChunk = 4000;
  /** Each transaction rewrites most index pages, so a small one takes about as long as a large one. */
  readonly rowsPerWrite = 40_000;
  readonly tables = syncTables;
  readonly tableTypes = Object.keys(syncTables) as SyncType[];

  /**
   * The session's account set. Looked up on every call, so that a still-mounted page of the previous session
   * cannot reopen the previous account set's file.
   */
  get epid(): string {
    return String(container.resolve(UserStore).epid ?? '');
  }

  /** One file per account set, since queries don't filter by `epid`. Empty while logged out. */
  get dbName(): string {
    return this.epid && `base-data-${encodeURIComponent(this.epid)}.db`;
  }
  /** Returns a function that says whether the current session and account set are still active. */
  watchSession(): () => boolean {
    const session = container.resolve(UserStore);
    const { dbName } = this;
    return () => container.resolve(UserStore) === session && this.dbName === dbName;
  }
}
