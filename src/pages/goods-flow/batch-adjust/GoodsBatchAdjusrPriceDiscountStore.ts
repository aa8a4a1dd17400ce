import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { AdjustType, type StyleAdjustment } from '@client/contract/goods';
import { action, computed, makeObservable, observable } from 'mobx';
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
    if (this.type === 'discount') return this.discountData.value !== undefined;
    return this.priceTexts.size > 0 && [...this.priceTexts.values()].every(isPrice);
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

  /** Ignores anything that is not above 0 and at most 1 when rounded to three decimals. */
  @action updateDiscountValue(text: string): void {
    const value = numberUtil.isNumber(text) ? numberUtil.toFixed(text, 3) : 0;
    if (value > 0 && value <= 1) this.discountData = { value };
  }

  save() {
    const { styleids } = this.routePram;
    const jsonparam: StyleAdjustment =
      this.type === 'discount'
        ? { styleids, adjustType: AdjustType.discount, discount: String(this.discountData.value) }
        : { styleids, adjustType: AdjustType.price, prices: this.prices };
    return this.api.saveBatchAdjustPriceDiscount({ jsonparam });
  }

  private get prices() {
    return [...this.priceTexts].map(([priceType, text]) => ({
      priceType,
      price: String(this.bizParamsStore.transferPriceWithRound(text, 'number')),
    }));
  }
}
