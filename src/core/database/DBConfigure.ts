import { container, singleton } from '@client/base/container/storeContainer';
import type { SyncType } from '@client/contract/baseData';
import { UserStore } from '@/core/session/UserStore';
import { syncTables } from './syncTables';

/** What the services, the access objects and the cache of the local database share. */
@singleton()
export class DBConfigure {
  /** Rows that one statement writes. */
  readonly insertChunk = 100;
  readonly tables = syncTables;
  readonly tableTypes = Object.keys(syncTables) as SyncType[];

  /**
   * The account set of the session. Asked for anew each time: a page of the last session that is still
   * mounted must not bring the last account set's file back.
   */
  get epid(): string {
    return String(container.resolve(UserStore).epid ?? '');
  }

  /** Each account set has a file of its own, as no query looks at `epid`. Empty while nobody is logged in. */
  get dbName(): string {
    return this.epid && `base-data-${encodeURIComponent(this.epid)}.db`;
  }
  /** Gives a function that tells whether the session of this moment still goes on with its account set. */
  watchSession(): () => boolean {
    const session = container.resolve(UserStore);
    const { dbName } = this;
    return () => container.resolve(UserStore) === session && this.dbName === dbName;
  }
}
