import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import { isSameValue } from '@client/base/util/ownChanges';
import { PriceId } from '@client/contract/goods';
import type { Id, PriceType } from '@client/contract/session';
import { action, makeObservable } from 'mobx';
import type { CommonSvc } from '@/billing/goods/CommonSvc';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { sameValue } from '@/components/form-edit/formItem';
import type { BrandDiscountDao } from '@/core/database/dao/BrandDiscountDao';
import { fetchNewRecords } from '@/core/database/newRecords';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { followersOf, linkagePrices, type PriceUpdate, priceKeyOf } from '@/core/price-rules/priceRules';
import { type GoodsFormItems, priceSidOf } from './items/goodsFormItem';

type Factors = Partial<Record<`discount${number}`, string>>;

const PRICE_IDS: Partial<Record<string, string>> = { purprice: PriceId.purchase, tagprice: PriceId.tag };

/** Keeps the prices of the goods form in step with the price rules and the brand's discount. */
export class GoodsFormPrices {
  /** The price types with the rules of the form's provider; unset if it has none. */
  providerRuleItems?: PriceType[];
  brandDiscountInfo?: Factors;

  /** What the rules made of the last number in each price input. Other prices were set by hand. */
  private readonly ruledPrices = new Map<string, number>();
  private readonly ruleLoads = new LatestRequest();
  private readonly discountLoads = new LatestRequest();

  constructor(
    private readonly form: GoodsFormItems,
    private readonly bizParams: BizParamsStore,
    private readonly commonSvc: CommonSvc,
    private readonly ruleSvc: ProviderPriceRuleSvc,
    private readonly brandDiscountDao: BrandDiscountDao,
  ) {
    makeObservable(this);
  }

  get basePriceTypeItems(): PriceType[] {
    return this.commonSvc.priceTypes;
  }

  /** Without the types that the form has no price of, which are those that the user may not see on a stored style. */
  get effectivePriceTypeItems(): PriceType[] {
    const items = this.providerRuleItems ?? this.basePriceTypeItems;
    return items.filter(({ sid }) => this.form.rowsMap.has(priceKeyOf(sid)));
  }

  get priceBrandDiscountMode(): boolean {
    return this.bizParams.isBrandDiscountMode();
  }

  /** Loads the rules of a form that was just filled, and changes no price. Never rejects. */
  async load(dwid: Id, brandSid: Id): Promise<void> {
    await Promise.all([
      this.loadProviderPriceRules(dwid),
      this.followBrandDiscount(brandSid).catch((error) => kwlog(`followBrandDiscount error:${error}`)),
    ]);
  }

  /**
   * Updates the prices that depend on an input, which had the text `former`. A text that is not a number changes none. Tells
   * the user if a price that was set by hand is replaced. With the next key it follows the rules already.
   */
  @action onPriceTyped(key: string, text: string, former: string): void {
    const sid = PRICE_IDS[key] ?? priceSidOf(key);
    if (sid === undefined || (text && !numberUtil.isNumber(text))) return;
    const discount = sid === PriceId.tag ? this.brandDiscountInfo : undefined;
    if (numberUtil.isNumber(former)) {
      const ruled = discount
        ? this.discountedPrices(discount, former)
        : this.linkedPrices(sid, Number(former));
      for (const { propKey, props } of ruled) this.ruledPrices.set(propKey, Number(props.value));
    }
    const update = () => {
      if (discount) this.updatePriceByBrandDiscount(discount, text);
      else if (text) this.setPriceWithNewRuler(sid, Number(text));
      else this.clearPriceWithNewRuler(sid);
    };
    this.updateWithNotice('pricesUpdatedForPrice', update, this.ruledPrices);
  }

  private take(updates: readonly PriceUpdate[]): void {
    for (const { propKey, props } of updates) this.form.updateItemPropsForKey(propKey, props);
  }

  private linkedPrices = (baseSid: Id, price: number): PriceUpdate[] =>
    linkagePrices(baseSid, price, this.effectivePriceTypeItems, this.bizParams.getPriceNumber());

  @action setPriceWithNewRuler(baseSid: Id, price: number): void {
    this.take(this.linkedPrices(baseSid, price));
  }

  @action clearPriceWithNewRuler(baseSid: Id): void {
    for (const { sid } of followersOf(baseSid, this.effectivePriceTypeItems)) {
      this.form.updateItemPropsForKey(priceKeyOf(sid), sameValue(''));
    }
  }

