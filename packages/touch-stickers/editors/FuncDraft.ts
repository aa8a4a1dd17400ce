/*
 * Keeps a function and the shop's details as MobX observables while an editor changes them.
 */
import { action, makeObservable, observable } from 'mobx';
import type { ShopInfo, StickerFunc } from '../contract/records';

/** A function while it is edited. */
export class FuncDraft {
  /**
   * Observed by reference only, so an edit has to replace the object, as change does. Setting a
   * field in place would redraw nothing.
   */
  @observable.ref func: StickerFunc;
  @observable.ref shopInfo: ShopInfo;

  constructor(func: StickerFunc, shopInfo: ShopInfo) {
    this.func = func;
    this.shopInfo = shopInfo;
    makeObservable(this);
  }

  /**
   * Bound, so that FuncEditor can take it off the draft and call it alone.
   */
  @action.bound change(fields: Partial<StickerFunc>): void {
    this.func = { ...this.func, ...fields };
  }

  @action.bound setShopInfo(info: ShopInfo): void {
    this.shopInfo = info;
  }
}
