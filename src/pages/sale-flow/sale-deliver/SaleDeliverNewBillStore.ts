/*
 * Lists the goods that customers are owed, keeps what the user has checked and typed, and sends it
 * off as deliveries or to the wait-deliver list. `open` sets the mode, the filters and the order
 * before `load` fetches pages into `bills`, and the groups, lines and totals are derived from
 * those rows. Checked lines outlive a search: their bills stay in `bills.unlisted` and are read
 * again with the listed ones. `save` and `saveToWaitDeliver` build a different request for sales
 * bills and for orders, and drop the user's input only after the request has succeeded.
 */
import { injectable } from '@client/base/container/storeContainer';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { Submission } from '@client/base/request/Submission';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag, isNumber } from '@client/base/storage/shapes';
import { groupBy } from '@client/base/util/groupBy';
import { DeliverType } from '@client/contract/DeliverType';
import type { PassedWarning } from '@client/contract/operation';
import type { OwedBill } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import type { DeliveryResult } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import { type ChosenLine, linesOf } from '@client/vek-component/line-choice/LineChoice';
import type { SortItem } from '@client/vek-component/list/sortItems';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { saleKind } from '@/billing/kinds/sale';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import type { GatherSelection } from '@/pages/aggregate-search/GatherFunctionParams';
import type { CustomerObj } from '@/pages/information/customer-info/CustomerInfoParams';
import type { OwedDeliveryParams } from './deliverParams';
import { deliveryDetailsOf, orderDetailsOf, type SentLine, sentSkusOf } from './deliveryDetails';
import { deliverySuccess } from './deliverySuccess';
import { resolveDefaultDeliveShop } from './deliveShop';
import { fetchWaitDeliverTotal } from './fetchWaitDeliverTotal';
import { OwedCounts } from './OwedCounts';
import { isCharge, type OwedDetail, owedGroups } from './owedGroups';
import { SaleDeliverNewBillFilterStore } from './SaleDeliverNewBillFilterStore';

const SortTimeKey = 'SortTimeKey';
const SHOW_INVNUM_CACHE_KEY = 'showinvnumcachekey';

/** The chosen lines that go to one customer. */
export interface DeliverGroup {
  dwId: Id;
  dwName: string;
  lines: SentLine[];
}

/** A bill whose goods are all at 0 is not billed for the charges that belong to them. */
function groupsToSend(chosen: readonly DeliverGroup[]): DeliverGroup[] {
  // Judges one bill at a time. Goods at 0 with a freight charge are not due, but a bill of which
  // only charges are chosen is.
  const isDue = (ofBill: readonly SentLine[]) =>
    ofBill.some(({ detail, num }) => num > 0 && !isCharge(detail)) ||
    ofBill.every(({ detail }) => isCharge(detail));
  // A customer can have several bills. Only the bills that are not due lose their lines, and the
  // customer goes when none is left.
  const due = chosen
    .map((group) => ({
      ...group,
      lines: [...groupBy(group.lines, ({ detail }) => detail.bill.id).values()].filter(isDue).flat(),
    }))
    .filter(({ lines }) => lines.length > 0);
  // If no bill is due, the groups stay, so the request is still sent. Goods at 0 are taken out in
  // either case, which can leave a group without lines.
  return (due.length ? due : chosen).map((group) => ({
    ...group,
    lines: group.lines.filter(({ detail, num }) => num > 0 || isCharge(detail)),
  }));
}

