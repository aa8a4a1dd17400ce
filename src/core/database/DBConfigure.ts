import { container, singleton } from '@client/base/container/storeContainer';
import type { SyncType } from '@client/contract/baseData';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { GOODS_TABLES, syncTables } from './syncTables';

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

  /** The tables with the prices that bills take. Partners have a price type. */
  get priceTables(): SyncType[] {
    const hasSkuPrices = container.resolve(BizParamsStore).enableSkuPrice();
    return ['sc_dwxx', 'dres_style', ...(hasSkuPrices ? (['dres_style_detail_price'] as const) : [])];
  }

  /** The shop whose rows the server sends for a table. Empty for a table that is the same in all shops. */
  shopOf(type: SyncType): string {
    if (!GOODS_TABLES.includes(type)) return '';
    const params = container.resolve(BizParamsStore);
    const isByShop = params.isOn('sales_dresstyle_byshop') || params.hasPricesPerShop();
    return isByShop ? String(container.resolve(UserStore).user?.invid ?? '') : '';
  }

  /** Returns a function that says whether the current session and account set are still active. */
  watchSession(): () => boolean {
    const session = container.resolve(UserStore);
    const { dbName } = this;
    return () => container.resolve(UserStore) === session && this.dbName === dbName;
  }
}
