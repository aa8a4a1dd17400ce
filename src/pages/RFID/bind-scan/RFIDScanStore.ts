import { injectable } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import { action, computed, makeObservable, observable } from 'mobx';
import type { BillLine } from '@/billing/lines/billLine';
import { RFIDApi } from '@/core/rfid/RFIDApi';
import { UserStore } from '@/core/session/UserStore';
import { type ChosenSkus, FAST_INV_KEY, loadFastInv, purchaseLine, type SkuRow } from '../boundGoods';

/** The tags of a binding run, by the row that they were read for. */
@injectable()
export class RFIDScanStore {
  @observable.shallow epcDataMap = new Map<string, readonly string[]>();
  /** The key that reads go to; empty when no row is selected. */
  @observable selectItemKey = '';
  /** After binding, a purchase bill with the bound goods is offered. */
  @observable fastInv = false;
  @observable unbindMode = false;
  @observable.ref goodsData?: ChosenSkus = undefined;

  constructor(
    readonly api: RFIDApi,
    readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  epcData(): readonly string[] {
    return this.epcDataMap.get(this.selectItemKey) ?? [];
  }

  /** An empty list removes the key. */
  @action setEpcDataMap(key: string, list: readonly string[]): void {
    if (list.length) this.epcDataMap.set(key, list);
    else this.epcDataMap.delete(key);
  }

  @computed get totalCount(): number {
    return [...this.epcDataMap.values()].reduce((sum, list) => sum + list.length, 0);
  }

  getSkuBindCount(rows: readonly SkuRow[]): number {
    return rows.reduce((sum, { num }) => sum + num, 0);
  }

  /** Purchase lines for the rows that hold tags. */
  getSkus(rows: readonly SkuRow[]): BillLine[] {
    const goods = this.goodsData;
    return goods ? rows.filter(({ num }) => num > 0).map((row) => purchaseLine(goods, row)) : [];
  }

  async loadFastInv(): Promise<void> {
    this.setFastInv(await loadFastInv());
  }

  saveFastInv(isOn: boolean): void {
    this.setFastInv(isOn);
    localStorage.save({ key: FAST_INV_KEY, data: isOn }).catch((error) => kwlog(`saveFastInv: ${error}`));
  }

  @action private setFastInv(isOn: boolean) {
    this.fastInv = isOn;
  }
}