/** The goods that customers are owed, and their delivery. */
@injectable()
export class SaleDeliverNewBillStore extends OwedCounts {
  /**
   * Decides which requests `save` and `saveToWaitDeliver` use. It has a value even if the page was
   * opened without a type, unlike `requestedType`.
   */
  @observable pageMode = DeliverType.Sale;
  /** What the page was opened with. */
  private requestedType?: DeliverType;
  readonly bills = new PagedRows<OwedBill>({
    // A bill that comes again on a later page is recognised by its id and listed once.
    keyOf: ({ id }) => id,
    keepsRows: true,
    // One checked line is enough to keep a bill that a new search no longer lists.
    isChosen: (bill) => linesOf(owedGroups([bill])).some((line) => this.choice.isChecked(line)),
    loadUnlisted: async (bills) => {
      const billIds = bills.map(({ id }) => id);
      // Bills out of sight are read with the same shop as the listed ones, so that their lines
      // report the same stock.
      const jsonParam = { billIds, ...this.stockFilter };
      const { data } = await this.api.fetchNewSaleDeliverList({ pageNo: 1, pageSize: 0, jsonParam });
      return data?.rows ?? [];
    },
  });
  @observable.ref sortItems: readonly SortItem[] = [];
  @observable totalOwingNum = 0;
  /** The quantity on the wait-deliver list. */
  @observable disTotalNum = 0;
  /** The last page of the list came with that quantity. */
  private listHasDisNum = false;
  @observable.ref deliveShop?: { id: string; name: string };
  /** The ids of the styles that are searched for, joined by ",". */
  @observable styleIds = '';
  /** The `styleIds` that the listed bills match. */
  @observable private listedStyleIds = '';
  /**
   * Several customers are joined by ",". Empty means all.
   */
  @observable dwId: Id = '';
  @observable searchText = '';
  /**
   * While it is set, the request asks for this bill alone and the other search fields have no
   * effect.
   */
  @observable searchBillId: Id = '';
  /** Bills also show the styles that are not searched for. */
  @observable showOtherSpu = false;
  /** The lines show the stock. */
  @observable showInv = true;
  /** The remarks that the user has changed, by bill. */
  readonly remarks = observable.map<string, string>();
  /** The ids of bills that were printed before their goods are delivered. */
  private readonly printed = new Set<string>();
  /**
   * Kept for the life of the store, because a repeated delivery can only be recognised by what an
   * earlier `save` has sent.
   */
  private readonly submission = new Submission();

  constructor(
    readonly api: SaleFlowApi,
    userStore: UserStore,
    bizParamsStore: BizParamsStore,
    readonly permissionSvc: PermissionSvc,
    scanDataSvc: ScanDataSvc,
    goodsDao: GoodsDao,
    readonly filterStore: SaleDeliverNewBillFilterStore,
  ) {
    super(userStore, bizParamsStore, scanDataSvc, goodsDao);
    makeObservable(this);
    // Without delivery from several shops it stays unset, and each bill shows the stock of its own
    // shop.
    if (bizParamsStore.isMultiDeliver()) this.deliveShop = resolveDefaultDeliveShop(userStore.user);
  }

  @computed get groups() {
    // Splitting an empty text gives one empty id, which matches no style. The case without a
    // search is therefore handled by `isShown`.
    const ids = this.listedStyleIds.split(',');
    const isShown = this.showOtherSpu || !this.listedStyleIds;
    return owedGroups(this.bills.rows, ({ id }) => isShown || ids.includes(id));
  }

  /**
   * Includes the bills that a search hides and the styles that are not shown, so that checked
   * lines are neither lost nor left out of the totals.
   */
  @computed protected get allLines() {
    return linesOf(owedGroups([...this.bills.rows, ...this.bills.unlisted]));
  }

  get permissionObj() {
    const { bill, billDetail, oweBillAnalysis, sendBillAnalysis, send } = permissionMap.sendGoods;
    const has = ({ id }: { id: string }) => this.permissionSvc.hasPermission(id);
    return {
      saleDeliverHistory: has(bill),
      saleDeliverHistoryDetails: has(billDetail),
      saleDeliverAnalyseTable: has(oweBillAnalysis),
      saleDeliverNewAnalyseTable: has(sendBillAnalysis),
      saleDeliverSendGoods: has(send),
    };
  }

