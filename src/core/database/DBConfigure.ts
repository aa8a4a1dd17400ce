import { container, singleton } from '@client/base/container/storeContainer';
import { UserStore } from '@/core/session/UserStore';

/** What the service, the access objects and the cache of the local database share. */
@singleton()
export class DBConfigure {
  /** Rows that one statement writes. */
  readonly insertChunk = 100;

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
}
