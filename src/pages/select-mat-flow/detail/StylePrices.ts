import { toast } from '@client/base/dialogs/toast';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import { isSameValue } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import type { Id, PriceType } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { BillType } from '@/billing/BillType';
import {
  hasPartnerHistory,
  isPurchaseKind,
  isSalesKind,
  isTransferKind,
  skuPriceBizTypeOf,
  takesFixedPrices,
  usesPurchasePrice,
} from '@/billing/goods/billKinds';
import type { CommonSvc } from '@/billing/goods/CommonSvc';
import type { BillContext } from '@/billing/goods/pickingParams';
import {
  DEFAULT_PRICE_TYPE,
  ownPriceType,
  type PriceField,
  PURCHASE_PRICE_TYPE,
  priceFieldOf,
  priceTypeOf,
} from '@/billing/goods/priceTypes';
import type { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import { type Amount, type BillLine, isPriceMissing, type MatModel } from '@/billing/lines/billLine';
import { discountModeOf, newLinePrice, type PartnerPrices } from '@/billing/money/newLinePrice';
import { listPrice } from '@/billing/money/pricing';
import { round } from '@/billing/money/rounding';
import { roundingOfKind } from '@/billing/money/roundingOfKind';
import type { GoodsSkuPriceDao, SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import type { Customer } from '@/core/database/entities/Customer';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { UserStore } from '@/core/session/UserStore';
import { billPriceType } from '../list/goodsQuery';
import { colorSizeKeyOf, mapItems, type SectionFilter, type Sections, type SizeItem } from './colorSections';
import { colorSizeKey } from './comboStyle';
import {
  applyDiscount,
  type Price,
  type Pricing,
  priceBySku,
  priceByStyle,
  priceFields,
  type SkuLastPrices,
  withBillPrices,
  withTypedPrice,
} from './itemPrices';
import { takesStyleDiscount } from './priceVisibility';
import type { StyleBillLines } from './StyleBillLines';

const LAST_PRICE_TOAST_MS = 2500;

/** The colour and size page, as far as its prices depend on it. They are written into the items of its sections. */
interface PricedPage {
  colorsizeSections: Sections;
  readonly bill: BillContext;
  readonly selectedSPUId: Id;
  readonly matModel?: MatModel;
  readonly dwxx?: Customer;
  readonly billLines: Pick<StyleBillLines, 'priced' | 'hasTypedPrice'>;
  readonly round: number;
  readonly isSpecial: boolean;
  readonly isSKuPrice: boolean;
  readonly isProcessMode: boolean;
  readonly api: SelectMatsApi;
  readonly bizParamsStore: BizParamsStore;
  readonly userStore: UserStore;
  readonly commonSvc: CommonSvc;
  readonly goodsSkuPriceDao: GoodsSkuPriceDao;
}

/** The price and discount of one style on the colour and size page, and the price lookups that change them. */
export class StylePrices {
  @observable price: Price = '';
  @observable discount = 1;
  @observable priceTypeKey?: PriceField;
  @observable lastPrice?: number;
  /** Whether the last-price or fixed-price request has succeeded; absent when none was sent. */
  @observable loadLastPriceFlag?: boolean;
  skuPriceMap: ReadonlyMap<string, SkuPriceRow> = new Map();
  private readonly lookups = new LatestRequest();

  constructor(private readonly page: PricedPage) {
    makeObservable(this);
  }

  /** This style is priced by SKU. */
  get areBySku(): boolean {
    return this.page.isSKuPrice && sameId(this.page.matModel?.skuPriceFlag, 1);
  }

  async loadSkuPrices(): Promise<void> {
    const rows = await this.page.goodsSkuPriceDao.getSkuPriceWithID(this.page.selectedSPUId);
    this.skuPriceMap = new Map(rows.map((row) => [colorSizeKey(row.colorid, row.sizeid), row]));
  }

  private get pricing(): Pricing {
    const { bill, bizParamsStore, isSpecial } = this.page;
    return { round: this.page.round, isSpecial, rounding: roundingOfKind(bill.billType, bizParamsStore) };
  }

  private get stylePrice() {
    const { price, discount, priceTypeKey } = this;
    const { billType } = this.page.bill;
    const stdpricetype = isPurchaseKind(billType) ? PURCHASE_PRICE_TYPE : priceTypeOf(priceTypeKey);
    return { price, discount, stdpricetype };
  }

  // The prices of the rows

  @action priceByStyle() {
    this.page.colorsizeSections = priceByStyle(this.page.colorsizeSections, this.stylePrice, this.pricing);
  }

  @action priceBySku(lastPrices?: SkuLastPrices) {
    const { priceTypeKey, skuPriceMap } = this;
    const prices = { ...this.stylePrice, priceTypeKey, skuPriceMap, lastPrices };
    this.page.colorsizeSections = priceBySku(this.page.colorsizeSections, prices, this.pricing);
  }

  @action applyDiscount() {
    this.page.colorsizeSections = applyDiscount(this.page.colorsizeSections, this.discount, this.pricing);
  }

  /** The first prices of the page. */
  priceRows() {
    if (this.areBySku) this.priceBySku();
    else this.priceByStyle();
    this.takeBillPrices();
  }

  /** Pieces that are added to a line of the bill must not change its price. */
  @action takeBillPrices(lines = this.page.billLines.priced) {
    this.page.colorsizeSections = withBillPrices(this.page.colorsizeSections, lines, this.pricing);
  }

  /** The page modifies lines of the bill, of which this is the first. */
  @action takeLinePrice({ price, discount }: BillLine) {
    // The lines keep the prices of the bill: a last price that arrives later is ignored, and the save does not load it.
    this.lookups.start();
    if (!this.loadLastPriceFlag) this.loadLastPriceFlag = undefined;
    this.price = numberOf(price) || '';
    this.discount = numberOf(discount) || 1;
    if (this.areBySku) this.applyDiscount();
    else this.priceByStyle();
  }

  /** A price that the user typed on rows. */
  @action enterRowPrice(
    price: Amount | undefined,
    isTarget: (item: SizeItem) => boolean,
    where?: SectionFilter,
  ) {
    if (isPriceMissing(price)) return;
    const { pricing } = this;
    this.page.colorsizeSections = mapItems(
      this.page.colorsizeSections,
      (item) => (isTarget(item) ? withTypedPrice(item, Number(price), pricing) : item),
      where,
    );
  }

  /** What the user typed does not wait for the last price. */
  private markAsTyped() {
    this.page.colorsizeSections = mapItems(this.page.colorsizeSections, (item) => ({
      ...item,
      loadLastPriceFlag: true,
    }));
  }

  // The price and discount of the style

  /** A stored price may have more decimals than the company uses now. The bill rounds it in the same way. */
  @action setPrice(price: Amount | undefined) {
    if (isPriceMissing(price)) this.price = '';
    else this.price = this.page.isSpecial ? Number(price) : round(price, this.page.round);
    this.priceByStyle();
  }

  /** A price that the user typed for the whole style. */
  @action enterPrice(price: number) {
    this.setPrice(price);
    this.markAsTyped();
  }

  @action setDiscount(discount: Amount) {
    this.discount = numberOf(discount);
    this.priceByStyle();
  }

  /** A discount that the user typed and the page has checked. Where rows have their own prices, they keep them. */
  @action enterDiscount(discount: number) {
    this.discount = this.page.isSpecial ? 1 : discount;
    if (this.page.isSKuPrice) this.applyDiscount();
    else this.priceByStyle();
    this.markAsTyped();
  }

  /** The bill has another discount, which replaces those of all rows, as on the bill. */
  @action followDiscount(maindiscount: Amount | undefined) {
    this.discount = this.page.isSpecial ? 1 : numberOf(maindiscount) || 1;
    this.applyDiscount();
  }

  getPriceTypeKey({ sid }: Pick<PriceType, 'sid'>): PriceField {
    return `stdprice${sid}`;
  }

  @action setPriceForKey(key: PriceField) {
    this.priceTypeKey = key;
    this.setPrice(this.page.matModel?.[key]);
  }

  /** `index` is a position in `commonSvc.selectablePriceTypes`. */
  @action choosePriceType(index: number) {
    const type = this.page.commonSvc.selectablePriceTypes[index];
    if (!this.page.matModel || !type) return;
    this.setPriceForKey(this.getPriceTypeKey(type));
    if (this.areBySku) this.priceBySku();
    void this.loadFixedDiscountPrice(type.sid);
  }

  /** The default price type and discount. Those of the bill override them: see `takeBillSettings`. */
  @action takeDefaults() {
    const types = this.page.commonSvc.selectablePriceTypes;
    const defaultSid = this.page.bizParamsStore.value(
      this.page.isSpecial ? 'sales_special_stdprice' : 'default_stdprice',
    );
    const defaultType = types.find(({ sid }) => sameId(sid, defaultSid));
    if (defaultType) this.setPriceForKey(this.getPriceTypeKey(defaultType));
    else if (types[0]) this.priceTypeKey = this.getPriceTypeKey(types[0]);
    if (this.discountMode) this.takePrice();
  }

  /** The price of the bill's kind, then that of its or its partner's price type, then the lookup that applies. */
  @action takeBillSettings(billType: BillType) {
    this.takeKindPrice(billType);

    const { bill, bizParamsStore, dwxx, isSpecial } = this.page;
    if (dwxx || numberOf(bill.priceTypeSid)) {
      const type = billPriceType(bill.priceTypeSid, dwxx?.pricetype);
      const own = ownPriceType(type);
      // A provider's price type does not turn a purchase price into a sale price.
      if (own && !isSpecial && !usesPurchasePrice(billType)) this.setPriceForKey(priceFieldOf(own));
      if (bizParamsStore.isFixDiscount() && takesFixedPrices(billType)) this.loadFixedDiscountPrice(type);
      else if (this.areBySku) this.loadLastSkuPrice();
      else this.loadLastPrice();
    }
  }

  private takeKindPrice(billType: BillType) {
    const { bizParamsStore, isProcessMode, isSKuPrice, matModel } = this.page;
    if (usesPurchasePrice(billType)) {
      this.priceTypeKey = isProcessMode ? 'processunitprice' : 'purprice';
      this.setPrice(numberOf(matModel?.[this.priceTypeKey]));
    } else if (isTransferKind(billType)) {
      const key = priceFieldOf(bizParamsStore.value('movesumprice') ?? '');
      if (isSKuPrice) this.priceTypeKey = key;
      this.setPrice(numberOf(matModel?.[key]));
    }
  }

  private get discountMode() {
    const { bill, bizParamsStore } = this.page;
    return discountModeOf(bizParamsStore, takesStyleDiscount(bill.billType));
  }

  /** Takes the price and discount that a new line gets with these prices of the partner. */
  @action private takePrice(ofPartner: PartnerPrices = {}) {
    const { bill, dwxx, isSpecial, matModel } = this.page;
    const { price, discount } = newLinePrice({
      goods: { isSpecial, listPrice: this.price, discount: matModel?.discount },
      partner: { discount: dwxx?.discount, ...ofPartner },
      bill: { discount: bill.maindiscount },
      // Intended: scans take the discount in force instead. Here the user sees the discount and can change it.
      settings: { discountMode: this.discountMode, keepsLastDiscount: true },
    });
    this.discount = discount;
    this.setPrice(price);
  }

  // Lookups

  /** The response wins over a price typed meanwhile for new goods, but not over a newer lookup. Never rejects. */
  private async lookUp<Response>(request: Promise<Response>, apply: (response: Response) => void) {
    const isLatest = this.lookups.start();
    // Goods may go on the bill before the response.
    runInAction(() => {
      this.loadLastPriceFlag = false;
    });
    const response = await request.catch((error) => void kwlog(`price lookup: ${error}`));
    if (!isLatest()) return;
    runInAction(() => {
      const before = this.page.colorsizeSections;
      if (response) apply(response);
      if (this.page.colorsizeSections !== before) {
        this.takeBillPrices();
        this.keepTypedPrices(before);
      }
      this.loadLastPriceFlag = response !== undefined;
    });
  }

  /** Goods that are on the bill take no price of a lookup, so one that was typed for them stays, too. */
  private keepTypedPrices(before: Sections) {
    const items = before.flatMap(({ detailItems }) => detailItems);
    const typed = items.filter((item) => this.page.billLines.hasTypedPrice(item));
    this.page.colorsizeSections = mapItems(
      this.page.colorsizeSections,
      (item) => typed.find(({ key }) => key === item.key) ?? item,
    );
  }

  /** The partner, style and shop of a lookup; nothing without a partner and for a special-price style. */
  private get lookupParams() {
    const { bill, isSpecial, selectedSPUId, userStore } = this.page;
    if (!isIdSet(bill.dwid) || isSpecial) return undefined;
    return { dwid: bill.dwid, styleid: selectedSPUId, shopid: userStore.user?.invid };
  }

  private get usesLastPrice(): boolean {
    const { billType } = this.page.bill;
    return (
      this.page.bizParamsStore.getUseLastSalePrice() &&
      (hasPartnerHistory(billType) || isPurchaseKind(billType))
    );
  }

  async loadFixedDiscountPrice(type: Id | undefined): Promise<void> {
    const { api, bill, bizParamsStore } = this.page;
    const pricetype = sameId(type, DEFAULT_PRICE_TYPE) ? bizParamsStore.value('default_stdprice') : type;
    const params = this.lookupParams;
    if (!params || !isIdSet(pricetype)) return;
    if (!bizParamsStore.isFixDiscount() || !takesFixedPrices(bill.billType)) return;
    await this.lookUp(api.fetchFixedSalePrice({ ...params, pricetype }), ({ price, discount }) => {
      if (!numberOf(price) || !numberOf(discount)) return;
      this.takePrice({ fixedPrice: price });
    });
  }

  async loadLastPrice(): Promise<void> {
    const { billType, pk } = this.page.bill;
    const params = this.lookupParams;
    if (!params || billType === undefined || !this.usesLastPrice) return;
    const request = this.page.api.fetchLastPrice(billType, { ...params, ...(pk && { pk }) });
    const lookup = this.lookUp(request, ({ price, discount }) => {
      if (!numberOf(price) || !numberOf(discount)) return;
      this.lastPrice = numberOf(price);
      this.takePrice({ lastSale: { price, discount } });
    });
    await showLoadingBriefly(lookup);
  }

  async loadLastSkuPrice(): Promise<void> {
    const { billType } = this.page.bill;
    const params = this.lookupParams;
    if (!params || !this.usesLastPrice) return;
    const jsonParam = {
      dwId: params.dwid,
      styleId: params.styleid,
      shopId: params.shopid,
      bizType: skuPriceBizTypeOf(billType),
      priceType: isSalesKind(billType) ? priceTypeOf(this.priceTypeKey) : undefined,
    };
    await this.lookUp(this.page.api.fetchLastSkuPrice({ jsonParam }), ({ data: { rows = [] } = {} }) => {
      if (!rows.length) return;
      this.priceBySku(new Map(rows.map((row) => [colorSizeKey(row.colorId, row.sizeId), row])));
    });
  }

  // A style that is loaded again

  /** The prices as the user sees them, for `keep`. */
  get shown() {
    const { price, discount, priceTypeKey, lastPrice, loadLastPriceFlag } = this;
    return { header: { price, discount, priceTypeKey, lastPrice }, loadLastPriceFlag, listed: this.listed };
  }

  /** What the first prices of the rows depend on in the style's records. */
  private get listed() {
    return [this.page.matModel, ...this.skuPriceMap.values()].map((record) =>
      Object.entries(record ?? {}).filter(([field]) => /price|discount|special/i.test(field)),
    );
  }

  /** Restores the prices, unless those of the style's records have changed. Tells whether it did. */
  @action keep({ header, loadLastPriceFlag, listed }: StylePrices['shown']): boolean {
    if (!isSameValue(listed, this.listed)) return false;
    Object.assign(this, header);
    if (loadLastPriceFlag !== false) {
      // The last price is known. A second response would only replace typed prices.
      this.lookups.start();
      this.loadLastPriceFlag = loadLastPriceFlag;
    }
    return true;
  }

  // What the page and the bill read

  @computed get realPrice(): number {
    return numberOf(priceFields(this.price, this.discount, this.pricing).realprice);
  }

  hasListPrice(item: SizeItem): boolean {
    const { matModel } = this.page;
    const type = String(item.stdpricetype ?? '');
    return !matModel || numberOf(listPrice(matModel, type, this.skuPriceMap.get(colorSizeKeyOf(item)))) !== 0;
  }
}

/** Blocks entries while a request is pending, but not for a slow one's whole time. */
async function showLoadingBriefly(request: Promise<void>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise((resolve) => {
    timer = setTimeout(resolve, LAST_PRICE_TOAST_MS);
  });
  toast.loading();
  await Promise.race([request, limit]);
  clearTimeout(timer);
  toast.dismissLoading();
  await request;
}
