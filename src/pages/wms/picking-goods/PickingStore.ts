import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { PassedWarning } from '@client/contract/operation';
import type { PickingWaveDetail, PickingWaveLocat, PickingWaveRow } from '@client/contract/pickingTasks';
import { PickingWaveFlag, ReserveFlagEnum, SendFlag } from '@client/contract/warehouse';
import { buildLocatOffDetails } from '@client/vek-component/counting/uniCodeUtil';
import { getBillTypeName } from '@client/vek-wms-modules/billTypes';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc, type StyleCodeResult } from '@/core/scan/ScanDataSvc';
import { uniCodesOf } from '@/core/scan/uniCodes';
import { UserStore } from '@/core/session/UserStore';
import { PickingApi } from '../picking/PickingApi';
import { PickingDraft } from './PickingDraft';
import type { PickingStage } from './PickingStage';
import { overCount, PickScanner, type Refusal } from './PickScanner';
import { carryOver, type PickedRow, setPicked, skuKeyOf, totalsOf } from './pickedRows';
import type { LocationPickingParams } from './pickingParams';

const { Cancelled, Pending, Picking, Completed } = PickingWaveFlag;
const FLAT_MODE_KEY = 'PickingStore-locatFlatMode';

export interface PickingRow extends Omit<PickingWaveRow, 'uniCode'>, PickedRow {}

export interface PickingLocation extends Pick<PickingWaveLocat, 'id' | 'name'> {
  /** Rows of one style follow each other. */
  details: PickingRow[];
}

export interface PickingWave extends Omit<PickingWaveDetail, 'locats'> {
  locats: PickingLocation[];
  /** The response had no locations, or no rows for one, so it is unknown whether the task is picked. */
  lacksRows: boolean;
}

export const isOpenRow = ({ flag }: Pick<PickingRow, 'flag'>) => flag === Picking;

export const isOpenLocation = ({ details }: PickingLocation) => details.some(isOpenRow);

export const namesOf = (locations: readonly PickingLocation[]): string =>
  locations.map(({ name }) => name).join(', ');

function groupedByStyle(rows: PickingRow[]): PickingRow[] {
  const styleIds = [...new Set(rows.map(({ styleid }) => styleid))];
  return styleIds.flatMap((id) => rows.filter(({ styleid }) => styleid === id));
}

/** Identifies a row of the task. The service may send rows without an id of their own. */
export const rowIdOf = ({ locatNumOpDetId, matId, locatId, locatNumOpBillId }: PickingRow): string =>
  isIdSet(locatNumOpDetId) ? String(locatNumOpDetId) : [matId, locatId, locatNumOpBillId].join('_');

/** Names a row until it moves to another location. */
const rowKeyOf = (row: PickingRow) => `${rowIdOf(row)}_${row.locatId}`;

/** The task of a response. Open rows keep what was counted on this device, unless they moved to another location. */
function toWave(detail: PickingWaveDetail, before: readonly PickingRow[]): PickingWave {
  const toRow = (received: PickingWaveRow): PickingRow => {
    const row: PickingRow = { ...received, uniCode: uniCodesOf(received, 'uniCode') };
    const old = before.find((one) => rowKeyOf(one) === rowKeyOf(row));
    if (isOpenRow(row)) carryOver(row, old);
    else row.__pickedNum = row.actualNum;
    return row;
  };
  const { locats = [], sendFlag = SendFlag.Unshipped } = detail;
  return {
    ...detail,
    sendFlag,
    locats: locats.map(({ id, name, details = [] }) => ({
      id,
      name,
      details: groupedByStyle(details.map(toRow)),
    })),
    lacksRows: !detail.locats || locats.some(({ details }) => !details),
  };
}

/** A picking task by location. */
@injectable()
export class PickingStore {
  @observable info?: PickingWave;
  /** The location that is picked now. Undefined before the first load. */
  @observable currentLocationIndex?: number;
  /** The row that the last scan was counted onto, by its `rowIdOf`. */
  @observable currentScanId?: string;
  /** Whether the page lists all locations, instead of one at a time. */
  @observable locatFlatMode = false;
  routeParams!: LocationPickingParams;
  readonly draft = new PickingDraft<PickingRow>({
    getStorageKey: () => `${this.userStore.getUserIdentifier()}-picking-task-${this.routeParams.waveId}`,
    rows: () => this.rows,
    keyOf: rowKeyOf,
    isUnsaved: (row) => this.isPicker && (isOpenRow(row) || this.confirming.includes(rowIdOf(row))),
  });

  private readonly scanner: PickScanner;
  private readonly loads = new LatestRequest();
  /** The rows of running confirmations, by their `rowIdOf`. */
  @observable.ref private confirming: readonly string[] = [];

