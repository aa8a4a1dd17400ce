import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isNumber } from '@client/base/storage/shapes';
import { transferToGBK } from '@client/base/util/appUtils';
import { sameId } from '@client/base/util/sameId';
import { DeliverType } from '@client/contract/DeliverType';
import type { OwedBill, OwedSku } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import type { DeliveryBody, OrderDeliveryBody } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import { countOnto } from '@client/vek-component/counting/countOnto';
import { LineChoice } from '@client/vek-component/line-choice/LineChoice';
import type { SortItem } from '@client/vek-component/list/sortItems';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { saleKind } from '@/billing/kinds/sale';
import type { TagLine } from '@/billing/rfid/RFIDResultProps';
import type { BillSuccessConfig } from '@/billing/save/BillSuccessConfig';
import { PagedRows } from '@/components/page-tableview/PagedRows';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import type { GatherSelection } from '@/pages/aggregate-search/GatherFunctionParams';
import type { CustomerObj } from '@/pages/information/customer-info/CustomerInfoParams';
import { claimReads, type FailedRead, type TagRead } from './claimReads';
import { deliverySuccess } from './deliverySuccess';
import { resolveDefaultDeliveShop } from './deliveShop';
import { type OwedDetail, type OwedHead, owedGroups } from './owedGroups';
import { SaleDeliverNewBillFilterStore } from './SaleDeliverNewBillFilterStore';

const SortTimeKey = 'SortTimeKey';

/** A colour and size that is sent in place of the owed one. */
export interface OtherSku {
  colorId: Id;
  sizeId: Id;
  colorName: string;
  sizeName: string;
  chooseNum: number;
}

/** The chosen lines that go to one customer. */
export interface DeliverGroup {
  dwId: Id;
  dwName: string;
  addr: string;
  deliverRemark: string;
  lines: { detail: OwedDetail; num: number }[];
}

export type OwedRead = FailedRead<TagRead & { line: TagLine }>;

const keyOf = (styleId: Id, colorId: Id | undefined, sizeId: Id | undefined) =>
  [styleId, colorId, sizeId].join('_');
const skuKeyOf = ({ style, sku }: OwedDetail) => keyOf(style.id, sku.colorId, sku.sizeId);
const isCharge = ({ style }: OwedDetail) => Number(style.special) === 1;

/** The quantity that waits for delivery already, or all that is owed. */
const plannedNum = ({ disNum, owingNum }: OwedSku) => numberOf(disNum) || numberOf(owingNum);

/** The goods that customers are owed, and how much of each line goes out now. */
@injectable()
export class SaleDeliverNewBillStore {
  @observable pageMode = DeliverType.Sale;
  readonly bills = new PagedRows<OwedBill>();
  @observable.ref sortItems: readonly SortItem[] = [];
  @observable totalOwingNum = 0;
  /** The quantity on the wait-deliver list. */
  @observable disTotalNum = 0;
  @observable.ref deliveShop?: { id: string; name: string };
  /** The ids of the styles that are searched for, joined by ",". */
  @observable styleIds = '';
  @observable dwId: Id = '';
  @observable searchText = '';
  @observable searchBillId: Id = '';
  @observable searchBillNo = '';
  /** Bills also show the styles that are not searched for. */
  @observable showOtherSpu = false;
  /** The remarks that the user has changed, by bill. */
  readonly remarks = observable.map<string, string>();
  /** What is sent in place of a line's own colour and size, by line. */
  readonly otherSkus = observable.map<string, readonly OtherSku[]>([], { deep: false });
  /** The tags that were counted on a line. */
  private readonly uniCodes = new Map<string, readonly string[]>();

  readonly choice = new LineChoice<OwedDetail, OwedHead>(() => this.groups, {
    idOf: ({ sku }) => sku.id,
    startOf: (detail) => this.startOf(detail),
    limitsOf: (detail) => ({ highest: this.limitOf(detail) }),
    canCheck: ({ bill }) => !this.isLockedByOthers(bill),
  });

