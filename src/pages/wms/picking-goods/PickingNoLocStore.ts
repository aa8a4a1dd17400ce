/*
 * Holds one picking bill, counts goods onto its rows and sends the results to the service.
 * `loadDetail` turns a response into observable rows and indexes them by SKU; a scan goes through
 * PickScanner to `findRow`, which picks the row from that index. Rows are confirmed or reverted
 * singly through `changeRow`, or sent together by `confirmPickedSimple`. Local counts of open rows
 * survive a reload, whereas confirmed rows show what the service has. `routeParams` must be set
 * before anything is loaded, sent or stored.
 */
import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { groupBy } from '@client/base/util/groupBy';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { PassedWarning } from '@client/contract/operation';
import type { PickingBillRecord, PickingLine } from '@client/contract/pickingBills';
import {
  PickingBillFlag,
  PickingBillType,
  PickingWaveFlag,
  ReserveFlagEnum,
  ReservePickedBill,
} from '@client/contract/warehouse';
import { toError } from '@client/platform/crash-report/toError';
import { joinUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { getBillTypeName } from '@client/vek-wms-modules/billTypes';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc, type StyleCodeResult } from '@/core/scan/ScanDataSvc';
import { uniCodesOf } from '@/core/scan/uniCodes';
import { UserStore } from '@/core/session/UserStore';
import { PickingApi } from '../picking/PickingApi';
import { groupDetailsByStyle } from './groupDetailsByStyle';
import { PickingDraft } from './PickingDraft';
import type { PickingStage } from './PickingStage';
import { overCount, PickScanner, type Refusal } from './PickScanner';
import { carryOver, type PickedRow, setPicked, skuKeyOf, totalsOf } from './pickedRows';
import type { RowPickingParams } from './pickingParams';

/**
 * A flag that is not listed gives no stage, and the page then refuses scans as it does for any
 * stage other than 'picking'.
 */
const STAGES: Partial<Record<PickingBillFlag, PickingStage>> = {
  [PickingBillFlag.Cancelled]: 'cancelled',
  [PickingBillFlag.Delivered]: 'sent',
  [PickingBillFlag.Prepared]: 'pending',
  [PickingBillFlag.Picking]: 'picking',
  [PickingBillFlag.Picked]: 'picked',
};

/** A line of the picking bill. */
export interface RowToPick extends Omit<PickingLine, 'uniCode'>, PickedRow {}

export interface BillToPick extends Omit<PickingBillRecord, 'details'> {
  /**
   * Always an array, even if the response has none, because `toBill` fills in an empty one.
   */
  details: RowToPick[];
}

/** The bill of a response. Open rows keep what was counted on this device. */
function toBill(record: PickingBillRecord, before: readonly RowToPick[]): BillToPick {
  // Counts on this device matter only until the picking ends. With 3 counted here and a bill that
  // comes back as picked with 5, the row shows 5.
  const isPicking = [PickingBillFlag.Picking, PickingBillFlag.Prepared].includes(record.flag);
  const details = (record.details ?? []).map((line): RowToPick => {
    const row: RowToPick = { ...line, uniCode: uniCodesOf(line, 'uniCode') };
    if (isPicking && !row.simpleConfirmed) {
      // Rows are matched by `detId`. On the first load there is no earlier row, and `carryOver` is
      // given undefined.
      carryOver(
        row,
        before.find(({ detId }) => detId === row.detId),
      );
    } else row.__pickedNum = row.actualNum;
    return row;
  });
  return { ...record, details };
}

/** What a request says of a row. A row that was never counted has no quantity. */
function pickedLine({ detId, __pickedNum, uniCode }: RowToPick) {
  // If there are no codes to join, the spread adds nothing and the request has no `uniCodes` key
  // at all.
  const uniCodes = joinUniCodes(uniCode);
  return { pickingDetId: detId, actualNum: __pickedNum, ...(uniCodes && { uniCodes }) };
}