  @computed get checkedTotalNum(): number {
    // Charges are no pieces: 3 pieces and a freight charge make 3. The leading 0 gives a sum when
    // nothing is chosen.
    const goods = this.choice.chosen.filter(({ line }) => !isCharge(line));
    return decimalMath.plus(0, ...goods.map(({ quantity }) => quantity));
  }

  get checkedRows(): OwedBill[] {
    // Lines of one bill hold the same object, so the set leaves each bill once.
    return [...new Set(this.choice.chosen.map(({ line }) => line.bill))];
  }

  get checkGroupData(): DeliverGroup[] {
    return this.groupsOf(this.choice.chosen);
  }

  /** The lines by customer. */
  groupsOf(lines: readonly ChosenLine<OwedDetail>[]): DeliverGroup[] {
    const byCustomer = groupBy(lines, ({ line }) => line.bill.dwId);
    // A group arises from its first line, so `chosen[0]` is there.
    return [...byCustomer].map(([dwId, chosen]) => ({
      dwId,
      dwName: chosen[0]!.line.bill.dwName,
      lines: chosen.map(({ line: detail, quantity: num }) => ({
        detail,
        num,
        otherSkus: this.otherSkusOf(detail),
      })),
    }));
  }

  remarkOf({ id, remark = '' }: OwedBill): string {
    // A remark that the user has emptied is an empty text and wins over the saved one. With `||`
    // the old text would come back.
    return this.remarks.get(id) ?? remark;
  }

  @action setRemark({ id }: OwedBill, text: string): void {
    this.remarks.set(id, text);
  }

  get hasChanges(): boolean {
    return this.choice.hasChanges || this.remarks.size > 0;
  }

  /** Loads the first or the next page, or all that is shown again. */
  async load(refresh = true): Promise<void> {
    // The dates move only before a first page. Later pages must ask for the same period or bills
    // would be skipped or repeated.
    if (refresh) this.filterStore.moveDatesOn();
    // Read before the request, since the user may change the search while it runs.
    // `listedStyleIds` must name what these rows were asked for.
    const { query, styleIds, searchBillId } = this;
    const fetchPage = async (page: PageRequest) => {
      const { jsonParam, ...sort } = query;
      const { data } = await this.api.fetchNewSaleDeliverList({
        ...page,
        ...sort,
        jsonParam: { ...jsonParam, ...this.stockFilter },
      });
      return {
        rows: data?.rows,
        show: action(() => {
          // A scanned bill shows all its styles, whatever else is still filled in.
          this.listedStyleIds = searchBillId ? '' : styleIds;
          const { owingNum, disNum } = data?.sum ?? {};
          this.totalOwingNum = numberOf(owingNum);
          // Null counts as given here and only a missing field does not. In that case the badge
          // keeps its number until the total is asked for.
          this.listHasDisNum = disNum !== undefined;
          if (disNum !== undefined) this.disTotalNum = numberOf(disNum);
          // Comes before the sharing, because checked lines hold stock even when hidden. Unchecked
          // first, they leave it to the listed bills.
          this.uncheckPrinted();
          this.shareStock();
        }),
      };
    };
    await this.bills.load(refresh, fetchPage, query);
    // The next pages do not ask for the total again.
    if (refresh && !this.listHasDisNum) await this.loadDisTotalNum();
  }

  async reloadShown(): Promise<void> {
    await this.bills.reloadShown();
    if (!this.listHasDisNum) await this.loadDisTotalNum();
  }

  /**
   * Printed bills stay checked while they are listed, because they are delivered next. Once a search hides them, the next
   * delivery or print is for others.
   */
  async onPrinted(bills: readonly OwedBill[]): Promise<void> {
    for (const { id } of bills) this.printed.add(id);
    await this.reloadShown();
  }