  constructor(
    readonly api: SaleFlowApi,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    readonly permissionSvc: PermissionSvc,
    readonly scanDataSvc: ScanDataSvc,
    readonly goodsDao: GoodsDao,
    readonly filterStore: SaleDeliverNewBillFilterStore,
  ) {
    makeObservable(this);
    if (bizParamsStore.isMultiDeliver()) this.deliveShop = resolveDefaultDeliveShop(userStore.user);
  }

  @computed get groups() {
    const ids = this.styleIds.split(',');
    const isShown = this.showOtherSpu || !this.styleIds;
    return owedGroups(this.bills.rows, ({ id }) => isShown || ids.includes(id));
  }

  /** A line may take more than it owes. */
  get canOverSend(): boolean {
    return !this.bizParamsStore.getUseSaleSeparate() && this.bizParamsStore.canSuperDeliver();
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
    const goods = this.choice.chosen.filter(({ line }) => !isCharge(line));
    return decimalMath.plus(0, ...goods.map(({ quantity }) => quantity));
  }

  /** Other charges are chosen, which can be sent without goods. */
  get hasSpecialGoods(): boolean {
    return this.choice.chosen.some(({ line }) => isCharge(line));
  }

  get checkedRows(): OwedBill[] {
    return [...new Set(this.choice.chosen.map(({ line }) => line.bill))];
  }

  /** The chosen lines by customer. */
  get checkGroupData(): DeliverGroup[] {
    const groups = new Map<string, DeliverGroup>();
    for (const { line: detail, quantity: num } of this.choice.chosen) {
      const { dwId, dwName, addr } = detail.bill;
      const group = groups.get(dwId) ?? { dwId, dwName, addr, deliverRemark: '', lines: [] };
      group.lines.push({ detail, num });
      groups.set(dwId, group);
    }
    return [...groups.values()].map((group) => {
      const remarks = group.lines.map(({ detail }) => this.remarkOf(detail.bill)).filter(Boolean);
      return { ...group, deliverRemark: [...new Set(remarks)].join() };
    });
  }

  remarkOf({ id, remark }: OwedBill): string {
    return this.remarks.get(id) ?? remark;
  }

  @action setRemark({ id }: OwedBill, text: string): void {
    this.remarks.set(id, text);
  }

  /** Loads the first or the next page, or all that is shown again. */
  async load(refresh = true): Promise<void> {
    await this.bills.load(refresh, ({ pageNo, pageSize }) => this.request(pageNo, pageSize));
    if (refresh) await this.loadDisTotalNum();
  }

  async reloadShown(): Promise<void> {
    await this.bills.reloadShown();
    await this.loadDisTotalNum();
  }

  private async request(pageNo: number, pageSize: number) {
    const { prodate1, prodate2, ...filter } = this.filterStore.getFilterParam();
    const sort = this.sortItems.find(({ selected }) => selected);
    const { data } = await this.api.fetchNewSaleDeliverList({
      pageNo,
      pageSize,
      ...(sort && { orderBy: sort.key, orderByDesc: sort.sortMode === 1 ? 0 : 1 }),
      jsonParam: {
        deliverType: this.pageMode,
        // A scanned bill or a chosen customer is shown whole.
        ...(!this.searchBillId && { proDateGte: String(prodate1 ?? ''), proDateLte: String(prodate2 ?? '') }),
        ...filter,
        ...(this.searchBillId && { billIds: [this.searchBillId] }),
        ...(this.dwId && { dwId: this.dwId }),
        ...(this.styleIds && { styleIds: this.styleIds }),
        ...(this.deliveShop && { deliverInvId: this.deliveShop.id }),
      },
    });
    return {
      rows: data?.rows,
      show: action(() => {
        this.totalOwingNum = numberOf(data?.sum?.owingNum);
      }),
    };
  }

  /** A failure leaves the badge as it is. */
  async loadDisTotalNum(): Promise<void> {
    try {
      const { data } = await this.api.fetchNewSaleDeliverDisNum({
        jsonParam: { deliverType: this.pageMode },
      });
      runInAction(() => {
        this.disTotalNum = numberOf(data?.disNum);
      });
    } catch (error) {
      kwlog(`loadDisTotalNum: ${error}`);
    }
  }