/** A picking bill that is picked row by row. */
@injectable()
export class PickingNoLocStore {
  /**
   * Observable in depth, so a new quantity on a single row updates the computed values. MobX
   * copies the assigned objects: the rows to work with are those read back from here, not the ones
   * `toBill` created.
   */
  @observable info?: BillToPick;
  /** The row that the last scan was counted onto. */
  @observable currentScanId?: string;
  /**
   * Tracked by reference, so the set must be replaced and not changed in place. An `add` on the
   * existing set would not update the list.
   */
  @observable.ref expandedStyleIds: ReadonlySet<string> = new Set();
  routeParams!: RowPickingParams;
  /**
   * Given functions instead of values, because neither the route parameters nor the bill exist
   * when this field is initialised. Confirmed rows are left out, as the service already has them,
   * and so are bills of another picker.
   */
  readonly draft = new PickingDraft<RowToPick>({
    getStorageKey: () =>
      `${this.userStore.getUserIdentifier()}-picking-bill-${this.routeParams.pickingbillIds}`,
    rows: () => this.rows,
    keyOf: ({ detId }) => detId,
    isUnsaved: ({ simpleConfirmed }) => this.isPicker && this.stage === 'picking' && !simpleConfirmed,
  });

  /** The rows of each SKU, in the order of the bill. */
  private scanIndexMap = new Map<string, RowToPick[]>();
  private readonly scanner: PickScanner;
  /**
   * Tells a response that a newer load has overtaken from the current one.
   */
  private readonly loads = new LatestRequest();

  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly scanDataSvc: ScanDataSvc,
  ) {
    // The MobX decorators of this class take effect only through this call.
    makeObservable(this);
    this.scanner = new PickScanner(scanDataSvc, bizParamsStore);
  }

  get rows(): readonly RowToPick[] {
    return this.info?.details ?? [];
  }

  dropDraft(): void {
    this.draft.clear();
  }

  @computed get totals() {
    return totalsOf(this.rows);
  }

  /** Whether leaving the page would lose counted goods. */
  get hasChanges(): boolean {
    // Confirmed rows are saved already, and a count of 0 or none is nothing to lose. One open row
    // with a count of 1 is enough to make this true.
    return (
      this.stage === 'picking' &&
      this.rows.some(({ simpleConfirmed, __pickedNum }) => !simpleConfirmed && Boolean(__pickedNum))
    );
  }

  /** Only the picker of the bill counts goods. */
  @computed get isPicker(): boolean {
    return sameId(this.info?.assignStaffId, this.userStore.user?.id);
  }

  @computed get stage(): PickingStage | undefined {
    return this.info && STAGES[this.info.flag];
  }

  /** Whether the picked goods are kept for their order. */
  get isReserved(): boolean {
    return this.info?.reserveFlag === ReserveFlagEnum.Reserved;
  }

  /** Whether rows are confirmed one by one. */
  @computed get rowConfirmEnabled(): boolean {
    return (
      this.bizParamsStore.isWmsPickingSimpleRowConfirm() &&
      this.info?.flag === PickingBillFlag.Picking &&
      this.isPicker
    );
  }

  @computed get unfilledRows(): RowToPick[] {
    // A row that was never counted is taken as 0, so it is unfilled unless its plan is 0 as well.
    return this.rows.filter(({ __pickedNum = 0, planNum }) => __pickedNum < planNum);
  }

  get foldEnabled(): boolean {
    return this.bizParamsStore.pickingTaskDetailStyleFold();
  }

  @computed get renderList() {
    return groupDetailsByStyle(this.info?.details, this.expandedStyleIds, this.foldEnabled);
  }

  @computed get allExpanded(): boolean {
    // The length is checked because `every` is true for an empty list, which would report a bill
    // without rows as expanded.
    return this.rows.length > 0 && this.rows.every(({ styleid }) => this.expandedStyleIds.has(styleid));
  }

  get infos() {
    const { invName = '', billType, waveBillNo = '', remark = '' } = this.info ?? {};
    return [
      { title: i18n.t('pickingShop'), value: invName, width: 'full' },
      { title: i18n.t('billType'), value: getBillTypeName(billType), width: 'half' },
      { title: i18n.t('taskNo'), value: waveBillNo, width: 'half' },
      { title: i18n.t('note'), value: remark, width: 'full', numberOfLines: 6 },
    ];
  }

  /** Whether the user decides after the end of picking between reserving the goods and picking the rest. */
  get needReserveOrRemainChoice(): boolean {
    const { bizParamsStore, info, totals } = this;
    // All five conditions must hold. A bill picked in full, with nothing remaining, never leads to
    // the choice, whatever the parameters say.
    return (
      bizParamsStore.reservePickedBill === ReservePickedBill.defaultReserve &&
      info?.billType === PickingBillType.Order &&
      totals.remainNum > 0 &&
      bizParamsStore.isPickingRemainRebuildEnabled() &&
      !bizParamsStore.isWmsMode()
    );
  }

  /** Rejects with the error of the request. */
  async loadDetail(): Promise<void> {
    // The flag is that of the route, not of the loaded bill, so a reload after the start of
    // picking asks in the same way as the first load.
    const { pickingbillIds, flag } = this.routeParams;
    const isLatest = this.loads.start();
    const { data } = await PickingApi.pickingBillDetail({
      id: pickingbillIds,
      fromPicking: flag === PickingWaveFlag.Pending ? '1' : '0',
      sortByLocat: '1',
    });
    // If load A is overtaken by load B, a late response to A is dropped here and cannot replace
    // the newer bill. A response without data leaves the present bill standing.
    if (!data || !isLatest()) return;
    runInAction(() => {
      // The old rows are read before the assignment takes effect, which is how their counts get
      // into the new bill.
      this.info = toBill(data, this.rows);
      // Must follow the assignment. Built earlier, the index would hold the previous rows, and
      // scans would count onto objects that the page no longer shows.
      this.buildScanIndexMap();
    });
  }

  private buildScanIndexMap() {
    this.scanIndexMap = groupBy(this.rows, skuKeyOf);
  }

  /**
   * Only tells the service. The stage here stays 'pending' until the bill is loaded again.
   */
  startPicking() {
    return PickingApi.startPicking({ waveId: this.routeParams.waveId });
  }

  // Counting

  /** Counts a scanned piece, and confirms a row that it completes where rows are confirmed one by one. */
  async handleBarCodeByTip(code: string, inputKind?: 'camera'): Promise<void> {
    const row = await this.scanner.count(code, {
      rows: () => this.rows,
      findRow: (goods) => this.findRow(goods),
      describe: ({ styleCode, styleName, color, size }) => [styleCode, styleName, color, size],
      seconds: inputKind === 'camera' ? 2 : 1,
    });
    // With a plan of 5, the fifth piece confirms the row and the fourth does not. The source
    // 'scan' keeps the loading toast away, so that scanning can go on.
    if (row && this.rowConfirmEnabled && row.__pickedNum === row.planNum) {
      await this.confirmDet(row.detId, 'scan');
    }
  }

  /**
   * Takes the first row of the SKU that is open and has room. With two rows planned at 3 and 2,
   * the fourth piece goes to the second row, and the sixth is refused.
   */
  private findRow(goods: StyleCodeResult): RowToPick | Refusal {
    const rows = this.scanIndexMap.get(skuKeyOf(goods));
    if (!rows) return { text: i18n.t('noPickingGoodsForCode') };
    const row = rows.find(
      ({ simpleConfirmed, __pickedNum = 0, planNum }) => !simpleConfirmed && __pickedNum < planNum,
    );
    if (!row) {
      // If at least one row is still open, it must be full, so the piece is one too many. Only
      // when the whole SKU is confirmed is that given as the reason.
      const isConfirmed = rows.every((one) => one.simpleConfirmed);
      return isConfirmed ? { text: i18n.t('wms_picking_row_already_confirmed') } : overCount();
    }
    this.highlight(row);
    return row;
  }

  @action private highlight({ detId, styleid }: RowToPick) {
    // A folded style has to be opened first, or the page could not scroll to the counted row.
    if (this.foldEnabled) this.expandedStyleIds = new Set([...this.expandedStyleIds, styleid]);
    this.currentScanId = detId;
  }

  /**
   * Looks a row up by id in the current bill, since rows held from before a reload are no longer
   * part of it.
   */
  private rowOf(detId: string): RowToPick | undefined {
    return this.rows.find((row) => row.detId === detId);
  }

  @action updatePickNum(detId: string, num: number) {
    const row = this.rowOf(detId);
    if (row && !row.simpleConfirmed) setPicked(row, num);
  }

  @action pickAllGoods() {
    for (const row of this.rows) {
      // Where rows are confirmed one by one, confirmed rows keep their number. Otherwise every row
      // is filled, which matches the rows that `confirmPickedSimple` sends.
      if (!this.rowConfirmEnabled || !row.simpleConfirmed) row.__pickedNum = row.planNum;
    }
  }

  @action toggleStyle(styleid: string) {
    const ids = new Set(this.expandedStyleIds);
    // `delete` returns false if the id was not in the set, and that is the case in which it has to
    // be added.
    if (!ids.delete(styleid)) ids.add(styleid);
    this.expandedStyleIds = ids;
  }

  @action expandAll() {
    this.expandedStyleIds = new Set(this.rows.map(({ styleid }) => styleid));
  }

  @action collapseAll() {
    this.expandedStyleIds = new Set();
  }

  // Confirming

  /** Reports its failure, and then reloads the bill. */
  async confirmDet(detId: string, source: 'scan' | 'manual'): Promise<void> {
    const row = this.rowOf(detId);
    if (!row || row.simpleConfirmed) return;
    // Read once, so that the row ends up with exactly the number that was sent. It also replaces
    // the missing quantity of `pickedLine`: a row that was never counted is confirmed as 0.
    const num = row.__pickedNum ?? 0;
    const jsonParam = { ...pickedLine(row), pickingBillId: this.routeParams.pickingbillIds, actualNum: num };
    await this.changeRow(
      detId,
      () => PickingApi.confirmPickedDetSimple({ jsonParam }),
      (current) => {
        Object.assign(current, { simpleConfirmed: true, actualNum: num, __pickedNum: num });
      },
      source === 'manual',
    );
  }

  /** Reports its failure, and then reloads the bill. */
  async revertDet(detId: string): Promise<void> {
    // Only a confirmed row has something to revert, so for an open or unknown row no request is
    // sent.
    if (!this.rowOf(detId)?.simpleConfirmed) return;
    const jsonParam = { pickingBillId: this.routeParams.pickingbillIds, pickingDetId: detId };
    await this.changeRow(
      detId,
      () => PickingApi.revertPickedDetSimple({ jsonParam }),
      (current) => {
        Object.assign(current, { simpleConfirmed: false, actualNum: 0 });
        // Undefined marks the row as not counted yet, as opposed to a counted 0.
        setPicked(current, undefined);
      },
      true,
    );
  }

  /** Changes a row once the service has. The bill may have been reloaded meanwhile. */
  private async changeRow(
    detId: string,
    request: () => Promise<unknown>,
    change: (row: RowToPick) => void,
    showsLoading: boolean,
  ) {
    if (showsLoading) toast.loading();
    try {
      // The row changes only after the request has succeeded, so there is nothing to roll back on
      // failure.
      await request();
      if (showsLoading) toast.dismissLoading();
      runInAction(() => {
        // Looked up after the wait, because a reload meanwhile has put new objects in place. If
        // the row is gone, nothing is changed.
        const row = this.rowOf(detId);
        if (row) change(row);
      });
    } catch (error) {
      if (showsLoading) toast.dismissLoading();
      alertHelper.alert(toError(error));
      // A request that failed here may still have been carried out by the service, so its state is
      // read again.
      await this.resyncAfterFailure();
    }
  }

  /** Reads what the service has. A failure leaves the page as it is. */
  async resyncAfterFailure(): Promise<void> {
    // Never rejects, which lets `finish` on the page go on and judge by the stage.
    await this.loadDetail().catch((error) => kwlog(`resyncAfterFailure ${toError(error).message}`));
  }

  // After the picking. The page reports failures.

  /** Ends the picking of the bill. With `skipAutoReserve`, the user decides afterwards whether it is reserved. */
  confirmPickedSimple(skipAutoReserve: boolean) {
    // Rows confirmed one by one have been sent already, so only the open ones follow. Without that
    // mode the whole bill goes out in this request.
    const rows = this.rowConfirmEnabled ? this.rows.filter((row) => !row.simpleConfirmed) : this.rows;
    return PickingApi.confirmPickedSimple({
      jsonParam: {
        pickingBillId: this.routeParams.pickingbillIds,
        deliverDirect: 0,
        details: rows.map(pickedLine),
        ...(skipAutoReserve && { skipAutoReserve: 1 }),
      },
    });
  }

  confirmReservePickingBill() {
    return PickingApi.confirmReservePickingBill({ pickingBillId: this.routeParams.pickingbillIds });
  }

  confirmStockOutByWave(passed?: PassedWarning) {
    const { pickingbillIds: billId, waveId } = this.routeParams;
    // The wave of the loaded bill is preferred, and the one of the route is used if the bill has
    // none. `passed` is left undefined when there is no warning to pass, and then adds no fields.
    return PickingApi.confirmStockOutByWave({
      billId,
      waveId: isIdSet(this.info?.waveId) ? this.info.waveId : waveId,
      ...passed,
    });
  }

  /** Makes a picking bill for what was not picked. */
  async createRemainPickingBill() {
    const { data } = await PickingApi.createRemainPickingBill({
      pickingBillId: this.routeParams.pickingbillIds,
    });
    return data!;
  }
}