  private uncheckPrinted() {
    // A printed bill that is still listed is not touched. Of a hidden one all checked lines go,
    // and with them the mark that it was printed.
    const gone = this.choice.hidden.filter(({ bill }) => this.printed.has(bill.id));
    this.choice.check(gone, false);
    for (const { bill } of gone) this.printed.delete(bill.id);
  }

  /** The shop whose stock the bills show. A change of it reloads them. */
  private get stockFilter() {
    // Without a shop this is undefined, and spreading it adds nothing to the request.
    return this.deliveShop && { deliverInvId: this.deliveShop.id };
  }

  private get query() {
    // The two dates go out under other names and as text, so they are taken out of the rest, which
    // is sent as it is.
    const { prodate1, prodate2, ...filter } = this.filterStore.getFilterParam();
    const sort = this.sortItems.find(({ selected }) => selected);
    // Mode 1 is oldest first and mode 0 newest first. Without a selected item no order is sent.
    return {
      ...(sort && { orderBy: sort.key, orderByDesc: sort.sortMode !== 1 }),
      // A scanned bill is shown whatever else is searched for.
      jsonParam: this.searchBillId
        ? { billIds: [this.searchBillId] }
        : {
            ...(prodate1 && { proDateGte: String(prodate1) }),
            ...(prodate2 && { proDateLte: String(prodate2) }),
            ...filter,
            ...(this.dwId && { dwId: this.dwId }),
            ...(this.styleIds && { styleIds: this.styleIds }),
          },
    };
  }

  /** A failure, or a response without the quantity, leaves the badge as it is. */
  async loadDisTotalNum(): Promise<void> {
    // Takes the type that the page was opened with and not `pageMode`, so a page opened without
    // one asks for the total of all types.
    const total = await fetchWaitDeliverTotal(this.api, this.bizParamsStore, this.requestedType);
    runInAction(() => {
      // A total of 0 is a value and replaces the old number. Only a missing one keeps it.
      this.disTotalNum = total ?? this.disTotalNum;
    });
  }

  /** Opens the page for one customer or for all. The type defaults to the company's delivery mode. */
  async open(
    deliverType?: DeliverType,
    customer?: Pick<CustomerObj, 'id' | 'title'>,
    { shopId, shopName }: Pick<OwedDeliveryParams, 'shopId' | 'shopName'> = {},
  ): Promise<void> {
    const isSeparate = this.bizParamsStore.getUseSaleSeparate();
    const pageMode = deliverType ?? (isSeparate ? DeliverType.Sale : DeliverType.SaleOrder);
    this.requestedType = deliverType;
    runInAction(() => {
      this.pageMode = pageMode;
    });
    // Without a customer the former selection stays.
    if (customer) this.setSelection({ type: 'customer', items: [{ id: customer.id, name: customer.title }] });
    // `load` reads the filters and the order, so all of this must be done first. For one customer
    // the filters start without a limit, to show all that he is owed.
    await Promise.all([
      this.filterStore.start(pageMode, { showsAll: Boolean(customer) }),
      this.loadSortItem(),
      this.loadShowInv(),
    ]);
    // Set after `start`, which would otherwise have the last word on the filters.
    if (shopId) this.filterStore.changeFilterParam('shopId', shopId, shopName);
    // The bills of another mode or customer must not stay if the load fails.
    this.bills.clear();
    await this.load();
  }

  async loadSortItem(): Promise<void> {
    // Anything but a stored 1, also nothing at all, gives newest first.
    const sortMode = (await loadStored(SortTimeKey, isNumber)) === 1 ? 1 : 0;
    const title = i18n.t('_sort.by', { name: i18n.t('timeToSortBy') });
    runInAction(() => {
      this.sortItems = [{ title, sortHidden: false, selected: true, sortMode, key: 'optime' }];
    });
  }

  /** Reverses the order. */
  async onSortItemClick(): Promise<void> {
    runInAction(() => {
      // Builds new items, because the array is observed by reference and a change inside it would
      // go unnoticed. The list is not loaded here.
      this.sortItems = this.sortItems.map((item) => ({ ...item, sortMode: item.sortMode === 0 ? 1 : 0 }));
    });
    await localStorage.save({ key: SortTimeKey, data: this.sortItems[0]?.sortMode });
  }