  /** Starts the page, for one customer or for all. Without a type, the company's way to deliver decides. */
  async open(deliverType?: DeliverType, customer?: Pick<CustomerObj, 'id' | 'title'>): Promise<void> {
    const isSeparate = this.bizParamsStore.getUseSaleSeparate();
    const pageMode = deliverType ?? (isSeparate ? DeliverType.Sale : DeliverType.SaleOrder);
    runInAction(() => {
      this.pageMode = pageMode;
    });
    if (customer) this.setSelection({ type: 'customer', items: [{ id: customer.id, name: customer.title }] });
    await Promise.all([this.filterStore.start(pageMode), this.loadSortItem()]);
    await this.load();
  }

  async loadSortItem(): Promise<void> {
    const sortMode = (await loadStored(SortTimeKey, isNumber)) === 1 ? 1 : 0;
    const title = i18n.t('_sort.by', { name: i18n.t('time2') });
    runInAction(() => {
      this.sortItems = [{ title, sortHidden: false, selected: true, sortMode, key: 'optime' }];
    });
  }

  /** Reverses the order. */
  async onSortItemClick(): Promise<void> {
    runInAction(() => {
      this.sortItems = this.sortItems.map((item) => ({ ...item, sortMode: item.sortMode === 0 ? 1 : 0 }));
    });
    await localStorage.save({ key: SortTimeKey, data: this.sortItems[0]?.sortMode });
  }

  @action setSelection({ type, items }: GatherSelection): void {
    const ids = items.map(({ id }) => id).join();
    this.searchText = items.map(({ name }) => name).join();
    this.styleIds = type === 'goods' ? ids : '';
    this.dwId = type === 'customer' ? ids : '';
  }

  /** Shows one bill, or all without an id. */
  @action setBillId({ billId, billNo = '' }: { billId: Id; billNo?: string }): void {
    this.searchBillId = billId;
    this.searchBillNo = billNo;
  }

  @action toggleOtherSpu(): void {
    this.showOtherSpu = !this.showOtherSpu;
  }

  @action setDeliveShop(deliveShop: { id: string; name: string }): void {
    this.deliveShop = deliveShop;
  }

  // Quantities

  private startOf(detail: OwedDetail): number {
    if (isCharge(detail)) return numberOf(detail.sku.owingNum);
    const { isPDA, RFIDBill, isWmsAutoFillOwe } = this.userStore;
    return !isWmsAutoFillOwe && (isPDA || RFIDBill) ? 0 : plannedNum(detail.sku);
  }

  /** The quantity of a line that is sent as other colours and sizes is changed there. */
  private limitOf({ sku }: OwedDetail): number {
    const others = this.otherSkus.get(sku.id);
    if (others) return decimalMath.plus(0, ...others.map(({ chooseNum }) => chooseNum));
    return this.canOverSend ? Number.POSITIVE_INFINITY : numberOf(sku.owingNum);
  }

  private get goodsLines(): OwedDetail[] {
    return this.choice.lines.filter((line) => !isCharge(line));
  }

  private roomOf(line: OwedDetail): number {
    return Math.max(0, decimalMath.minus(this.limitOf(line), this.choice.quantityOf(line)));
  }

  /** Sends the line as the given colours and sizes, among which may be its own. */
  @action setOtherSkus(line: OwedDetail, sent: readonly OtherSku[]): void {
    const { id, colorId, sizeId } = line.sku;
    const hasOthers = sent.some((sku) => !sameId(sku.colorId, colorId) || !sameId(sku.sizeId, sizeId));
    if (hasOthers) this.otherSkus.set(id, sent);
    else this.otherSkus.delete(id);
    this.choice.setQuantity(line, decimalMath.plus(0, ...sent.map(({ chooseNum }) => chooseNum)));
    this.choice.check([line], sent.length > 0);
  }

  @action private setQuantities(quantityOf: (line: OwedDetail) => number): void {
    this.otherSkus.clear();
    this.uniCodes.clear();
    for (const line of this.goodsLines) this.choice.setQuantity(line, quantityOf(line));
  }

  updateCountBySale(): void {
    this.setQuantities(({ sku }) => numberOf(sku.owingNum));
  }

