/*
 * Holds the list in one observable reference. `setItems` swaps the whole array, and observers
 * react to that swap; a change made inside the array goes unnoticed.
 */
import { singleton, useGlobalData } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import type { Sticker } from '../contract/records';

/** The user's stickers. The store ends with the session. */
@singleton()
export class TouchStickerListStore {
  @observable.ref items: readonly Sticker[] = [];

  constructor() {
    makeObservable(this);
  }

  @action.bound setItems(items: readonly Sticker[]): void {
    this.items = items;
  }
}

export const useTouchStickerListStore = () => useGlobalData(TouchStickerListStore);
