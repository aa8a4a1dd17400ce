import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { namedDays, type Period, type TimeRangeValue, valueOfPeriod } from '@client/base/date/periods';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { isRefusal } from '@client/base/request/KWError';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import type { WaitingLine, WaitingOrder, WaitingOrdersFilter } from '@client/contract/ordersToPick';
import type { Id } from '@client/contract/session';
import { PickingBillType, PickingOrderType } from '@client/contract/warehouse';
import { loadFilters, saveFilters } from '@client/vek-component/filter/savedFilters';
import type { Entity } from '@client/vek-component/form/fieldValues';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import type { QuantityChange, QuantityLimits } from '@client/vek-component/line-choice/LineChoice';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { action, makeObservable, observable, override, runInAction } from 'mobx';
import { announceSent } from '../send-goods/announceSent';
import { WmsApi } from '../WmsApi';
import {
  AUDIT_DET_MAX,
  type AuditTab,
  buildAuditTabParam,
  collectCheckedOrderDetIds,
  isDetailAuditView,
  isOverAuditLimit,
  type WmsAuditParam,
} from './detailAudit';
import { OrdersToPickStore } from './OrdersToPickStore';
import { buildSpecifiedLocatIds, type SpecifyLocatPriority } from './specifyLocats';
import { waitingFilters } from './waitingFilters';

const DATE_KEY = 'PickingGoodsStore-date';

/** The filters that are kept for each user and warehouse. */
const SAVED_FILTERS = ['shopIds', 'sellerIds', 'hasStock', 'invId'];

/** With the name of its dates on the day on which it was saved. */
const isSavedPeriod = recordOf<Period & { name?: TimeRangeValue }>();

/** What the host tells the list. */
export interface WaitingPickingParams {
  /** The warehouse. */
  invInfo?: { id?: Id; name?: string };
  /** The warehouse works with locations. */
  isWmsMode?: boolean;
  /** Sales bills can owe goods. */
  isSaleSeparate?: boolean;
  /** Styles start folded. */
  defaultFold?: boolean;
  /** The user may switch between orders and owed goods. */
  allowOrderSwitch?: boolean;
  /** The bill that the list first shows, and its date. */
  billNo?: string;
  prodate?: string;
  permission?: { hasSendGoodsPermission?: boolean; canAssignPicker?: boolean };
}

interface NewPickings {
  list: readonly WaitingOrder[];
  extraParams?: { combineFlag?: boolean; pickingSmartMode?: 0 | 1 };
}

/** The orders and owed goods that a warehouse has to pick. */
@injectable()
export class PickingGoodsStore extends OrdersToPickStore<WaitingOrder, WaitingLine> {
  protected readonly listName = 'waitPicking';
  @observable.ref params: WaitingPickingParams = {};

  @observable currentOrderType = PickingOrderType.saleOrder;
  @observable auditTab: AuditTab = 0;
  @observable.ref wmsAuditParam?: WmsAuditParam;
  /** The search text is the names of chosen styles, which the style filter sends. */
  @observable searchKeyFromStylePicker = false;
  @observable selectedPickerId = '';
  @observable selectedPickerName = '';
  @observable.ref selectedLocatIds: readonly number[] = [];
  /** Locations can be chosen. */
  @observable specifyLocatOn = false;
  /** The list shows what can be picked from the chosen locations. */
  @observable specifyLocatPageOn = false;
  /** The list fits the chosen locations. */
  @observable listRefreshReady = true;
  private initPromise: Promise<unknown> = Promise.resolve();

  constructor() {
    super();
    makeObservable(this);
    this.sortOptions = sortItemsOf([
      ['firstOrderTime', i18n.t('orderTime')],
      ['dwName', i18n.t('customer')],
      ['shopName', i18n.t('shopField')],
    ]);
  }

  /** Call before the first load. */
  open(params: WaitingPickingParams) {
    this.defaultFold = Boolean(params.defaultFold);
    const { billNo, prodate, isSaleSeparate } = params;
    runInAction(() => {
      this.params = params;
      if (isSaleSeparate) this.currentOrderType = PickingOrderType.owedGoods;
      if (billNo) this.searchKey = billNo;
      if (prodate) this.date = { start: prodate, end: new Date() };
    });
    this.initPromise = Promise.all([
      this.loadSavedValue(),
      this.loadWmsAuditParam(),
      // The filters of an earlier visit could hide the bill.
      ...(billNo ? [] : [this.loadSavedDate(), this.loadSavedFilter()]),
    ]);
    void this.loadSetting();
  }

  private async loadSavedDate() {
    const { name, start, end } = (await loadStored(DATE_KEY, isSavedPeriod)) ?? {};
    if (start && end) this.date = namedDays(name) ?? { start, end };
  }

  private get filterStorageKey(): string | undefined {
    const id = this.params.invInfo?.id;
    return id ? `PickingGoodsStore-filter-${id}` : undefined;
  }

