/*
 * Holds the form in which a customer's return order is corrected and received. Loading an order
 * starts two background tasks: one finds the customer's price type and then the line prices, the
 * other finds a location if the order has none. Both discard answers that come too late, because
 * of a newer request or another order. Two ways lead out through `orderBody`: the receipt sends
 * prices, while saving a correction omits them. `setParams` has to run before the order opens,
 * since the items and the default price type depend on it.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { ReturnOrderBody, ReturnOrderRecord } from '@client/contract/customerReturnOrders';
import { ReturnNoticeState } from '@client/contract/returnNotices';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable } from 'mobx';
import { salesProfile } from '@/billing/billProfiles';
import type { LoadedBill } from '@/billing/billRecord';
import { CoreBillFormStore } from '@/billing/CoreBillFormStore';
import { LineCounter } from '@/billing/counting/LineCounter';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { type BillFormItem, BillFormItemType, BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, remarkItem, textItem } from '@/billing/items/itemMakers';
import { receiveReturnKind } from '@/billing/kinds/receiveReturn';
import { saleKind } from '@/billing/kinds/sale';
import { type BillLine, getSKUKey, type MatModel, type StyleGroup } from '@/billing/lines/billLine';
import { withCodes } from '@/billing/lines/lineCodes';
import { withBillNames } from '@/billing/lines/plainLine';
import type { SumGroups } from '@/billing/money/bottomSums';
import { priceLine } from '@/billing/money/priceLine';
import { billWideDiscount, hasSkuPrices, listPrice } from '@/billing/money/pricing';
import { realPriceOf } from '@/billing/money/rounding';
import type { SaveExtra } from '@/billing/save/BillSaver';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import type { KeptInput } from '@/billing/save/keptInput';
import { CustomerApi } from '@/core/api/CustomerApi';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { returnLocationOf } from '../returnLocationOf';
import type { ReturnBizParams } from './flowRoutes';
import { loadPaidPrices } from './paidPrices';
import { ReceiveReturnApi } from './ReceiveReturnApi';

/** The price types of customers who have none of their own. */
const NO_TYPE = ['', '0', '9'];

/** Names a line of the order. Lines may come without an id. */
const lineIdOf = (line: BillLine): string => String(isIdSet(line.pk) ? line.pk : getSKUKey(line));

/**
 * The server's record, with its lines replaced by the form that the billing code works with.
 * `requestBill` does that conversion.
 */
type LoadedOrder = Omit<ReturnOrderRecord, 'details'> & LoadedBill;