  private async loadShowInv(): Promise<void> {
    const showInv = await loadStored(SHOW_INVNUM_CACHE_KEY, isFlag);
    runInAction(() => {
      // Nothing stored means that the stock is shown. A stored `false` is kept.
      this.showInv = showInv ?? true;
    });
  }

  /** Is kept for the next visit. */
  async setShowInv(showInv: boolean): Promise<void> {
    runInAction(() => {
      this.showInv = showInv;
    });
    await localStorage.save({ key: SHOW_INVNUM_CACHE_KEY, data: showInv });
  }

  @action setSelection({ type, items }: GatherSelection): void {
    // Ids 3 and 8 become "3,8". The kind that was not chosen is emptied, so a search for goods
    // drops the customer and the other way round.
    const ids = items.map(({ id }) => id).join();
    this.searchText = items.map(({ name }) => name).join();
    this.styleIds = type === 'goods' ? ids : '';
    this.dwId = type === 'customer' ? ids : '';
    // A scanned bill would hide what was searched for.
    if (items.length) this.searchBillId = '';
  }

  /** Shows one bill, or all without an id. */
  @action setBillId({ billId }: { billId: Id }): void {
    this.searchBillId = billId;
  }

  @action toggleOtherSpu(): void {
    this.showOtherSpu = !this.showOtherSpu;
    // The change alters which lines are shown, so the stock is shared out anew.
    this.shareStock();
  }

  @action setDeliveShop(deliveShop: { id: string; name: string }): void {
    this.deliveShop = deliveShop;
    // The stock of the former shop, which also the checked lines lose.
    this.stockShares.clear();
  }

  /** Returns the reason if someone else holds the lock. */
  async toggleLock(bill: OwedBill): Promise<string | undefined> {
    // The method is taken off `api` and called by itself, so both must work without their object.
    const change = this.isLocked(bill) ? this.api.unlockDeliverBill : this.api.lockDeliverBill;
    const { data } = await change({ jsonParam: { billId: bill.id } });
    // A refusal changes nothing on the server, so the bills are only read again after a success.
    if (!data?.lockedMsg) await this.reloadShown();
    return data?.lockedMsg;
  }

  /**
   * Delivers the groups, except customers whose goods are all at 0. Resolves with nothing if they were delivered by an
   * earlier attempt, whose response was lost.
   */
  async save(
    chosen: readonly DeliverGroup[],
    passed: PassedWarning = {},
  ): Promise<BillSuccessConfig | undefined> {
    const groups = groupsToSend(chosen);
    const shop = this.bizParamsStore.isMultiDeliver() ? this.deliveShop : undefined;
    const heads = groups.map(({ lines, ...head }) => {
      // Remarks repeat on every line of a bill and are sent once. Two bills with "a" and "b" give
      // the customer "a,b", and empty ones are left out.
      const remarks = lines.map(({ detail }) => this.remarkOf(detail.bill)).filter(Boolean);
      const deliverRemark = [...new Set(remarks)].join();
      // A customer gets one address, that of the first line. This relies on `groupsToSend` having
      // removed the bills that wait. A group without lines has none.
      const addr = lines[0]?.detail.bill.addr;
      return { lines, head: { ...head, addr, deliverRemark, ...(shop && { deliverInvId: shop.id }) } };
    });
    const isOrder = this.pageMode === DeliverType.SaleOrder;
    // The lines that this attempt delivers. After a lost response they tell a repeat from a
    // delivery of other goods.
    const marks = groups.flatMap(({ lines }) => lines.map(({ detail }) => detail.sku.id));
    // Both bodies are functions, so only the one for the current mode is built.
    const orders = () => heads.map(({ head, lines }) => ({ ...head, billList: orderDetailsOf(lines) }));
    const sales = () => heads.map(({ head, lines }) => ({ ...head, details: deliveryDetailsOf(lines) }));
    // An error leaves the method here, before anything is forgotten, so the user can try again
    // with the same input.
    const result: DeliveryResult<string | { billId: string }> | undefined = isOrder
      ? await this.submission.send({ jsonParam: orders(), ...passed }, this.api.saveSaleOrderDeliverDetail, {
          marks,
        })
      : await this.submission.send({ jsonParam: sales(), ...passed }, this.api.saveSaleDeliverDetail, {
          marks,
        });
    const detailsOf = (some: readonly DeliverGroup[]) =>
      some.flatMap(({ lines }) => lines.map(({ detail }) => detail));
    // Checked lines at 0 were left out on purpose. They would seem to be unsaved input.
    this.forget(detailsOf(chosen));
    // Only bills that were really sent lose their remark. A bill that was left out keeps the text
    // for its own delivery.
    this.forgetBills(detailsOf(groups));
    emitOnBoth('SaleDeliverBillDidChangedEvent', undefined);
    if (isOrder) saleKind.event?.emit();
    const customers = heads.map(({ head }) => head);
    return (
      result && deliverySuccess({ result, deliverType: this.pageMode, customers, again: 'SaleDeliverNewOwe' })
    );
  }