  constructor(
    readonly bizParamsStore: BizParamsStore,
    readonly userStore: UserStore,
    readonly scanDataSvc: ScanDataSvc,
  ) {
    makeObservable(this);
    this.scanner = new PickScanner(scanDataSvc, bizParamsStore);
    void this.loadSavedData();
  }

  private async loadSavedData() {
    const saved = await loadStored(FLAT_MODE_KEY, (value): value is boolean => typeof value === 'boolean');
    if (saved !== undefined) runInAction(() => (this.locatFlatMode = saved));
  }

  @action setLocatFlatMode(isFlat: boolean) {
    this.locatFlatMode = isFlat;
    void localStorage.save({ key: FLAT_MODE_KEY, data: isFlat });
  }

  @computed get rows(): PickingRow[] {
    return this.info?.locats.flatMap(({ details }) => details) ?? [];
  }

  @computed get totals() {
    return totalsOf(this.rows);
  }

  /** Whether leaving the page would lose counted goods. */
  get hasChanges(): boolean {
    return this.rows.some((row) => isOpenRow(row) && Boolean(row.__pickedNum));
  }

  dropDraft(): void {
    this.draft.clear();
  }

  get openLocations(): PickingLocation[] {
    return this.info?.locats.filter(isOpenLocation) ?? [];
  }

  get currentLocation(): PickingLocation | undefined {
    return this.info?.locats[this.currentLocationIndex ?? -1];
  }

  /** Only the picker of the task counts goods. */
  @computed get isPicker(): boolean {
    return sameId(this.info?.assignStaffId, this.userStore.user?.id);
  }

  @computed get stage(): PickingStage | undefined {
    const { info } = this;
    if (!info) return undefined;
    if (info.flag === Pending) return 'pending';
    if (info.flag === Picking) return 'picking';
    if (info.flag === Completed) return info.sendFlag === SendFlag.Unshipped ? 'picked' : 'sent';
    return info.flag === Cancelled ? 'cancelled' : undefined;
  }

  /** Whether picked goods are kept for their order. Others may still have to be picked. */
  get isReserved(): boolean {
    return this.rows.some(({ reserveFlag }) => reserveFlag === ReserveFlagEnum.Reserved);
  }

  get infos() {
    const { shopNames = '', billType, billNo = '', billRemark, remark } = this.info ?? {};
    const remarks = [billRemark, remark].filter(Boolean).join();
    return [
      { title: i18n.t('pickingShop'), value: shopNames, width: 'full' },
      { title: i18n.t('billType'), value: getBillTypeName(billType), width: 'half' },
      { title: i18n.t('taskNo'), value: billNo, width: 'half' },
      { title: i18n.t('note'), value: remarks, width: 'full', numberOfLines: 6 },
    ];
  }

  /** Rejects with the error of the request. With `isSetUnpickLocation`, picking goes on at the first open location. */
  async loadDetail(isSetUnpickLocation = false): Promise<void> {
    const { waveId, flag } = this.routeParams;
    const isLatest = this.loads.start();
    const { data } = await PickingApi.getPickingTaskDetail({
      jsonParam: { onlyProgress: 0, waveId, fromPicking: flag === Pending ? '1' : '0' },
    });
    if (!data || !isLatest()) return;
    runInAction(() => {
      const locationId = this.currentLocation?.id;
      this.info = toWave(data, this.rows);
      const index = this.info.locats.findIndex(({ id }) => id === locationId);
      if (isSetUnpickLocation || index < 0) this.setUnpickLocation();
      else this.currentLocationIndex = index;
    });
  }

  startPicking() {
    return PickingApi.startPicking({ waveId: this.routeParams.waveId });
  }

  @action setCurrentLocation({ id }: Pick<PickingLocation, 'id'>) {
    this.currentLocationIndex = this.info?.locats.findIndex((locat) => locat.id === id);
  }

  @action setUnpickLocation() {
    const { locats = [] } = this.info ?? {};
    if (locats.length) this.currentLocationIndex = Math.max(0, locats.findIndex(isOpenLocation));
  }

  /** Goes on after a finished location: to the next one or, if all are listed, to the next open one. */
  @action setNextLocation() {
    const { currentLocation, currentLocationIndex = 0, info } = this;
    if (!info || !currentLocation || isOpenLocation(currentLocation)) return;
    const next = info.locats.findIndex(
      (locat, index) => index > currentLocationIndex && (!this.locatFlatMode || isOpenLocation(locat)),
    );
    if (next >= 0) this.currentLocationIndex = next;
  }

  // Counting

  /** Counts a scanned piece. Resolves with the row that took it. */
  handleScanCode(code: string): Promise<PickingRow | undefined> {
    return this.scanner.count(code, {
      rows: () => this.rows,
      findRow: (goods) => this.findRow(goods),
      describe: ({ styleName, color, size }) => [joinTexts([styleName, color, size], ',')],
    });
  }

