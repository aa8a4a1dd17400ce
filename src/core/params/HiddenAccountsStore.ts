/*
 * Keeps, for each `epid`, the account ids hidden on this device in one local record, which is read
 * once at construction and written back whole on each change. `ids` exposes just the current
 * user's entry.
 */
import { singleton } from '@client/base/container/storeContainer';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { action, computed, makeObservable, observable } from 'mobx';
import { UserStore } from '@/core/session/UserStore';

export const payItemsSettingHideCacheKey = 'payItemsSettingCacheKey';

/** Account ids by account set. */
type Stored = Record<string, string[] | undefined>;

/** The pay accounts that this device does not offer on bills. */
@singleton()
export class HiddenAccountsStore {
  @observable.ref private stored: Stored = {};
  /** Resolves when the stored ids have been read. */
  readonly loaded: Promise<void>;

  constructor(private readonly userStore: UserStore) {
    makeObservable(this);
    this.loaded = loadStored(payItemsSettingHideCacheKey, recordOf<Stored>()).then((stored) => {
      if (stored) this.setStored(stored);
    });
  }

  @computed get ids(): ReadonlySet<string> {
    // A user without an entry gives `new Set(undefined)`, which is an empty set.
    return new Set(this.stored[String(this.userStore.epid)]);
  }

  async setHidden(id: string, isHidden: boolean): Promise<void> {
    // Without this wait, a change made early would be overwritten by the stored record, and would
    // itself be saved without the other entries.
    await this.loaded;
    const others = [...this.ids].filter((one) => one !== id);
    this.setStored({ ...this.stored, [String(this.userStore.epid)]: isHidden ? [...others, id] : others });
    await localStorage.save({ key: payItemsSettingHideCacheKey, data: this.stored });
  }

  @action.bound private setStored(stored: Stored) {
    this.stored = stored;
  }
}