  private async loadSavedFilter() {
    const key = this.filterStorageKey;
    if (key) this.restoreFilter(await loadFilters(key, this.filterConfigs));
  }

  private persistFilterSubset() {
    const key = this.filterStorageKey;
    if (!key) return;
    saveFilters(key, Object.fromEntries(SAVED_FILTERS.map((name) => [name, this.filterValue[name]])));
  }

  /** Without these settings the page offers no approval. */
  async loadWmsAuditParam() {
    const log = (reason: string) => GlobalData.provider?.kwlog?.(`PickingGoodsStore: ${reason}`);
    try {
      const { data } = await WmsApi.getWmsHomePageData({
        jsonParam: { targetInvId: this.params.invInfo?.id },
      });
      runInAction(() => {
        this.wmsAuditParam = data?.param;
      });
      if (!data?.param) log('qv-vek-wms-homePageData 未返回 param，明细审核模式降级为改造前形态');
    } catch (error) {
      log(
        `拉取 qv-vek-wms-homePageData 失败（${(error as Error)?.message ?? error}），明细审核模式降级为改造前形态`,
      );
    }
  }

  get isDetailAuditView(): boolean {
    return isDetailAuditView(this.wmsAuditParam);
  }

  /** An approval covers whole lines, whatever quantity is to be picked. */
  override get totalNum(): number {
    if (!this.isDetailAuditView) return super.totalNum;
    return decimalMath.plus(0, ...this.choice.chosen.map(({ line }) => line.planNum));
  }

  override get filterConfigs() {
    return waitingFilters();
  }

  protected limitsOf(
    { planNum, changeNum }: WaitingLine,
    { isTyped, ofGroup }: QuantityChange,
  ): QuantityLimits {
    return { lowest: isTyped || ofGroup ? 0 : changeNum, highest: planNum };
  }

  protected async requestPage(pageNo: number, pageSize: number) {
    await this.initPromise;
    const dwid = (this.filterValue['dwid'] as Entity | undefined)?.id;
    const filter = {
      ...this.query,
      ...(this.searchKeyFromStylePicker && { keyWord: undefined }),
      // No filter row shows the customer, who is chosen in the search.
      ...(dwid && { dwid }),
    };
    return this.requestOrders(filter, pageNo, pageSize);
  }

  protected requestOrders(filter: Partial<WaitingOrdersFilter>, pageNo: number, pageSize: number) {
    const targetInvId = this.params.invInfo?.id;
    const { invId = targetInvId } = this.filterParams as Partial<WaitingOrdersFilter>;
    const jsonParam = {
      targetInvId,
      invId,
      orderType: this.currentOrderType,
      ...filter,
      ...buildAuditTabParam(this.wmsAuditParam, this.auditTab),
      ...(this.specifyLocatPageOn && { specifiedLocatIds: this.specifiedLocatIds }),
    };
    return WmsApi.findWaitPickingOrders({ pageNo, pageSize, jsonParam });
  }

  @action protected override onPageLoaded() {
    this.listRefreshReady = true;
  }

  @override override setDate(date: Period) {
    super.setDate(date);
    const { start, end } = date;
    const data = start
      ? {
          start: dateUtil.stringFromDate(start),
          end: dateUtil.stringFromDate(end),
          name: valueOfPeriod(date),
        }
      : {};
    void localStorage.save({ key: DATE_KEY, data });
  }

  @override override setFilterValue(values: FormValues) {
    const clearsStyles = 'styleIds' in values && !(values['styleIds'] as Entity[] | undefined)?.length;
    if (this.searchKeyFromStylePicker && clearsStyles) {
      this.searchKey = '';
      this.searchKeyFromStylePicker = false;
    }
    super.setFilterValue(values);
    this.persistFilterSubset();
  }

  /** The styles chosen in the search, whose names become its text. */
  @action setFilterValueFromStylePicker(styleIds: readonly Entity[]) {
    const names = styleIds.map(({ name }) => name?.trim()).filter(Boolean);
    if (names.length) {
      this.searchKey = names.join(',');
      this.searchKeyFromStylePicker = true;
    }
    this.setFilterValue({ styleIds, dwid: undefined });
  }

  /** The customer chosen in the search, whose name becomes its text and replaces the styles that were chosen there. */
  @action searchCustomer(customer?: Entity) {
    const styles = this.searchKeyFromStylePicker && { styleIds: [] };
    this.searchKey = customer?.name ?? '';
    this.searchKeyFromStylePicker = false;
    this.setFilterValue({ dwid: customer, ...styles });
  }

  clearSearch() {
    this.searchCustomer(undefined);
  }

  get hasCheckedItems(): boolean {
    return this.choice.chosen.length > 0;
  }