  /** In the order in which a scan looks for its row. */
  private get searchedRows(): PickingRow[] {
    const { currentLocation, rows } = this;
    const here = currentLocation?.details ?? [];
    return this.locatFlatMode ? [...here, ...rows.filter((row) => !here.includes(row))] : here;
  }

  private findRow(goods: StyleCodeResult): PickingRow | Refusal {
    const isWanted = (row: PickingRow) => skuKeyOf(row) === skuKeyOf(goods);
    const matching = this.searchedRows.filter(isWanted);
    const hasRoom = ({ __pickedNum = 0, planNum }: PickingRow) => __pickedNum < planNum;
    const row = matching.find((one) => isOpenRow(one) && hasRoom(one));
    if (!row) {
      if (matching.some(isOpenRow)) return overCount();
      return this.refusalFor(isWanted, matching.length > 0);
    }
    this.highlight(row);
    return row;
  }

  /** Names the other locations where wanted rows are still open. */
  private refusalFor(isWanted: (row: PickingRow) => boolean, isPicked: boolean): Refusal {
    const elsewhere = this.openLocations.filter(({ details }) =>
      details.some((row) => isOpenRow(row) && isWanted(row)),
    );
    if (elsewhere.length) return { text: i18n.t('_picking.atOtherLocation', { names: namesOf(elsewhere) }) };
    return { text: i18n.t(isPicked ? 'itemAlreadyPicked' : 'noPickingGoodsForCode') };
  }

  @action private highlight(row: PickingRow) {
    const { locats = [] } = this.info ?? {};
    this.currentLocationIndex = locats.findIndex(({ details }) => details.includes(row));
    this.currentScanId = rowIdOf(row);
  }

  /** The row of a picking bill to show, an open one if possible, or why none is shown. */
  findPickingBill(id: string): PickingRow | Refusal {
    const isOfBill = ({ pickingBillId }: PickingRow) => sameId(pickingBillId, id);
    const rows = this.locatFlatMode ? this.rows : (this.currentLocation?.details ?? []);
    const ofBill = rows.filter(isOfBill);
    const row = ofBill.find(isOpenRow) ?? ofBill.at(this.locatFlatMode ? 0 : -1);
    return row ?? this.refusalFor(isOfBill, this.rows.some(isOfBill));
  }

  @action updatePickNum(row: PickingRow, num: number | undefined) {
    if (isOpenRow(row)) setPicked(row, num);
  }

  @action setAllPickOut() {
    for (const row of this.rows.filter(isOpenRow)) row.__pickedNum = row.planNum;
  }

  // Confirming

  /**
   * Shows the rows as picked at once, and takes that back if the service refuses them. Resolves with whether the
   * task has ended.
   */
  async confirmPickCount(rows: readonly PickingRow[]): Promise<boolean> {
    const ids = rows.map(rowIdOf);
    const details = buildLocatOffDetails(rows);
    const location = this.info?.locats.find((locat) => locat.details.some((row) => rows.includes(row)));
    this.setConfirming([...this.confirming, ...ids]);
    this.setFlags(ids, Completed);
    if (this.locatFlatMode && location) this.setCurrentLocation(location);
    this.setNextLocation();
    try {
      await PickingApi.confirmPickedRows({ jsonParam: { details } });
    } catch (error) {
      this.setFlags(ids, Picking);
      if (location) this.setCurrentLocation(location);
      throw error;
    } finally {
      this.setConfirming(this.confirming.filter((id) => !ids.includes(id)));
    }
    // A reload may have read the rows before they were confirmed.
    this.setFlags(ids, Completed);
    return this.endIfPicked();
  }

  @action private setConfirming(ids: readonly string[]) {
    this.confirming = ids;
  }

  @action private endIfPicked(): boolean {
    const { info } = this;
    if (!info || info.lacksRows || this.confirming.length || this.rows.some(isOpenRow)) return false;
    info.flag = Completed;
    return true;
  }

  @action private setFlags(ids: readonly string[], flag: PickingWaveFlag) {
    for (const row of this.rows) if (ids.includes(rowIdOf(row))) row.flag = flag;
  }

  confirmReservePickingWave() {
    return PickingApi.confirmReservePickingWave({ waveId: this.routeParams.waveId });
  }

  confirmStockOutByWave(passed?: PassedWarning) {
    return PickingApi.confirmStockOutByWave({
      waveId: this.routeParams.waveId,
      ...passed,
    });
  }

  async revertPickStatus(row: PickingRow): Promise<void> {
    const { locatNumOpBillId, locatNumOpDetId } = row;
    await PickingApi.revertPickedRow({ jsonParam: { locatNumOpBillId, locatNumOpDetId } });
    runInAction(() => {
      row.flag = Picking;
      setPicked(row, undefined);
    });
  }

  async regenPicking({ locatNumOpBillId, locatNumOpDetId }: PickingRow): Promise<void> {
    await PickingApi.replanRow({ jsonParam: { locatNumOpBillId, locatNumOpDetId } });
  }
}