/** Checks the goods of a customer's return order, corrects the order, and takes the goods in. */
@injectable()
export class ReceiveReturnGoodsFormStore extends CoreBillFormStore<LoadedOrder> {
  /**
   * MobX tracks the reference only, so a change inside the object would go unnoticed. `setParams`
   * therefore assigns a new one.
   */
  @observable.ref params: { bizParams?: Partial<ReturnBizParams> } = {};
  readonly counter = new LineCounter(this);
  /** The prices that the lines got without the user, by `lineIdOf`. */
  private givenPrices = new Map<string, number>();
  /** Settles when the lines have the customer's prices, or there are none. */
  private pricesLoaded: Promise<void> = Promise.resolve();
  /**
   * Prices and locations count their requests separately, so a new location request doesn't make a
   * running price request outdated.
   */
  private readonly priceRequests = new LatestRequest();
  private readonly locationRequests = new LatestRequest();

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    // The base class is built first; `configure` below then adjusts it to returns on top of the
    // sales profile.
    super(dao, params, app, scan);
    makeObservable(this);
    this.configure({
      ...salesProfile,
      billType: receiveReturnKind.type,
      prices: 'sale',
      title: i18n.t('customerReturn'),
      pageState: undefined,
      quickBill: false,
      // A function, so the right is checked when it is needed and not just once at construction.
      moneyRight: () => params.isSalesshowmoney(),
      chargesKey: undefined,
      defaultPayKey: undefined,
      keepsPayments: true,
      keepsCodes: true,
      countsPieces: true,
      keepsInput: true,
      // The goods come back with a sales bill, whose id is unknown here.
      emitChanged: () => saleKind.event.emit(),
    });
  }

  @action setParams(bizParams: Partial<ReturnBizParams>) {
    this.params = { bizParams };
  }

  /**
   * Compared as text, so it doesn't matter whether the flag arrives as a number or a string.
   */
  get isReceived(): boolean {
    return String(this.getModel().flag) === ReturnNoticeState.completed;
  }
  /**
   * Without a `pk` no order is loaded yet, and that counts as not open. Editing, drafts and kept
   * input depend on this.
   */
  get isOpen(): boolean {
    const { pk, flag } = this.getModel();
    return Boolean(pk) && !this.isReceived && String(flag) !== ReturnNoticeState.voided;
  }

  protected buildItems(order?: LoadedOrder): BillFormItem[] {
    const { t } = i18n;
    const groupName = BillFormSectionType.basic;
    // Two sets of options for the fields below: `fact` is for what the user can't edit here, and
    // `own` for what he may correct while the order is open.
    const fact = { disabled: true, groupName };
    const own = { disabled: !this.isOpen, groupName };
    // The price type starts without a value even when an order is given, because `loadPriceType`
    // fills it in later.
    return [
      choiceItem(order, { key: 'dwid', title: t('customerField'), ...fact }),
      choiceItem(order, { key: 'shopid', title: t('receivedReturnShop'), ...fact }),
      choiceItem(order, {
        key: 'invid',
        title: t('receivingWarehouse'),
        placeholder: t('selectReceivingWarehouse'),
        isRequired: true,
        ...own,
      }),
      choiceItem(order, { key: 'wmsLocatId', title: t('location'), ...fact }),
      choiceItem(order, { key: 'deliver', title: t('salesperson'), ...fact }),
      ...(this.params.bizParams?.isVavUzo
        ? []
        : [choiceItem(undefined, { key: 'pricetype', title: t('priceType'), ...fact })]),
      textItem(order, { key: 'receiverAddress', title: t('address'), ...own }),
      textItem(order, { key: 'logisBillno', title: t('returnWaybillNo'), takesCodes: true, ...own }),
      remarkItem(order, { title: t('note'), type: BillFormItemType.input, needCopy: true, ...own }),
    ];
  }

  protected async requestBill(pk: string): Promise<LoadedOrder> {
    const { data } = await ReceiveReturnApi.getReturnGoodsDetail({ pk, confirmBack: '1' });
    // A missing order makes loading fail, where otherwise an empty form would appear.
    if (!data) throw new Error(`return order ${pk} is missing`);
    return { ...data, details: data.details?.map(withBillNames) };
  }

  protected afterLoad(order: LoadedOrder) {
    // Not awaited, so the form appears before the prices are there. The promise is kept for
    // `save`, and as errors are caught here, failed price loading doesn't block saving.
    this.pricesLoaded = this.loadPriceType().catch((error) => kwlog(`loadPriceType: ${error}`));
    // Empty, missing and "0" all count as no location, while an order that already names one keeps
    // it.
    if (!Number(order.wmsLocatId)) void this.loadDefaultWmsLocat(order.invid);
  }

  protected get keptInput(): KeptInput {
    return {
      head: true,
      counter: this.mayBeStored ? undefined : this.counter,
      lineFields: ['num', 'price', 'discount', 'realprice'],
    };
  }

  /** The quantities and prices that the user has typed stay, too, since they say what has arrived. */
  async reopen(): Promise<LoadedOrder> {
    // Both snapshots must be taken before the order is loaded again, which replaces the lines and
    // the model.
    const { skus } = this;
    const before = this.getModel();
    const order = await super.reopen();
    // If the order was received or voided in the meantime, what the server has now stands and
    // nothing typed is put back.
    if (!this.isOpen) return order;
    const warehouseId = this.items.get('invid')?.paramValue ?? '';
    // The user's warehouse has outlived the reload but differs from the order's, so the location
    // belonging to the order's warehouse would be wrong.
    if (!sameId(warehouseId, order.invid)) void this.loadDefaultWmsLocat(warehouseId);
    // Compares three states of a line: as first loaded, as shown before the reload, and as loaded
    // now. Loaded 5, typed 3 and now 4 gives 3, because the user changed it. Loaded 5, still
    // showing 5 and now 4 gives 4. A line missing from either earlier state gets no override.
    this.prices.reprice((line) => {
      const isSame = (one: BillLine) => lineIdOf(one) === lineIdOf(line);
      const loaded = before.details?.find(isSame);
      const shown = skus.find(isSame);
      if (!loaded || !shown) return undefined;
      const entered = (field: 'num' | 'price') =>
        numberOf(shown[field]) === numberOf(loaded[field]) ? {} : { [field]: shown[field] };
      return { ...entered('num'), ...entered('price') };
    });
    return order;
  }

  /**
   * Drafts hold corrections, so an order that is received or voided takes none.
   */
  fitsBill(draft: DraftRecord): boolean {
    return this.isOpen && super.fitsBill(draft);
  }

  protected takeContent(draft: DraftRecord) {
    super.takeContent(draft);
    // A draft can bring another warehouse than the order has, and the location has to follow it.
    const warehouseId = this.items.get('invid')?.paramValue ?? '';
    if (!sameId(warehouseId, this.getModel().invid)) void this.loadDefaultWmsLocat(warehouseId);
  }

  // The receiving warehouse

  /** Goods come in at the location that the warehouse has for returns. A failure leaves the location empty. */
  async loadDefaultWmsLocat(invid: Id): Promise<void> {
    // Started before anything else, so the answer to an earlier request can no longer fill in the
    // location of a previous warehouse.
    const isNewest = this.locationRequests.start();
    // The old location is cleared at once. Otherwise it would stand beside the new warehouse until
    // the answer arrives, or for good if the request fails.
    this.input.fillIn(() => this.applyLocatToFormHead({ id: '', name: '' }));
    const location = await returnLocationOf(invid).catch((error) => kwlog(`loadDefaultWmsLocat: ${error}`));
    if (location && isNewest()) this.input.fillIn(() => this.applyLocatToFormHead(location));
  }

  // Prices

  /** Shows the customer's price type, and gives the lines its prices. */
  async loadPriceType(): Promise<void> {
    // Remembered to notice after the requests whether the form shows another order by then.
    const { pk } = this.getModel();
    const dwid = this.customerItemValue;
    // Both requests run at the same time. Without a customer just the price types are loaded.
    const [types, customer] = await Promise.all([
      container.resolve(GoodsBaseDataApi).getPriceType(),
      isIdSet(dwid)
        ? container
            .resolve(CustomerApi)
            .getCustomerMessage({ pk: String(dwid), action: 'edit', needAddressBook: '0' })
        : undefined,
    ]);
    if (pk !== this.getModel().pk) return;
    // A customer with type "3" keeps it. With "0", or when no customer was loaded, the default
    // from the business parameters is used, which may be missing too.
    const own = String(customer?.pricetype ?? '');
    const sid = NO_TYPE.includes(own) ? this.params.bizParams?.default_stdprice : own;
    const type = types.dataList?.find((one) => sameId(one.sid, sid));
    // An unknown type leaves the field blank, but its id is still used for the prices below.
    this.input.fillIn(() =>
      this.items.update('pricetype', { value: type?.name ?? '', paramValue: type?.sid ?? '' }),
    );
    // A received order keeps the prices that it was received at.
    if (sid === undefined || this.isReceived) return;
    // A discount of 0 would make all goods free, so it falls back to 1, which leaves prices
    // unchanged.
    const discount = billWideDiscount({ customer: { id: dwid ?? '', discount: customer?.discount } }) || 1;
    await this.loadPrice(sid, discount);
  }

  /**
   * Gives the lines what the customer last paid or, for goods that he has never bought, his price. Styles without either
   * keep the order's own, and so do lines that the user has priced meanwhile.
   */
  async loadPrice(pricetype: Id, discount = 1): Promise<void> {
    const isNewest = this.priceRequests.start();
    const { pk, invid, details = [] } = this.getModel();
    const dwid = this.customerItemValue ?? '';
    const shopid = this.items.get('shopid')?.paramValue ?? '';
    await this.loadMatsFormDB();
    const styleids = this.skus.map((line) => line.mat_propdres_styleid).join();
    const [{ dataList = [] }, paidFor] = await Promise.all([
      ReceiveReturnApi.getSalePrices({ dwid, shopid, styleids, pricetype }),
      loadPaidPrices({ dwid, shopid, invid }, this.spus),
    ]);
    // Two different checks: a newer price request may have started, or another order may have been
    // opened. In both cases nothing has been changed yet, so the result can simply be dropped.
    if (!isNewest() || pk !== this.getModel().pk) return;
    // The prices as the order came, needed to tell lines that the user has priced from untouched
    // ones.
    const loaded = new Map(details.map((line) => [lineIdOf(line), numberOf(line.price)]));
    this.givenPrices = new Map();
    // The price of the exact size goes before that of the style. Undefined means that no price is
    // known, and the line then stays as it is.
    const ownPrice = (line: BillLine, goods?: MatModel) => {
      const ofStyle = dataList.find(({ styleId }) => sameId(styleId, line.mat_propdres_styleid))?.price;
      const ofSize =
        goods && hasSkuPrices(goods)
          ? listPrice(goods, String(pricetype), this.matSkuPriceMap.get(getSKUKey(line)))
          : undefined;
      // With `??` a listed price of 0 counts as a price and does not fall through to the style.
      const listed = ofSize ?? ofStyle;
      return listed === undefined ? undefined : { price: listed, discount };
    };
    const withPrices = (group: StyleGroup): StyleGroup => {
      const lines = group.details.map((line) => {
        const paid = paidFor(line) ?? ownPrice(line, group.matModel);
        if (!paid) return line;
        // Sales round discounted prices, so this is what the customer paid.
        const price = realPriceOf(paid, this.sysSetting);
        // Recorded even if the line keeps the user's price. Say the order came with 50, the user
        // typed 48 and the customer's price is 45: the line stays at 48, and `hasNewPrices`
        // compares it with 45 and reports a change.
        this.givenPrices.set(lineIdOf(line), price);
        // The price differs from the loaded one, so it was changed while the requests ran and is
        // left alone.
        if (numberOf(line.price) !== loaded.get(lineIdOf(line))) return line;
        // The discount is already contained in the price. A price of 100 at 0.9 has become 90
        // here, and keeping 0.9 would deduct it again and give 81.
        return priceLine({ ...line, price, discount: 1 }, this.sysSetting);
      });
      // The style's header shows the prices of its first line; a group without lines gets
      // undefined.
      const { price, realprice } = lines[0] ?? {};
      return { ...group, price, discount: 1, realprice, details: lines };
    };
    this.input.fillIn(() => this.updateGroups(withPrices));
  }

  /** Whether the user has changed a price, which only the receipt saves. */
  get hasNewPrices(): boolean {
    const { details = [] } = this.getModel();
    // A line is compared with the price given by `loadPrice` or, if it got none, with the one the
    // order came with. Prices that were filled in automatically thus don't count as changes.
    return this.skus.some((line) => {
      const loaded = details.find((one) => lineIdOf(one) === lineIdOf(line))?.price;
      return numberOf(line.price) !== (this.givenPrices.get(lineIdOf(line)) ?? numberOf(loaded));
    });
  }

  get bottomSumItems(): SumGroups {
    return super.bottomSumItems.slice(0, 2);
  }

  // Saving

  private orderBody(toLine: (line: BillLine) => object, extra: SaveExtra) {
    // Shared by the receipt and the correction. They differ in `toLine`, which adds the fields
    // that a line gets beyond the common ones.
    const { pk, version } = this.getModel();
    const items = [...this.fromItemsMap.values()].map(({ key, paramValue }) => [key, paramValue]);
    // All goods of the order come in, whether their tags were read or not.
    const lines = this.counter.hasCounts
      ? this.counter.toSent(this.skuDetails, ({ num }) => numberOf(num))
      : this.skuDetails;
    const details = lines.map((line, rowid) => {
      // Prices and totals are taken out here, so they are sent only if `toLine` puts them back.
      const { price: _price, realprice: _realprice, total: _total, ...sent } = withCodes(line);
      // `rowid` is the position among the lines that are sent, starting at 0. `toLine` is spread
      // last, so its price wins.
      return { ...sent, rowid, num: numberOf(line.num), ...toLine(line) };
    });
    // The form's fields come first, so none of them can replace `pk`, `version` or the lines.
    // `extra` comes last and can.
    return {
      ...Object.fromEntries(items),
      enableSkip: extra.skipMsgIds ? 1 : 0,
      action: 'edit',
      pk,
      version,
      details,
      ...extra,
    } as unknown as ReturnOrderBody & { enableSkip?: 0 | 1; skipMsgIds?: string };
  }

  async save(extra?: SaveExtra): Promise<BillSuccessConfig> {
    // Without this wait a quick user would receive the goods at the order's own prices while the
    // customer's prices are still on their way.
    await this.pricesLoaded;
    return super.save(extra);
  }

  /** Takes the goods in at the prices that the amounts of the lines are computed with. */
  protected sendBill(extra: SaveExtra): Promise<unknown> {
    // With a price of 100 and a real price of 90, the line is sent at 90. The plain price is used
    // when there is no real price.
    const jsonparam = this.orderBody(
      ({ price, realprice = price }) => ({ price: numberOf(realprice) }),
      extra,
    );
    return ReceiveReturnApi.confirmReturnOrder({ jsonparam });
  }

  /** Saves the changed order, which keeps its prices. */
  async modifyOrder(extra: SaveExtra = {}): Promise<void> {
    // The empty object adds no price to the lines, so the request carries none and new prices on
    // the screen are not saved by it.
    await ReceiveReturnApi.updateReturnOrder({ jsonParam: this.orderBody(() => ({}), extra) });
    // Set after the request, so a call that throws leaves the draft with the user's corrections in
    // place.
    this.draft.dropOnStop = true;
  }
}