  async onProviderChanged(dwid: Id, name?: string): Promise<void> {
    this.form.updateItemPropsForKey('dwid', {
      paramValue: String(dwid),
      ...(name !== undefined && { value: name }),
    });
    // The same rules would only replace the prices that the user has typed.
    if (await this.loadProviderPriceRules(dwid))
      this.updateWithNotice('pricesUpdatedForSupplier', () => this.recalcPricesByProviderRule());
  }

  /** Resolves with whether other rules are in force now. */
  private async loadProviderPriceRules(dwid: Id): Promise<boolean> {
    const isCurrent = this.ruleLoads.start();
    const base = this.basePriceTypeItems;
    const items = await this.ruleSvc.getEffectivePriceTypeItems(dwid, base);
    if (!isCurrent()) return false;
    const before = this.providerRuleItems;
    this.providerRuleItems = items === base ? undefined : items;
    return !isSameValue(before, this.providerRuleItems);
  }

  @action private recalcPricesByProviderRule(): void {
    for (const key of ['purprice', 'tagprice']) {
      const price = this.priceOf(key);
      if (price) this.setPriceWithNewRuler(PRICE_IDS[key]!, price);
    }
  }

  /** Without a tag price the typed prices stay as they are. */
  onBrandChanged(brandSid: Id): Promise<void> {
    return this.followBrandDiscount(brandSid, (discount) => {
      const tagPrice = this.priceOf('tagprice');
      if (!tagPrice) return;
      this.updateWithNotice('pricesUpdatedForBrand', () =>
        this.updatePriceByBrandDiscount(discount, String(tagPrice)),
      );
    });
  }

  /**
   * Takes the discount that the device has, and later the one that a colleague may have just changed. `onChange` is not
   * called for a brand without a discount, or once another brand was chosen.
   */
  private async followBrandDiscount(brandSid: Id, onChange?: (discount: Factors) => void): Promise<void> {
    const isCurrent = this.discountLoads.start();
    this.brandDiscountInfo = undefined;
    if (!this.priceBrandDiscountMode || !isIdSet(brandSid)) return;
    const read = async () => {
      const discount = (await this.brandDiscountDao.getBrandDis(brandSid)) as Factors | undefined;
      if (!isCurrent() || isSameValue(discount, this.brandDiscountInfo)) return;
      this.brandDiscountInfo = discount;
      if (discount) onChange?.(discount);
    };
    await read();
    fetchNewRecords('brandDiscounts')
      .then((isFetched) => (isFetched ? read() : undefined))
      .catch((error) => kwlog(`followBrandDiscount error:${error}`));
  }

  @action updatePriceByBrandDiscount(discount: Factors, tagPrice: string): void {
    this.take(this.discountedPrices(discount, tagPrice));
  }

  /** An empty tag price empties the prices. */
  private discountedPrices(discount: Factors, tagPrice: string): PriceUpdate[] {
    const updateOf = (propKey: string, sid: Id): PriceUpdate => {
      const exact = decimalMath.times(tagPrice, discount[`discount${Number(sid)}`] || 1);
      const price = decimalMath.toText(numberUtil.toFixed(exact, this.bizParams.getPriceRound()));
      const text = tagPrice && price;
      return { propKey, props: { value: text, paramValue: text } };
    };
    return [
      updateOf('purprice', PriceId.purchase),
      ...this.basePriceTypeItems.map(({ sid }) => updateOf(priceKeyOf(sid), sid)),
    ];
  }

  /** Shows the notice if the update changes a price that the form had and shows, other than the `expected` ones. */
  private updateWithNotice(
    notice: TextKey,
    update: () => void,
    expected?: ReadonlyMap<string, number>,
  ): void {
    const prices = ['purprice', ...this.basePriceTypeItems.map(({ sid }) => priceKeyOf(sid))]
      .filter((key) => this.isShown(key))
      .map((key) => ({ key, price: this.priceOf(key) }))
      .filter(({ key, price }) => price !== expected?.get(key));
    update();
    if (prices.some(({ key, price }) => price && price !== this.priceOf(key))) toast.show(i18n.t(notice));
  }

  private isShown(key: string): boolean {
    const item = this.form.rowsMap.get(key);
    return !item?.hidden && !item?.isUnseen;
  }

  private priceOf(key: string): number {
    return numberUtil.getNumber(textOf(this.form.rowsMap.get(key)?.paramValue));
  }
}
