/*
 * Keeps query results under a key, each tagged with the account set that was active when it was
 * stored. Sync events drop the colour and size entries, while other keys stay until they are
 * cleared or read under another account set.
 */
import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { DBConfigure } from './DBConfigure';
import { DBSyncEventTypes } from './DBSyncEventTypes';

/** An in-memory cache of small query results, per account set. */
@singleton()
export class CacheManager {
  private readonly entries = new Map<string, { epid: string; data: unknown }>();

  constructor(private readonly config: DBConfigure) {
    const subscriptions = [
      EventBus.addListener(DBSyncEventTypes.SYNC_COLOR, () => this.clearData('color')),
      EventBus.addListener(DBSyncEventTypes.SYNC_SIZE, () => this.clearData('size')),
    ];
    // The event bus outlives this store, so its listeners would otherwise keep a dropped cache
    // reachable. `stop` unregisters this callback too.
    const stop = onGlobalDataClear(() => {
      stop();
      for (const subscription of subscriptions) subscription.remove();
    });
  }

  getData<Data>(key: string): Data | undefined {
    const entry = this.entries.get(key);
    if (!entry) return undefined;
    if (entry.epid === this.config.epid) return entry.data as Data;
    this.entries.delete(key);
    return undefined;
  }

  setData(key: string, data: unknown): void {
    // Holds a reference, so changing `data` afterwards changes the cached result.
    this.entries.set(key, { epid: this.config.epid, data });
  }

  clearData(key: string): void {
    this.entries.delete(key);
  }
}