  /** The orders of another tab have other lines, so nothing stays chosen. */
  @action private switchTab(change: () => void) {
    change();
    this.isCheckAll = false;
    this.choice.reset();
    this.list = [];
    void this.reloadChanged();
  }

  switchOrderType(type: PickingOrderType) {
    this.switchTab(() => {
      this.currentOrderType = type;
    });
  }

  switchAuditTab(tab: AuditTab) {
    this.switchTab(() => {
      this.auditTab = tab;
    });
  }

  /** Without a picker, whoever starts the picking becomes it. */
  @action setSelectedPicker({ id = '', name = '' }: Partial<Record<'id' | 'name', string>> = {}) {
    this.selectedPickerId = id;
    this.selectedPickerName = name;
  }

  @action setLocatPriority(priority: Pick<SpecifyLocatPriority, 'specifyLocatOn' | 'specifyLocatPageOn'>) {
    Object.assign(this, priority);
  }

  @action setSelectedLocatIds(ids: readonly number[]) {
    this.selectedLocatIds = [...ids];
  }

  @action selectLocatsAndReload(ids: readonly number[]) {
    this.setSelectedLocatIds(ids);
    this.listRefreshReady = false;
    void this.reloadChanged();
  }

  private get specifiedLocatIds() {
    return buildSpecifiedLocatIds(this.specifyLocatOn, this.selectedLocatIds);
  }

  protected override onSubmitted() {
    if (this.specifyLocatPageOn && this.selectedLocatIds.length)
      runInAction(() => {
        this.listRefreshReady = false;
      });
    this.setSelectedLocatIds([]);
  }

  /** Creates picking bills of the chosen lines. Undefined if that failed. */
  async createPickingOrder({ list, extraParams }: NewPickings) {
    const { specifiedLocatIds, selectedPickerId } = this;
    const result = await this.submitChosen(
      list,
      (rows, hashkey) =>
        WmsApi.createOrderPickingBills({
          jsonParam: {
            ...extraParams,
            rows,
            hashkey,
            targetInvId: this.params.invInfo?.id,
            ...(selectedPickerId && { assignStaffId: selectedPickerId }),
            ...(specifiedLocatIds && { specifiedLocatIds }),
          },
        }),
      'operationDone',
    );
    if (result) this.setSelectedPicker();
    return result?.data;
  }

  /** Delivers the chosen lines without picking them. Undefined if that failed. */
  async sendGoods({ list, extraParams }: NewPickings) {
    const { specifiedLocatIds } = this;
    const result = await this.submitChosen(
      list,
      (rows, hashkey) =>
        WmsApi.orderDirectDeliver({
          jsonParam: { ...extraParams, rows, hashkey, ...(specifiedLocatIds && { specifiedLocatIds }) },
        }),
      'deliverySucceeded',
    );
    if (result) announceSent(PickingBillType.Order);
    return result?.data;
  }

  /** Approves the chosen lines, or withdraws their approval. */
  async submitAuditDets(isWithdrawal: boolean) {
    const lines = this.choice.chosen.map(({ line }) => line);
    const orderDetIds = collectCheckedOrderDetIds(lines);
    if (!orderDetIds.length) return alertHelper.alert(i18n.t('auditNoSelection'));
    if (isOverAuditLimit(orderDetIds.length))
      return alertHelper.alert(i18n.t('auditOverLimit', { max: AUDIT_DET_MAX }));
    const send = isWithdrawal ? WmsApi.cancelVerifyPickingOrderDets : WmsApi.verifyPickingOrderDets;
    const outcome = await runWithLoading(
      () => send({ jsonParam: { orderType: this.currentOrderType, orderDetIds } }),
      {
        success: i18n.t('operationDone'),
        failure: ({ message }) =>
          alertHelper.alert(message || i18n.t(isWithdrawal ? 'auditCancelBlocked' : 'auditFailed')),
      },
    );
    if (!outcome.ok) {
      // A colleague may have picked some of the lines.
      if (isRefusal(outcome.error)) void this.reloadOrders();
      return;
    }
    this.endCheckAll();
    this.choice.reset(lines);
    await this.reload();
  }

  /** Replaces pieces of a line by other colours and sizes. The list keeps what else was chosen. */
  async changeSku(
    { styleId, orderId, orderDetId, orderType }: WaitingLine,
    chosen: readonly { colorId: Id; sizeId: Id; chooseNum: number }[],
  ) {
    const details = chosen.map(({ colorId, sizeId, chooseNum }) => ({
      styleId,
      colorId,
      sizeId,
      chgNum: chooseNum,
    }));
    const line = { orderId, orderDetId, orderType };
    await runWithLoading(
      () =>
        WmsApi.createPickingOrderChgSku({
          jsonParam: { targetInvId: this.params.invInfo?.id, details, ...line },
        }),
      { success: i18n.t('warehouseChangesSaved') },
    );
    await this.reloadOrders();
  }
}
