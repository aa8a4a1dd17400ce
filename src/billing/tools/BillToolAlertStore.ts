import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { BillType } from '../BillType';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { isPurchaseKind, isSalesKind } from '../goods/billKinds';
import type { ModifyType } from './batch/batchActions';
import {
  getLastLocationCacheKey,
  getSizeHeaderCacheKey,
  getTakeSelectCountCacheKey,
} from './toolSettingKeys';
import { turnSigns } from './turnSigns';

export interface ToolTile {
  key: 'toPositiveNumber' | 'toNegativeNumber' | ModifyType;
  title: string;
}

type SettingKey = typeof getSizeHeaderCacheKey;

/** The actions and settings of one bill tool sheet. Settings are stored per user, and most of them per bill kind. */
@injectable()
export class BillToolAlertStore {
  @observable.ref saleBillStore?: CoreBillFormStore;
  /** The colour and size page starts from the bill's quantities. */
  @observable takeSelectCount = false;
  @observable isSizeHeader = false;
  /** Returned goods get the location where they were last shelved. */
  @observable fillLastShelfLocation = false;

  constructor(
    readonly bizParamsStore: BizParamsStore,
    private readonly appStore: AppStore,
    readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  @computed get menus(): ToolTile[] {
    const params = this.bizParamsStore;
    const hasDiscounts = this.isSales && (params.isCustomerDiscount() || params.isProductDiscount());
    return [
      { key: 'toPositiveNumber', title: i18n.t('bill.toPositive') },
      { key: 'toNegativeNumber', title: i18n.t('bill.toNegative') },
      { key: 'modifyPrice', title: i18n.t('changePrices') },
      { key: 'modifyNum', title: i18n.t('changeQuantities') },
      ...(hasDiscounts ? [{ key: 'modifyDiscount', title: i18n.t('changeDiscounts') } as const] : []),
    ];
  }

  @computed get canShowTakeSelectCount(): boolean {
    return !this.bizParamsStore.isQuickBilling() && !this.bizParamsStore.enableSkuPrice();
  }

  @computed get canEditPrice(): boolean {
    return this.bizParamsStore.canEditSalePrice() && !this.appStore.isWms;
  }

  get canModifyPrice(): boolean {
    if (isPurchaseKind(this.saleBillStore?.billType)) return this.bizParamsStore.isSensitivePurprice();
    return !this.isSales || this.canEditPrice;
  }

  get isSales(): boolean {
    return isSalesKind(this.saleBillStore?.billType);
  }

  isKind(...kinds: BillType[]): boolean {
    return kinds.some((kind) => kind === this.saleBillStore?.billType);
  }

  @action setSaleBillStore(store: CoreBillFormStore): Promise<void> {
    this.saleBillStore = store;
    return this.loadData();
  }

  async loadData(): Promise<void> {
    const [takeSelectCount, isSizeHeader, fillLastShelfLocation] = await Promise.all(
      [getTakeSelectCountCacheKey, getSizeHeaderCacheKey, getLastLocationCacheKey].map((key) =>
        loadStored(this.keyOf(key), isFlag),
      ),
    );
    runInAction(() => {
      this.takeSelectCount = Boolean(takeSelectCount);
      this.isSizeHeader = Boolean(isSizeHeader);
      this.fillLastShelfLocation = Boolean(fillLastShelfLocation);
    });
  }

  @action setTakeSelectCount(isOn: boolean) {
    this.takeSelectCount = isOn;
    void this.save(getTakeSelectCountCacheKey, isOn);
  }

  @action setSizeHeaderVal(isOn: boolean) {
    this.isSizeHeader = isOn;
    void this.save(getSizeHeaderCacheKey, isOn);
    this.saleBillStore?.setSizeHeader(isOn);
    this.setTakeSelectCount(isOn);
  }

  /** Also fills in the locations that the bill's lines lack. */
  @action async setFillLastShelfLocation(isOn: boolean): Promise<void> {
    this.fillLastShelfLocation = isOn;
    // The bill reads the stored setting.
    await this.save(getLastLocationCacheKey, isOn);
    if (isOn) await this.saleBillStore?.loadAllSkusLocation();
  }

  toPositiveNum() {
    this.changeNum(true);
  }

  toNegativeNum() {
    this.changeNum(false);
  }

  @action changeNum(toPositive: boolean) {
    const bill = this.saleBillStore;
    if (!bill) return;
    bill.spus = turnSigns(bill.spus, {
      toPositive,
      amountDigits: bill.sysSetting.skuPriceRound,
      keepRestNum: bill.isChgRestNum,
    });
    bill.handleTotalSumToPayway();
  }

  private keyOf(key: SettingKey): string {
    return key(this.userStore.user?.id, this.saleBillStore?.billType);
  }

  private save(key: SettingKey, data: boolean): Promise<void> {
    return localStorage.save({ key: this.keyOf(key), data }).catch(() => {});
  }
}