  /** Puts the lines on the wait-deliver list. */
  async saveToWaitDeliver(groups: readonly DeliverGroup[]): Promise<void> {
    // Charges cannot be set aside and lines at 0 have nothing to wait for, so neither is sent.
    const lines = groups
      .flatMap((group) => group.lines)
      .filter(({ detail, num }) => !isCharge(detail) && num > 0);
    const deliverInvId = this.deliveShop?.id;
    if (this.pageMode === DeliverType.SaleOrder) {
      // A line yields one entry for each colour and size that goes out, all with the ids of the
      // owed line. The bill's version goes along in `mainVer`.
      const skuDets = lines.flatMap((line) => {
        const { bill, style, sku } = line.detail;
        // Only a remark that the user has changed is sent. Otherwise it is undefined, unlike in
        // `save`, which falls back to the saved text.
        const deliverRemark = this.remarks.get(bill.id);
        const ids = { styleId: style.id, detIds: sku.id, mainVer: bill.ver, deliverRemark };
        return sentSkusOf(line).map(({ colorId, sizeId, chooseNum: disNum }) => ({
          ...ids,
          colorId,
          sizeId,
          disNum,
        }));
      });
      await this.api.saveOrderToWaitDeliver({
        jsonParam: { skuDets },
        ...(deliverInvId && { invId: deliverInvId }),
      });
    } else {
      // Colour and size are added only if others were chosen. Otherwise the id of the owed line
      // stands for them.
      const jsonParam = lines.flatMap((line) =>
        sentSkusOf(line).map(({ colorId, sizeId, chooseNum: disNum }) => ({
          detId: line.detail.sku.id,
          disNum,
          deliverRemark: this.remarks.get(line.detail.bill.id),
          ...(line.otherSkus && { colorId, sizeId }),
          ...(deliverInvId && { deliverInvId }),
        })),
      );
      await this.api.saveToWaitDeliver({ jsonParam });
    }
    // Covers all the given lines, also charges and those at 0, which would otherwise look like
    // unsaved input. The remarks go only for bills of which something was set aside.
    this.forget(groups.flatMap((group) => group.lines.map(({ detail }) => detail)));
    this.forgetBills(lines.map(({ detail }) => detail));
    await this.reloadShown();
  }

  @action private forgetBills(sent: readonly OwedDetail[]) {
    // Several lines may belong to one bill. Deleting it again does no harm.
    for (const { bill } of sent) {
      this.remarks.delete(bill.id);
      this.printed.delete(bill.id);
    }
  }
}
