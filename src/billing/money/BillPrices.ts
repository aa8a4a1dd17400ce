import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable } from 'mobx';
import type { SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import type { BillType } from '../BillType';
import type { BillPartner } from '../billRecord';
import { CommonSvc } from '../goods/CommonSvc';
import { ownPriceType } from '../goods/priceTypes';
import type { PriceSource } from '../kinds/defineKind';
import { type BillLine, isSpecialPriceSKU, type MatModel, type StyleGroup } from '../lines/billLine';
import {
  billWideDiscount,
  getPriceSidByPermission,
  listPriceFields,
  type Pricing,
  priceTypeInForce,
  type Replacement,
  type RepriceCount,
  repriceGroups,
  repriceMissingRows,
} from './pricing';
import type { RoundingSettings } from './rounding';

type LineRule = (line: BillLine, goods: MatModel | undefined) => boolean;

export interface RefreshOptions {
  refillPay?: boolean;
  /** The lines that get the prices. Default: all but special-price lines. */
  isChosen?(line: BillLine): boolean;
  /** What else they get, such as another discount. */
  fieldsOf?(line: BillLine, goods: MatModel | undefined): Partial<BillLine>;
}

/** What the prices need of their form. */
interface PricedBill {
  readonly billType: BillType;
  readonly customer?: BillPartner;
  readonly customerItemValue: string;
  readonly maindiscountValue: string;
  readonly sysSetting: RoundingSettings;
  readonly priceSource: PriceSource;
  readonly spus: StyleGroup[];
  readonly matSkuPriceMap: ReadonlyMap<string, SkuPriceRow>;
  loadMatsFormDB(isAgain?: boolean): Promise<void>;
  /** Replaces the groups by those with other prices. */
  takePriced(groups: StyleGroup[], refillPay: boolean): void;
}

/**
 * The price type of a bill, and everything that prices its lines anew. Lines keep all that a call does not name, because
 * somebody may have agreed on it.
 */
export class BillPrices {
  @observable priceTypeSid = '';
  /** The lines may have prices and discounts of a partner who has left the bill, or of the one on the copied bill. */
  private hasFormerPrices = false;

  constructor(private readonly bill: PricedBill) {
    makeObservable(this);
  }

  @action startBill(priceType: Id | undefined) {
    this.hasFormerPrices = false;
    this.priceTypeSid = isIdSet(priceType) ? String(priceType) : '';
  }

  get pricing(): Pricing {
    const { billType, customer, customerItemValue, maindiscountValue, sysSetting, priceSource } = this.bill;
    return {
      billType,
      customer: customer ?? (isIdSet(customerItemValue) ? { id: customerItemValue } : undefined),
      priceTypeSid: this.priceTypeSid,
      maindiscount: maindiscountValue,
      rounding: sysSetting,
      prices: priceSource,
    };
  }

  // The price type

  get priceTypeName(): string {
    const { availablePriceTypeItems, availablePriceTypeExtraItems } = container.resolve(UserStore);
    const types = [...availablePriceTypeItems, ...availablePriceTypeExtraItems];
    const sid = this.priceTypeSid || priceTypeInForce(this.pricing);
    return (types.find((type) => sameId(type.sid, sid)) ?? types[0])?.name ?? '';
  }

  /** The price type in use is the customer's own. */
  get isCustomerPriceType(): boolean {
    const own = ownPriceType(this.bill.customer?.pricetype);
    const { selectablePriceTypes } = container.resolve(CommonSvc);
    return selectablePriceTypes.length > 0 && own === priceTypeInForce(this.pricing);
  }

  @action choosePriceType(sid: Id | undefined) {
    this.priceTypeSid = getPriceSidByPermission(sid);
  }

  /** The loaded bill's price type, else the account's default. */
  takeDefaultPriceType(ofBill: Id | undefined) {
    const sid = ofBill || container.resolve(BizParamsStore).value('default_stdprice');
    if (sid) this.choosePriceType(sid);
  }

  // Pricing anew

  /** Prices lines anew. They keep all that `replacement` does not name, and so do all other lines. */
  @action reprice(replacement: Replacement, { refillPay = false } = {}) {
    const { spus, sysSetting } = this.bill;
    this.bill.takePriced(repriceGroups(spus, sysSetting, replacement), refillPay);
  }

  /** Prices all lines anew with this discount or, if it is 0, with their own. */
  takeDiscount(discount: number) {
    this.reprice((line) => ({ discount: discount || line.discount }));
  }

  /** Gives all lines the discount of the bill or of its partner, where the discount mode has one. */
  applyDiscount(options?: { refillPay?: boolean }) {
    const discount = billWideDiscount(this.pricing);
    this.reprice(() => (discount ? { discount } : undefined), options);
  }

  /** Call it when a partner leaves the bill, or before its lines are copied from another bill. */
  noteFormerPartner() {
    this.hasFormerPrices = true;
  }

  /**
   * Call it before the lines get the prices of the bill's partner. Tells which of their discounts were agreed before the
   * first partner was chosen, and stay. That of the goods themselves was not agreed.
   */
  startPartnerPrices(): LineRule {
    const { hasFormerPrices } = this;
    const before = { ...this.pricing, customer: undefined };
    // With a partner on the bill, its lines may have got his prices already.
    if (!isIdSet(this.bill.customerItemValue)) this.hasFormerPrices = false;
    return ({ discount }, goods) =>
      !hasFormerPrices &&
      ![0, 1, billWideDiscount(before), numberOf(goods?.discount)].includes(numberOf(discount));
  }

  /** Gives lines the list prices that their goods have now, by the price type in force. */
  async takeCurrentPrices({
    refillPay,
    isChosen = (line) => !isSpecialPriceSKU(line),
    fieldsOf = () => ({}),
  }: RefreshOptions = {}): Promise<void> {
    await this.bill.loadMatsFormDB(true);
    const { pricing } = this;
    const { matSkuPriceMap } = this.bill;
    this.reprice(
      (line, { matModel }) =>
        isChosen(line)
          ? { ...listPriceFields(line, matModel, pricing, matSkuPriceMap), ...fieldsOf(line, matModel) }
          : undefined,
      { refillPay },
    );
  }

  /** Gives all lines their list price without a discount: on stock bills the transfer price, on purchases the cost. */
  takeListPrices(): Promise<void> {
    return this.takeCurrentPrices({
      refillPay: true,
      isChosen: () => true,
      fieldsOf: (_, goods) => (goods ? { discount: 1 } : {}),
    });
  }

  /** Prices the lines of a restored draft that have no price. */
  async fillMissingPrices(): Promise<RepriceCount> {
    await this.bill.loadMatsFormDB();
    const { pricing } = this;
    const { spus, matSkuPriceMap: skuPrices } = this.bill;
    const log = (text: string) => kwlog(`草稿取回${text}`);
    const { groups, filled, skipped } = repriceMissingRows(spus, { pricing, skuPrices, log });
    log(`补价 filled=${filled} skipped=${skipped} pricetype=${priceTypeInForce(pricing)}`);
    this.bill.takePriced(groups, filled > 0);
    return { filled, skipped };
  }
}
