import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isRefusal } from '@client/base/request/KWError';
import { Submission } from '@client/base/request/Submission';
import { PageDraft } from '@client/base/storage/PageDraft';
import { isIdSet } from '@client/base/util/isIdSet';
import { type LocationGoods, type LocationJobType, locationOps } from '@client/contract/locations';
import type { ParamsOf } from '@client/contract/operation';
import type { Id } from '@client/contract/session';
import { noteReplacedInput } from '@client/vek-component/form-edit-cell/replacedInput';
import { type NumberChange, quantityAfterChange } from '@client/vek-component/number-input/numberChange';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { type Pagination, paginationOf } from '@client/vek-component/refresh-list/usePaging';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import type { InvLocatApi } from '@/core/api/InvLocatApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { ScanDataSvc, StyleCodeResult } from '@/core/scan/ScanDataSvc';
import type { UserStore } from '@/core/session/UserStore';
import { isLocationDraft, type LocationDraft } from './LocationDraft';
import type { LocationFormParams } from './locationFormParams';
import { getAvailableNum, type LocationRow, markOf, skuKeyOf } from './locationRow';

type GoodsFilter = NonNullable<ParamsOf<typeof locationOps.jobGoods>['jsonParam']>;

/** What differs between putting goods on shelves, moving them and counting them. */
export interface LocationJob {
  jobType: LocationJobType;
  /** The message for a typed quantity above what is free. Without it any quantity is taken. */
  typedExcess?: TextKey;
  /** The same for a scan. */
  scannedExcess?: TextKey;
  /** Goods that are not at the location are taken, too. */
  takesUnknown?: boolean;
  /** Checking a row enters all that is free, unless only scans may enter quantities. */
  checkTakesAll?: boolean;
}

const UNI_CODE = 'uniCode';
const TYPING_PAUSE = 500;
/** Asks for all goods of a location. */
export const ALL_GOODS = { pageNo: 1, pageSize: 99_999 };

/**
 * The goods at one location and the quantities that the user enters for them. Each SKU has one row, which is listed
 * among the loaded goods, among the chosen ones or among both.
 */
export abstract class LocationGoodsStore {
  /** Whether the chosen goods are shown instead of those at the location. */
  @observable viewSelect = false;
  @observable searchValue = '';
  /** On a small screen, a search hides the form's fields until it is cleared or they are needed. */
  @observable isSearching = false;
  /** Each search starts at the top of the list. */
  @observable private searches = 0;
  /** The row that the last scan was counted onto. Each scan sets a new object. */
  @observable.ref scanned?: { key: string };
  /** Pulling down the list of chosen goods asks for their stock again. */
  readonly chosenPagination: Pagination = { page: 1, hasMore: false, onLoadData: () => this.loadChosen() };
  @observable.ref routeParams: LocationFormParams = {};
  private readonly rows = observable.map<string, LocationRow>({}, { deep: false });
  /** The keys of the goods at the location. */
  private readonly loaded = new PagedRows<string>({ endsOnShortPage: true, keyOf: (key) => key });
  @observable.ref private chosen: readonly string[] = [];
  private typing?: ReturnType<typeof setTimeout>;
  private readonly lookUps = new Set<Promise<unknown>>();
  /** Replaced when the form is cleared, so that late responses add nothing to the next bill. */
  private draftId = {};
  /** The `stockVersion` of the first goods that were loaded. */
  protected stockVersion?: Id;
  protected readonly submission = new Submission();
  readonly draft = new PageDraft<LocationDraft>({
    getStorageKey: () => this.draftKey,
    isContent: isLocationDraft,
    read: () => (this.isWorthKeeping ? this.toDraft() : undefined),
  });

  constructor(
    protected readonly job: LocationJob,
    protected readonly bizParams: BizParamsStore,
    protected readonly userStore: UserStore,
    protected readonly scanDataSvc: ScanDataSvc,
    protected readonly invLocatApi: InvLocatApi,
  ) {
    makeObservable(this);
  }

  /** The location whose goods are listed. Undefined until it is chosen. */
  abstract get goodsLocationId(): Id | undefined;

  /** The parameters that a job adds to each query of goods. */
  protected get goodsFilter(): GoodsFilter {
    return {};
  }

  protected get pageSize(): number {
    return 20;
  }

  /** A row that can't be changed ignores checks and quantities. */
  isLocked(_row: LocationRow): boolean {
    return false;
  }

