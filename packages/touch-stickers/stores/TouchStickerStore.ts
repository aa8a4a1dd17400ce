import { singleton, useGlobalData } from '@client/base/container/storeContainer';
import { action, makeObservable, observable } from 'mobx';
import type { ShopInfo, StickerFunc } from '../contract/records';
import { type ActionType, isActionType } from './ActionType';

const NO_SHOP: ShopInfo = { shopName: '', shopAddr: '', shopCategory: '' };

/** The functions of the sticker that is being edited. The store ends with the session. */
@singleton()
export class TouchStickerStore {
  @observable.ref funcs: readonly StickerFunc[] = [];
  /** The kinds of function that the sticker may offer. */
  @observable.ref useableFuncs: readonly ActionType[] = [];
  @observable.ref shopInfo = NO_SHOP;
  code = '';

  constructor() {
    makeObservable(this);
  }

  /** Forgets the functions of the sticker before. */
  @action.bound open(code: string): void {
    if (code === this.code) return;
    this.code = code;
    this.funcs = [];
    this.useableFuncs = [];
    this.shopInfo = NO_SHOP;
  }

  /** Leaves out kinds that this client doesn't know. */
  @action.bound setUseableFuncs(types: readonly string[]): void {
    this.useableFuncs = types.filter(isActionType);
  }

  /** Leaves out functions of kinds that this client doesn't know. */
  @action.bound setFuncs(funcs: readonly StickerFunc[]): void {
    this.funcs = funcs.filter(({ type }) => isActionType(type));
  }

  /** Replaces the function of that kind, or adds it. */
  @action.bound putFunc(func: StickerFunc): void {
    const isHeld = this.funcs.some(({ type }) => type === func.type);
    this.setFuncs(
      isHeld ? this.funcs.map((one) => (one.type === func.type ? func : one)) : [...this.funcs, func],
    );
  }

  @action.bound setShopInfo(info: ShopInfo): void {
    this.shopInfo = info;
  }
}

export const useTouchStickerStore = () => useGlobalData(TouchStickerStore);