  /** Shares the stock out over the lines, starting with the oldest bill. */
  updateCountByStock(): void {
    const rest = new Map(this.goodsLines.map(({ sku }) => [sku.matId, numberOf(sku.invNum)]));
    const nums = new Map<string, number>();
    const byAge = [...this.goodsLines].sort((a, b) => a.bill.createoptime.localeCompare(b.bill.createoptime));
    for (const { sku } of byAge) {
      const inStock = rest.get(sku.matId) ?? 0;
      const num = Math.max(0, Math.min(inStock, numberOf(sku.owingNum)));
      nums.set(sku.id, num);
      rest.set(sku.matId, decimalMath.minus(inStock, num));
    }
    this.setQuantities(({ sku }) => nums.get(sku.id) ?? 0);
  }

  clearCount(): void {
    this.setQuantities(() => 0);
  }

  @action private addTo(line: OwedDetail, num: number): void {
    this.choice.setQuantity(line, decimalMath.plus(this.choice.quantityOf(line), num));
    this.choice.check([line], true);
    this.choice.setOpen({ id: line.bill.id }, true);
    this.choice.setOpen({ id: `${line.bill.id}_${line.style.id}` }, true);
  }

  // Scans

  /** Counts one piece of the scanned goods on the first line with room. */
  async handleGoodsCodeScan({ code }: { code: string }): Promise<void> {
    try {
      await this.countScanned(transferToGBK(code).trim());
    } catch (error) {
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      toast.show((error as Error).message);
    }
  }

  private async countScanned(code: string): Promise<void> {
    const found = await this.scanDataSvc.loadStyleResultByCode(code);
    if (!found) throw new Error(`${i18n.t('wb+HiQ')}: ${code}`);
    const lines = this.goodsLines;
    const result = countOnto(
      lines.map((line) => ({ key: skuKeyOf(line), planned: this.roomOf(line), counted: 0 })),
      keyOf(found.styleid, found.colorid, found.sizeid),
    );
    if (result.outcome === 'counted') {
      this.addTo(lines[result.index]!, 1);
      scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
      return;
    }
    const style = await this.goodsDao.getGoodsWithID(found.styleid);
    const goods = [style?.code, found.color?.name, found.size?.name].filter(Boolean).join(' ');
    const isFull = result.outcome === 'full';
    scanSound.playSound(isFull ? scanSound.OVER_COUNT_FILE : scanSound.ADD_MAT_FAILURE_FILE);
    toast.show(`${i18n.t(isFull ? '_deliver.moreThanOwed' : '_deliver.notOwed')}: ${goods}`);
  }

  /** Counts the tags of an RFID read that no line has yet, and returns those that found no room. */
  @action handleRfidScan(tags: readonly TagLine[]): OwedRead[] {
    const lines = this.goodsLines;
    const held = new Set(
      lines.flatMap((line) =>
        this.choice.quantityOf(line) > 0 ? (this.uniCodes.get(line.sku.id) ?? []) : [],
      ),
    );
    const reads = tags
      .map((line) => ({
        line,
        key: keyOf(line.mat_propdres_styleid, line.mat_propdres_colorid, line.mat_propdres_sizeid),
        codes: (line.bindRfidList ?? []).filter((tag) => !held.has(tag)),
      }))
      .filter(({ codes }) => codes.length > 0);
    const rooms = lines.map((line) => ({ id: line.sku.id, key: skuKeyOf(line), room: this.roomOf(line) }));
    const { claims, failed } = claimReads(rooms, reads);
    for (const { id, num, codes } of claims) {
      this.uniCodes.set(id, [...(this.uniCodes.get(id) ?? []), ...codes]);
      this.addTo(lines.find(({ sku }) => sku.id === id)!, num);
    }
    return failed;
  }

  // Locks, delivery and the wait-deliver list

  isLocked({ lockFlag }: OwedBill): boolean {
    return Number(lockFlag) === 1;
  }

  isLockedByOthers(bill: OwedBill): boolean {
    return this.isLocked(bill) && !sameId(bill.lockInvDisOpId, this.userStore.user?.id);
  }