  protected mayCheckAll(row: LocationRow): boolean {
    return !this.isLocked(row);
  }

  get invId(): Id | undefined {
    return this.userStore.user?.invid;
  }

  /** Whether a saved bill also shows what the books had. */
  get showsBooks(): boolean {
    return false;
  }

  get isReadOnly(): boolean {
    return this.routeParams.viewType === 'view';
  }

  @computed get goodsByLocList(): readonly LocationRow[] {
    return this.rowsOf(this.loaded.rows);
  }

  @computed get pagination(): Pagination {
    return { ...paginationOf(this.loaded, (page) => this.getGoodsByLoc({ page })), version: this.searches };
  }

  /** The goods that were checked, entered or scanned, in this order. */
  @computed get shoppingCarList(): readonly LocationRow[] {
    return this.rowsOf(this.chosen);
  }

  @computed get goodsList(): readonly LocationRow[] {
    return this.viewSelect ? this.shoppingCarList : this.goodsByLocList;
  }

  @computed get checkedRows(): readonly LocationRow[] {
    return this.shoppingCarList.filter(({ __isChecked }) => __isChecked);
  }

  @computed get totalCount(): number {
    return decimalMath.plus(0, ...this.checkedRows.map(({ __opNum }) => __opNum));
  }

  /** Whether leaving the form would lose quantities. */
  get hasChanges(): boolean {
    return !this.isReadOnly && this.shoppingCarList.some(hasQuantity);
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  // The draft

  protected get draftKey(): string {
    return `${this.userStore.getUserIdentifier()}-${this.job.jobType}-draft-${this.invId}`;
  }

  protected get isWorthKeeping(): boolean {
    return this.hasChanges;
  }

  /** Override to add the form's own fields. */
  protected toDraft(): LocationDraft {
    const { goodsLocationId, shoppingCarList, stockVersion, submission } = this;
    return { goodsLocationId, shoppingCarList, stockVersion, ...submission.toDraft() };
  }

  /** Call it after each change. An older draft stays until goods are chosen. */
  protected autoSave(): void {
    if (!this.isReadOnly && this.shoppingCarList.length) this.draft.autoSave();
  }

  loadDraft(): Promise<LocationDraft | undefined> {
    return this.draft.loadFromStorage();
  }

  /** Override to take the form's own fields over. */
  @action restore(draft: LocationDraft): void {
    this.clearGoods();
    this.stockVersion = draft.stockVersion;
    this.submission.restore(draft);
    for (const row of draft.shoppingCarList) this.restoreRow(row);
    this.viewSelect = true;
  }

  /** The user has left the form, and dropped what was entered. */
  dropDraft(): void {
    void this.draft.clearStorage();
  }

  /** Goods that are not loaded yet are not checked. */
  @computed get isCheckAll(): boolean {
    if (!this.viewSelect && this.loaded.hasMore) return false;
    const rows = this.goodsList.filter((row) => this.mayCheckAll(row));
    return rows.length > 0 && rows.every(({ __isChecked }) => __isChecked);
  }

  private rowsOf(keys: readonly string[]): LocationRow[] {
    return keys.flatMap((key) => this.rows.get(key) ?? []);
  }

  @action setRouteParams(params: LocationFormParams) {
    this.routeParams = params;
  }

  @action setViewSelect(on: boolean) {
    this.viewSelect = on;
  }

  @action setSearchValue(text: string) {
    this.searchValue = text;
    this.isSearching = text !== '';
    this.searches += 1;
  }

  /** Shows the form's fields again. The goods stay filtered. */
  @action showFields() {
    this.isSearching = false;
  }

  /** Filters the goods of the location once no further change has come for half a second. */
  search(text: string) {
    this.setSearchValue(text);
    clearTimeout(this.typing);
    this.typing = setTimeout(() => this.reload(), TYPING_PAUSE);
  }

  /** Drops a search that has not started yet, since the page is closed, and writes the last edits of the draft. */
  dispose() {
    clearTimeout(this.typing);
    this.draft.dispose();
  }

  showView(on: boolean) {
    this.setViewSelect(on);
    if (on) this.loadChosen().catch(alertHelper.alert);
  }

  /** Loads page 1 and reports a failure. */
  reload(): Promise<void> {
    return this.getGoodsByLoc({ page: 1 }).catch((error) => alertHelper.alert(error));
  }

  /** Drops the goods of the location and everything entered for them. */
  @action protected clearGoods() {
    if (!this.isReadOnly && this.shoppingCarList.length) void this.draft.clearStorage();
    this.draftId = {};
    this.stockVersion = undefined;
    clearTimeout(this.typing);
    this.rows.clear();
    this.loaded.clear();
    this.chosen = [];
    this.viewSelect = false;
    this.searchValue = '';
    this.isSearching = false;
  }

  /** Shows the goods of a saved bill. */
  @action protected showSaved(goods: readonly (LocationGoods & Partial<LocationRow>)[]) {
    this.clearGoods();
    this.loaded.setRows(goods.map((row) => this.refresh(row)));
  }

  protected async fetchGoods(filter: GoodsFilter, paging = { pageNo: 1, pageSize: this.pageSize }) {
    const jsonParam = { locatId: this.goodsLocationId, invId: this.invId, ...this.goodsFilter, ...filter };
    const { data } = await this.invLocatApi.getJobGoodsByLoc({ ...paging, jsonParam }, this.job.jobType);
    this.stockVersion ??= data?.stockVersion;
    return data?.rows ?? [];
  }

  /** Loads a page of the location's goods. What the user has entered for them stays. */
  async getGoodsByLoc({ page }: { page: number }): Promise<void> {
    if (this.isReadOnly || !this.goodsLocationId) return;
    const barcode = this.searchValue.trim();
    const fetchPage = async (paging: PageRequest) => {
      const goods = await this.fetchGoods({ ...(barcode && { barcode }) }, paging);
      return { rows: () => goods.map((row) => this.refresh(row)) };
    };
    this.loaded.pageSize = this.pageSize;
    await this.loaded.load(page === 1, fetchPage, barcode);
  }

  /** Loads all goods that the search finds. */
  private async loadAllGoods(): Promise<void> {
    const barcode = this.searchValue.trim();
    const fetchPage = async () => {
      const goods = await this.fetchGoods({ ...(barcode && { barcode }) }, ALL_GOODS);
      return { rows: () => goods.map((row) => this.refresh(row)), isLast: true };
    };
    await this.loaded.load(true, fetchPage, barcode);
  }

  /** Asks again how much of the chosen goods is at the location. */
  async loadChosen(): Promise<void> {
    const { draftId, checkedRows } = this;
    if (this.isReadOnly || !checkedRows.length) return;
    const matIds = checkedRows.map(({ matId }) => matId).filter(isIdSet);
    const matKeys = checkedRows
      .filter(({ matId }) => !isIdSet(matId))
      .map(({ styleid, colorid, sizeid }) => ({ styleId: styleid, colorId: colorid, sizeId: sizeid }));
    const filter = { matIds, matKeys, needNoneLocatSkus: 1, hasInvStock: 1, hasStock: undefined };
    const goods = await this.fetchGoods(filter, ALL_GOODS);
    if (draftId !== this.draftId) return;
    runInAction(() => {
      for (const row of goods) this.refresh(row);
    });
  }

  /** Takes over what the service says about a SKU, and returns the key of its row. */
  @action protected refresh(goods: LocationGoods): string {
    const key = skuKeyOf(goods);
    const before = this.rows.get(key);
    this.rows.set(key, { ...before, ...goods, __realInvNum: getAvailableNum(goods) });
    return key;
  }

  /** Changes a row, which is then among the chosen goods. */
  @action protected change(row: LocationRow, changes: Partial<LocationRow>): LocationRow {
    const key = skuKeyOf(row);
    const changed = { ...(this.rows.get(key) ?? row), ...changes };
    this.rows.set(key, changed);
    if (!this.chosen.includes(key)) this.chosen = [...this.chosen, key];
    this.autoSave();
    return changed;
  }

  @action protected chooseFirst(keys: readonly string[]): void {
    this.chosen = [...keys, ...this.chosen.filter((key) => !keys.includes(key))];
  }

  @action protected restoreRow(row: LocationRow): void {
    const key = skuKeyOf(row);
    this.rows.set(key, row);
    this.chosen = [...this.chosen, key];
  }

  protected rowOfSku(sku: Parameters<typeof skuKeyOf>[0]): LocationRow | undefined {
    return this.rows.get(skuKeyOf(sku));
  }

  /** Takes what was entered in a row's field. Only a typed 0 is a quantity of 0. */
  enter(row: LocationRow, change: NumberChange): void {
    const num = quantityAfterChange(numberOf(row.__opNum), change);
    const isTyped = change.opType === 'replace' && !change.isEmptied;
    if (num || isTyped) this.changeNum(row, num);
    else if (!this.isLocked(row)) this.clearNum(row);
  }

  /** The row is as if nobody had entered anything. */
  private clearNum(row: LocationRow) {
    this.change(row, {
      __opNum: undefined,
      __isChecked: false,
      uniCode: undefined,
      __bookedNum: undefined,
      __correctedNum: undefined,
    });
  }

  /** Takes a typed quantity, unless it is negative, no number or more than the job allows. */
  changeNum(row: LocationRow, val: number): boolean {
    if (this.isLocked(row)) return false;
    const { typedExcess } = this.job;
    if (!Number.isFinite(val) || val < 0) {
      toast.show(i18n.t('warehouseQuantityBelowZero'));
      return false;
    }
    // Others may have taken some of the goods since, so an entered quantity may always be lowered.
    if (typedExcess && val > row.__realInvNum && val >= numberOf(row.__opNum)) {
      scanSound.playSound(scanSound.OVER_COUNT_FILE);
      // The toast of the next scan would replace a toast. A press on the main button must not save the old quantity.
      noteReplacedInput(() => {});
      alertHelper.alert(i18n.t(typedExcess));
      return false;
    }
    this.change(row, { __opNum: val, __isChecked: true, uniCode: row.uniCode?.slice(0, val) });
    return true;
  }

  onCheck(row: LocationRow, isChecked: boolean): void {
    if (this.isLocked(row)) return;
    const takesAll = this.job.checkTakesAll && !this.viewSelect && !this.bizParams.wmsOnlyScanInput();
    const num = isChecked ? row.__realInvNum : 0;
    this.change(row, {
      __isChecked: isChecked,
      ...(takesAll && { __opNum: num, uniCode: row.uniCode?.slice(0, num) }),
    });
  }

  /**
   * Checks all goods of the list, also those of pages that were not loaded yet, or unchecks them. Goods that are checked
   * already keep their quantities.
   */
  async handleClickCheckAll(): Promise<void> {
    const isChecked = !this.isCheckAll;
    const { draftId } = this;
    if (!this.viewSelect && this.loaded.hasMore && this.goodsLocationId) {
      const { ok } = await runWithLoading(() => this.loadAllGoods());
      if (!ok || draftId !== this.draftId) return;
    }
    runInAction(() => {
      const rows = this.goodsList.filter((row) => Boolean(row.__isChecked) !== isChecked);
      for (const row of rows) if (this.mayCheckAll(row)) this.onCheck(row, isChecked);
    });
    const left = this.goodsList.filter((row) => !row.__isChecked && row.__realInvNum > 0);
    if (!isChecked || !left.length) return;
    const names = left.map(({ styleCode, color, size }) => joinTexts([styleCode, color, size])).join(', ');
    alertHelper.alert(i18n.t('_location.notAllChosen', { names }));
  }

  /** Makes `awaitScans` wait for the look-up of a code. One that resolves with false has refused its piece. */
  trackLookUp<Found>(lookUp: Promise<Found>): Promise<Found> {
    const tracked = lookUp.finally(() => this.lookUps.delete(tracked));
    this.lookUps.add(tracked);
    return tracked;
  }

  get isLookingUp(): boolean {
    return this.lookUps.size > 0;
  }

  /** Waits until every scanned piece is counted or refused. Resolves with whether none was refused. */
  async awaitScans(): Promise<boolean> {
    let areCounted = true;
    while (this.isLookingUp) {
      const { value: outcomes = [] } = await runWithLoading(() => Promise.allSettled(this.lookUps));
      areCounted &&= outcomes.every((one) => one.status === 'fulfilled' && one.value !== false);
    }
    return areCounted;
  }

  /** Counts one piece of the scanned goods. Resolves with whether it was counted. */
  scanGoods(code: string): Promise<boolean> {
    return this.trackLookUp(this.countScanned(code));
  }

  private async countScanned(code: string): Promise<boolean> {
    const { draftId } = this;
    this.setViewSelect(true);
    const [found, stock] = await Promise.all([
      this.scanDataSvc.loadStyleResultByCode(code),
      this.fetchGoods({
        hasStock: undefined,
        hasInvStock: 1,
        barcode: code,
        ...(this.job.takesUnknown && { needNoneLocatSkus: 1 }),
      }),
    ]);
    // Another location was chosen, or the save that has begun or ended meanwhile lacks the piece.
    if (draftId !== this.draftId || this.submission.isRunning) {
      scanFeedback.tooEarly();
      return false;
    }
    const here = found && stock.find((row) => skuKeyOf(row) === skuKeyOf(found));
    const goods = here ?? (found && this.job.takesUnknown ? goodsOf(found) : undefined);
    if (!found || !goods) {
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      // Goods to put away are at no location yet.
      const isElsewhere = found && this.job.jobType === 'MOVE';
      toast.show(i18n.t(isElsewhere ? '_location.notHere' : 'noMatchingGoods'));
      return false;
    }
    return this.countPiece(goods, found.uniCode);
  }

  /** Counts one more piece of a SKU, and tells the user. Returns whether it was counted. */
  @action protected countPiece(goods: LocationGoods, uniCode?: string): boolean {
    // Another scan of the piece, or of its SKU, may have been counted while this one was looked up.
    if (uniCode && this.checkHasSameUnicode(uniCode)) return false;
    this.refresh(goods);
    const row = this.rowOfSku(goods)!;
    const num = decimalMath.plus(row.__opNum, 1);
    const { scannedExcess } = this.job;
    if (scannedExcess && num > row.__realInvNum) {
      scanSound.playSound(scanSound.OVER_COUNT_FILE);
      toast.show(i18n.t(scannedExcess));
      return false;
    }
    const codes = { uniCode: row.uniCode ?? [] };
    if (uniCode) this.scanDataSvc.updateUniCode({ data: codes, count: num, code: uniCode, key: UNI_CODE });
    this.change(row, { __opNum: num, __isChecked: true, ...codes });
    this.scanned = { key: skuKeyOf(row) };
    this.announce(row, num);
    return true;
  }

  protected announce({ styleName, color, size }: LocationGoods, num: number): void {
    const name = joinTexts([styleName, color, size], ',');
    toast.show(punctuate`${i18n.t('added')}\n${name}\n${i18n.t('quantity')}：${num}`);
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
  }

  /** Counts a piece if the searched text is a whole code. Any other text only filters the list. */
  async submitSearch(): Promise<void> {
    clearTimeout(this.typing);
    const code = this.searchValue.trim();
    if (!code || this.isReadOnly || !this.goodsLocationId || this.checkHasSameUnicode(code)) return;
    if (await this.trackLookUp(this.scanDataSvc.loadStyleResultByCode(code))) {
      this.setSearchValue('');
      await Promise.all([this.scanGoods(code), this.getGoodsByLoc({ page: 1 })]);
      return;
    }
    await this.getGoodsByLoc({ page: 1 });
    if (!this.goodsByLocList.length) toast.show(i18n.t('noMatchingGoods'));
  }

  /** Saves the checked goods. */
  protected async submit<Fields extends object, Answer>(
    fields: Fields,
    request: (fields: Fields & { hashkey: string }) => Promise<Answer>,
  ): Promise<Answer | undefined> {
    const marks = this.checkedRows.map((row) => markOf(this.goodsLocationId, row));
    const answer = this.submission.send(fields, request, { marks });
    // The app may end before the response.
    void this.draft.saveToStorage();
    try {
      return await answer;
    } catch (error) {
      this.autoSave();
      // Others may have taken some of the goods. The rows must show what is left.
      if (isRefusal(error)) await this.loadChosen().catch(() => {});
      throw error;
    }
  }

  /** Whether the code was counted already. Tells the user. */
  checkHasSameUnicode(code: string): boolean {
    const isRepeated =
      this.bizParams.isEnableUinCode() &&
      this.scanDataSvc.billHasSameUniCodeSku(this.shoppingCarList, code, UNI_CODE);
    if (isRepeated) {
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      alertHelper.alert(i18n.t('uniqueCodeUsed'));
    }
    return isRepeated;
  }
}

/** The goods behind a code, as a row of a location that doesn't hold them. */
function goodsOf({ styleid, colorid, sizeid, ...found }: StyleCodeResult): LocationGoods {
  return {
    styleid,
    colorid,
    sizeid,
    styleName: found.name ?? '',
    styleCode: found.code ?? '-',
    color: found.colorName ?? '',
    size: found.sizeName ?? '',
    fileid: found.fileid,
    invNum: 0,
  };
}

export const hasQuantity = ({ __opNum }: LocationRow): boolean => numberOf(__opNum) > 0;
