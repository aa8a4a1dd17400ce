import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { AdjustType, type StyleAdjustment } from '@client/contract/goods';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type VisiblePrice, visiblePrices } from './visiblePrices';

type Tab = keyof typeof AdjustType;

const isPrice = (text: string) => /^(\d+\.?\d*|\.\d+)$/.test(text);

/** New prices or a new discount for several styles. */
@injectable()
export class GoodsBatchAdjusrPriceDiscountStore {
  routePram = { styleids: '' };
  readonly topItems: readonly { key: Tab; title: string }[] = [
    { key: 'price', title: i18n.t('price') },
    { key: 'discount', title: i18n.t('discount') },
  ];
  @observable type: Tab = 'price';
  @observable.ref discountData: { value?: number } = {};
  /** The typed texts by price id. A price without one stays as it is. */
  readonly priceTexts = observable.map<string, string>();

  constructor(
    private readonly api: GoodsApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  @computed get editablePrices(): VisiblePrice[] {
    const { bizParamsStore } = this;
    return visiblePrices(bizParamsStore).filter(
      ({ field }) => bizParamsStore.hasSensitiveFieldsPermission(`${field}_readonly`).val !== '1',
    );
  }

  get canSave(): boolean {
    const isChanged = this.priceTexts.size > 0 || this.discountData.value !== undefined;
    return isChanged && [...this.priceTexts.values()].every(isPrice);
  }

  @action setType(type: Tab): void {
    this.type = type;
  }

  @action setPriceText(priceType: string, text: string): void {
    if (text.trim()) this.priceTexts.set(priceType, text.trim());
    else this.priceTexts.delete(priceType);
  }

  isPriceWrong(priceType: string): boolean {
    return !isPrice(this.priceTexts.get(priceType) ?? '0');
  }

  /** Ignores anything that is not above 0 and at most 1 when rounded to three decimals. An empty text removes the discount. */
  @action updateDiscountValue(text: string): void {
    if (!text.trim()) this.discountData = {};
    const value = numberUtil.isNumber(text) ? numberUtil.toFixed(text, 3) : 0;
    if (value > 0 && value <= 1) this.discountData = { value };
  }

  /** Saves what was entered on both tabs. After a failure, the next save sends only what is not stored yet. */
  async save(): Promise<void> {
    const { styleids } = this.routePram;
    const send = (jsonparam: StyleAdjustment) => this.api.saveBatchAdjustPriceDiscount({ jsonparam });
    if (this.priceTexts.size > 0) {
      await send({ styleids, adjustType: AdjustType.price, prices: this.prices });
      runInAction(() => this.priceTexts.clear());
    }
    const { value } = this.discountData;
    if (value !== undefined)
      await send({ styleids, adjustType: AdjustType.discount, discount: String(value) });
  }

  private get prices() {
    return [...this.priceTexts].map(([priceType, text]) => ({
      priceType,
      price: String(this.bizParamsStore.transferPriceWithRound(text, 'number')),
    }));
  }
}