  /** Returns the reason if someone else holds the lock. */
  async toggleLock(bill: OwedBill): Promise<string | undefined> {
    const change = this.isLocked(bill) ? this.api.unlockDeliverBill : this.api.lockDeliverBill;
    const { data } = await change({ jsonParam: { billId: bill.id } });
    if (!data?.lockedMsg) await this.reloadShown();
    return data?.lockedMsg;
  }

  /** Delivers the groups. `skipMsgIds` names a warning that the user has passed. */
  async save(
    groups: readonly DeliverGroup[],
    extra: { skipMsgIds?: string } = {},
  ): Promise<BillSuccessConfig> {
    const shop = this.bizParamsStore.isMultiDeliver() ? this.deliveShop : undefined;
    const heads = groups.map(({ lines, ...head }) => ({
      lines,
      head: { ...head, ...(shop && { deliverInvId: shop.id }) },
    }));
    const isOrder = this.pageMode === DeliverType.SaleOrder;
    const result = isOrder
      ? await this.api.saveSaleOrderDeliverDetail({
          jsonParam: heads.map(({ head, lines }) => ({ ...head, billList: this.billListOf(lines) })),
          ...extra,
        })
      : await this.api.saveSaleDeliverDetail({
          jsonParam: heads.map(({ head, lines }) => ({ ...head, details: this.detailsOf(lines) })),
          ...extra,
        });
    this.forget(groups);
    emitOnBoth('SaleDeliverBillDidChangedEvent', undefined);
    if (isOrder) saleKind.event?.emit();
    return deliverySuccess({
      result,
      deliverType: this.pageMode,
      customers: groups,
      again: 'SaleDeliverNewOwe',
    });
  }

  /** Puts the lines on the wait-deliver list. */
  async saveToWaitDeliver(groups: readonly DeliverGroup[]): Promise<void> {
    const lines = groups
      .flatMap((group) => group.lines)
      .filter(({ detail, num }) => !isCharge(detail) && num > 0);
    const deliverInvId = this.deliveShop?.id;
    if (this.pageMode === DeliverType.SaleOrder) {
      const skuDets = lines.map(({ detail: { bill, style, sku }, num: disNum }) => {
        const { id: detIds, colorId, sizeId } = sku;
        return { styleId: style.id, colorId, sizeId, disNum, detIds, mainVer: bill.ver };
      });
      await this.api.saveOrderToWaitDeliver({
        jsonParam: { skuDets },
        ...(deliverInvId && { invId: deliverInvId }),
      });
    } else {
      await this.api.saveToWaitDeliver({
        jsonParam: lines.map(({ detail, num: disNum }) => ({
          detId: detail.sku.id,
          disNum,
          ...(deliverInvId && { deliverInvId }),
        })),
      });
    }
    this.forget(groups);
    await this.reloadShown();
  }

  @action private forget(groups: readonly DeliverGroup[]): void {
    const sent = groups.flatMap(({ lines }) => lines.map(({ detail }) => detail));
    this.choice.reset(sent);
    for (const { sku } of sent) {
      this.otherSkus.delete(sku.id);
      this.uniCodes.delete(sku.id);
    }
  }

  /** One entry per colour and size that is sent. */
  private detailsOf(lines: DeliverGroup['lines']): DeliveryBody['details'] {
    return lines.flatMap(({ detail, num }) => {
      const { id: detId, colorId, sizeId } = detail.sku;
      if (isCharge(detail)) return { detId, num };
      const sent = this.otherSkus.get(detId) ?? [{ colorId, sizeId, chooseNum: num }];
      return sent
        .filter(({ chooseNum }) => chooseNum > 0)
        .map((sku) => ({
          detId,
          styleId: detail.style.id,
          colorId: sku.colorId,
          sizeId: sku.sizeId,
          num: sku.chooseNum,
        }));
    });
  }

  private billListOf(lines: DeliverGroup['lines']): OrderDeliveryBody['billList'] {
    return [...new Set(lines.map(({ detail }) => detail.bill))].map((bill) => ({
      id: bill.id,
      ver: bill.ver,
      details: this.detailsOf(lines.filter(({ detail }) => detail.bill === bill)).map(
        ({ detId: id, num: deliverNum, ...sku }) => ({ ...sku, id, deliverNum }),
      ),
    }));
  }
}
