import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { BusEvents } from '@client/base/events/eventMaps';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { isNumber } from '@client/base/storage/shapes';
import { isIdSet } from '@client/base/util/isIdSet';
import { pressDebounce } from '@client/base/util/PressGuard';
import { sameId } from '@client/base/util/sameId';
import type { GoodsRow } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import type { SearchBarHandle } from '@client/vek-component/list/ListSearchBar';
import type { NumberChange } from '@client/vek-component/number-input/numberChange';
import type { ListHandle } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import type { NavigationAction } from '@react-navigation/native';
import { action, makeObservable, observable } from 'mobx';
import { createRef } from 'react';
import { Keyboard } from 'react-native';
import {
  contextOf,
  type EnteredGoods,
  type SelectMatDetailParams,
  type SelectMatsParams,
  type WholeBillContext,
} from '@/billing/goods/pickingParams';
import { type BillLine } from '@/billing/lines/billLine';
import { chosenUnitsOf } from '@/billing/lines/units';
import { withBillChanges } from '@/billing/lines/withBillChanges';
import { askToDropChanges } from '@/components/navigation-header/askBeforeLeaving';
import { awaitNewRecords } from '@/core/database/newRecords';
import { master_navigate, master_push } from '@/core/navigation/masterDetailNav';
import type { Navigation } from '@/core/navigation/Navigation';
import type { ScannerHandler } from '@/hooks/useScannerCodes';
import type { FilterSelectStore } from '../filter-select/FilterSelectStore';
import { CANCEL_REQUEST_KEY } from '../list/goodsQuery';
import type { GoodsListRow, SelectMatsStore } from '../list/SelectMatsStore';
import { messageOf } from '../messageOf';
import { changeQuickQuantity } from '../quick-billing/changeQuickQuantity';
import { BillHandOver } from './BillHandOver';
import { backExpireCheck, hasLimitedReturns } from './backExpireCheck';
import { clearSearchTextIfNeeded } from './searchText';

export type EntryOptions = Pick<SelectMatDetailParams, 'gotoInvTab' | 'onlyShowInv' | 'entered'>;

const SEARCH_PAUSE_MS = 300;
const QUANTITY_PAUSE_MS = 1000;

/** What the goods list does on the user's actions, from mount to unmount. */
export class SelectMatsFlow {
  @observable firstPage: 'loading' | 'loaded' | 'failed' = 'loading';
  /** The colour and size page that the pad form shows in place of the list. */
  @observable.ref embeddedEntry?: SelectMatDetailParams;

  /** The style of that page, and what is selected there once it has loaded. */
  private enteredRow?: GoodsRow;
  private entered?: EnteredGoods;

  readonly list = createRef<ListHandle>();
  readonly searchInput = createRef<SearchBarHandle>();
  readonly bill: BillHandOver;
  /** The pad's filter panel, with what was chosen there for the present bill. */
  filterPanel?: FilterSelectStore;

  private searchPause?: ReturnType<typeof setTimeout>;
  /** The text that the list was searched for when the user began to type another. */
  private formerText = '';
  /** A scanned code has passed through the search field, and was taken out of it. */
  private isCodeTaken = false;
  private quantityPause?: ReturnType<typeof setTimeout>;
  /** The user awaits a search result. A reload that replaces the search's request opens its single hit instead. */
  private isSearching = false;
  /** Quantities of quick billing are applied in order, because the first one waits for its price. */
  private quantityQueue: Promise<unknown> = Promise.resolve();
  private pendingQuantities = 0;
  private hasLeft = false;
  /** Codes that were scanned on this page, for the bill below it. */
  private codes: Parameters<ScannerHandler>[] = [];

  constructor(
    readonly store: SelectMatsStore,
    /** Absent in a modal. */
    readonly navigation: Navigation | undefined,
    readonly isInPane: boolean,
  ) {
    this.bill = new BillHandOver(store);
    makeObservable(this);
  }

  get params(): SelectMatsParams {
    return this.store.navigateParam;
  }
  get isChoosing(): boolean {
    return this.params.mode === 'singleChoose' || this.params.mode === 'multiChoose';
  }
  get isTablet(): boolean {
    return this.params.mode === 'tablet';
  }
  /** The list is part of another page or of a modal. */
  get isEmbedded(): boolean {
    return this.isTablet || Boolean(this.params.isFromRFID);
  }
  get isQuick(): boolean {
    return this.store.quickBilling && !this.isChoosing;
  }
  get opener(): Pick<Navigation, 'navigate' | 'push'> & Partial<Pick<Navigation, 'addListener'>> {
    return this.navigation ?? { navigate: master_navigate, push: master_push };
  }

  // Life cycle

  start(params: SelectMatsParams) {
    const { store } = this;
    this.hasLeft = false;
    store.setup();
    store.setNavigationParam(params);
    store.setUpScene();
    this.bill.markAsHandedOver();
    if (params.mode === 'multiChoose') {
      store.setActionItem({
        title: i18n.t('confirmChosenGoods'),
        key: 'decorationGoods',
        handler: () => this.confirmChoice(),
      });
    }
    store.loadCategoryData();
    store.getFieldConfig().catch((error) => kwlog(`getFieldConfig: ${error}`));
    this.loadWithSavedSettings();
  }

  private async loadWithSavedSettings() {
    const { store } = this;
    const [sortIndex] = await Promise.all([
      loadStored(store.getSortItemCacheKey(), isNumber),
      store.loadSavedValue(),
      store.isSetUp,
    ]);
    // The order is stored only until the goods have been synchronised.
    store.didCheckSmartSortItemAtIndex(store.selectSupportLocalParams ? 0 : (sortIndex ?? 0));
    this.refresh();
  }

  /** The host passed new parameters. Only those that it changed are taken, as events may have changed others. */
  followParams(params: SelectMatsParams, previous: SelectMatsParams) {
    const { store } = this;
    const names = Object.keys({ ...previous, ...params }) as (keyof SelectMatsParams)[];
    const changed = names.filter((name) => params[name] !== previous[name]);
    if (!changed.length) return;
    store.updateNavigateParam(Object.fromEntries(changed.map((name) => [name, params[name]])));
    if (changed.includes('spus') || changed.includes('skus')) {
      store.takeBillLines();
      this.bill.markAsHandedOver();
    }
    if (changed.includes('maindiscount')) this.passDiscountOn(params);
    if (!(['dwid', 'priceTypeSid', 'invid'] as const).some((name) => !sameId(params[name], previous[name])))
      return;
    store.setUpScene();
    this.renewEmbeddedEntry(changed.includes('dwid') && !isIdSet(params.dwid));
    this.refresh();
  }

  /** A scan or a price has reached the bill below the list. Lines that were picked and not handed over yet stay. */
  followLines(skus: readonly BillLine[]) {
    if (!this.bill.isChanged) this.bill.followBill(() => this.store.takeBillLines({ skus }));
  }

  @action private passDiscountOn({ maindiscount }: SelectMatsParams) {
    this.embeddedEntry &&= { ...this.embeddedEntry, maindiscount };
  }

  /** An open entry has the prices of the former customer or price type. A bill that starts anew drops its quantities. */
  @action private renewEmbeddedEntry(dropsQuantities: boolean) {
    const row = this.enteredRow;
    // A page that is still loading will show the quantities that it was opened with.
    const entered = this.entered ?? this.embeddedEntry?.entered;
    const isKept = this.embeddedEntry && entered?.unaddedNum && !dropsQuantities;
    this.closeEmbeddedEntry();
    if (row && isKept) this.openEntry(row, { entered });
  }

  /** Runs on every way out, and hands the changed lines to the bill the first time. */
  leave() {
    clearTimeout(this.searchPause);
    clearTimeout(this.quantityPause);
    if (this.hasLeft) return;
    this.hasLeft = true;
    if (!this.isChoosing) this.bill.onNonQuickBillingComplete();
    for (const code of this.codes) this.params.onScannerCode?.(...code);
  }

  /** A pane lies beside the bill, which hears the codes itself. */
  get takesCodes(): boolean {
    return this.params.onScannerCode !== undefined && !this.isInPane;
  }

  /** Returns to the bill, which knows the rules for scanned goods. */
  readonly takeCode: ScannerHandler = (...code) => {
    this.codes.push(code);
    if (this.codes.length === 1) this.close();
  };

  /** In quick billing the page stays until its quantities are applied and its returns have passed the check. */
  onBeforeRemove(event: { data: { action: NavigationAction }; preventDefault(): void }) {
    const { navigation, store } = this;
    const isUnchecked = () => this.pendingQuantities > 0 || (this.bill.isChanged && hasLimitedReturns(store));
    if (this.hasLeft || !this.isQuick || !isUnchecked()) return this.leave();
    event.preventDefault();
    this.passesQuickCheck().then((passes) => {
      if (this.hasLeft) return;
      if (!passes) this.codes = [];
      if (passes) {
        this.leave();
        navigation?.dispatch(event.data.action);
      } else if (!navigation?.isFocused()) navigation?.pop();
    });
  }

  private quickCheck?: Promise<boolean>;

  /** Presses that arrive during a check share its result. */
  private passesQuickCheck(): Promise<boolean> {
    this.quickCheck ??= this.quantityQueue
      .then(() => backExpireCheck(this.store))
      .finally(() => {
        this.quickCheck = undefined;
      });
    return this.quickCheck;
  }

  async onDone(): Promise<void> {
    kwlog('选款列表点击完成');
    if (this.isQuick && (!(await this.passesQuickCheck()) || this.hasLeft)) return;
    pressDebounce.onPress(() => {
      if (this.isQuick) this.bill.handOver();
      this.close();
    });
  }

  close() {
    if (this.isEmbedded) modalPortal.hide();
    else this.navigation?.goBack();
  }

  private confirmChoice() {
    this.params.onChoose?.(this.store.checkedRows);
    this.close();
  }

  // Loading

  /** A fresh first page, from the top. */
  async refresh(): Promise<void> {
    if (this.endSearchPause()) this.isSearching = true;
    if (this.hasLeft) return;
    if (this.isQuick) {
      this.isSearching = false;
      EventBus.emit(EventTypes.QuickBillingUpdate);
      return;
    }
    this.list.current?.scrollToOffset({ offset: 0, animated: false });
    return this.loadFirstPage();
  }

  /** The same for a search, a filter or an order that the user chose. */
  handleHeaderRefresh(): Promise<void> {
    this.isSearching = true;
    return this.refresh();
  }

  /** The list was pulled down. Without a connection it shows what the device has. */
  async headerRefresh(): Promise<void> {
    this.store.setRefreshState(RefreshState.HeaderRefreshing);
    this.isSearching = true;
    await awaitNewRecords('goods');
    return this.loadFirstPage();
  }

  /** Never rejects. */
  private async loadFirstPage(): Promise<void> {
    try {
      const rows = await this.store.load(true);
      if (this.isSearching) this.openSingleHit(rows);
      this.endFirstPage('loaded');
    } catch (error) {
      if (error === CANCEL_REQUEST_KEY || this.hasLeft) return;
      this.endFirstPage('failed');
      alertHelper.alert(messageOf(error));
    }
  }

  @action private endFirstPage(outcome: 'loaded' | 'failed') {
    this.firstPage = outcome;
    this.isSearching = false;
    this.store.setRefreshState(RefreshState.Idle);
  }

  private openSingleHit([hit, ...others]: readonly GoodsListRow[]) {
    const isInUse = !this.hasLeft && !this.embeddedEntry && this.navigation?.isFocused();
    if (hit && !others.length && this.store.searchText.trim() && !this.isChoosing && isInUse)
      this.openEntry(hit);
  }

  onSearchTextChange(text: string) {
    const before = this.store.searchText;
    if (this.searchPause === undefined) this.formerText = before;
    this.isCodeTaken = text === this.formerText && text.length < before.length;
    this.store.setSearchText(text);
    clearTimeout(this.searchPause);
    this.searchPause = setTimeout(() => this.endSearchPause() && this.handleHeaderRefresh(), SEARCH_PAUSE_MS);
  }

  /** Returns whether a text was typed, if only the same again. */
  private endSearchPause(): boolean {
    const isTyped = this.searchPause !== undefined && !this.isCodeTaken;
    clearTimeout(this.searchPause);
    this.searchPause = undefined;
    return isTyped;
  }

  /** The next bill starts with all goods. Returns whether the list has shown others. */
  showAllBesideBill(): boolean {
    if (!this.isTablet) return false;
    this.filterPanel = undefined;
    const hadSearch = clearSearchTextIfNeeded(this.store, this.searchInput.current);
    return this.store.chooseAll() || hadSearch;
  }

  tabsActiveIndexChanged(index: number) {
    if (index === this.store.activeItemIndex) return;
    this.store.setActiveItemIndex(index);
    this.refresh();
  }

  onCustomerChanged(dwid: Id | undefined) {
    this.store.refreshLastPriceForList(dwid);
    this.refresh();
  }

  // Picking

  onGoodsItemClick(row: GoodsRow) {
    const { onItemClick, onChoose, mode } = this.params;
    if (onItemClick) onItemClick(row);
    else if (mode === 'multiChoose') this.store.checkedModelForID(row.id);
    else if (mode !== 'singleChoose') this.openEntry(row);
    else if (!this.hasLeft) {
      onChoose?.([row]);
      this.close();
    }
  }

  /** The bill with the lines that are picked for it. A pane's pages share no store, so they need all of it. */
  private get context(): WholeBillContext {
    const { checkedSkus } = this.store;
    return {
      ...contextOf(this.params),
      unitItemMap: chosenUnitsOf(checkedSkus),
      getLines: () => this.store.checkedSkus,
    };
  }

  /** Opens the colour and size page. */
  @action openEntry(row: GoodsRow, options: EntryOptions = {}) {
    const { store, params } = this;
    if (!options.onlyShowInv && params.goToSelectMatsPrevCheck?.() === false) return;
    Keyboard.dismiss();
    const details = store.pickedLinesOf(row.id);
    const entry: SelectMatDetailParams = {
      ...this.context,
      ...options,
      styleid: row.id,
      originModel: { ...row, details },
      isFromSelMatList: true,
      mode: this.isTablet ? 'tablet' : undefined,
      onEntered: this.isTablet ? this.noteEntered : undefined,
      hasRepeatSKU: (lines) => store.hasRepeatSKU(lines),
      // A bill gets each style at once: beside the list it stays in use, and below it the app may be closed before "Done".
      completeHanlder: (lines, isDisableMerge, { isReplace, replaced = [] }) => {
        const added = isReplace ? withBillChanges(lines, replaced, store.pickedLinesOf(row.id)) : lines;
        store.addDetailsForSpu(row.id, added, { isReplace, isDisableMerge });
        if (this.isTablet || (!this.isQuick && params.spus)) this.bill.onNonQuickBillingComplete(row.id);
      },
    };
    this.enteredRow = row;
    if (this.isTablet) this.embeddedEntry = entry;
    else this.opener.navigate('SelectMatDetail', entry);
  }

  private readonly noteEntered = (entered: EnteredGoods | undefined) => {
    this.entered = entered;
    this.params.onUnaddedNum?.(entered?.unaddedNum ?? 0);
  };

  @action.bound closeEmbeddedEntry() {
    this.embeddedEntry = undefined;
  }

  /** The user goes back from the colour and size page. */
  readonly leaveEmbeddedEntry = async (): Promise<void> => {
    const hasChanges = Boolean(this.entered?.unaddedNum);
    if (await askToDropChanges({ hasChanges })) this.closeEmbeddedEntry();
  };

  /** A quantity was set in a row of quick billing. */
  onNumChange(row: GoodsRow, change: NumberChange) {
    this.pendingQuantities++;
    this.quantityQueue = this.quantityQueue
      .then(async () => {
        if (!(await changeQuickQuantity(this.store, row, change))) return;
        this.params.onSkuNumChange?.(row, this.store.getTotalNumOfSPU({ id: row.id }));
        if (this.isTablet) await this.addSkuInQuickMode(row);
        else this.handOverSoon();
      })
      .catch((error) => alertHelper.alert(messageOf(error)))
      .finally(() => this.pendingQuantities--);
  }

  /** Keeps the quantities if the app is closed before "Done". Returns wait for the check that follows it. */
  private handOverSoon() {
    clearTimeout(this.quantityPause);
    this.quantityPause = setTimeout(() => {
      if (!this.hasLeft && this.params.spus && !hasLimitedReturns(this.store))
        this.bill.onNonQuickBillingComplete();
    }, QUANTITY_PAUSE_MS);
  }

  private async addSkuInQuickMode(row: GoodsRow) {
    // After a refusal too the bill must drop the overdue lines, which it may have from an earlier press.
    await backExpireCheck(this.store);
    this.bill.onNonQuickBillingComplete(row.id);
  }

  onAddNewMat() {
    const { store } = this;
    if (clearSearchTextIfNeeded(store, this.searchInput.current)) this.refresh();
    this.opener.push('GoodsForm', {
      isFormSelectMats: !this.isTablet,
      ...this.context,
      backToSelectMatsHandler: (lines: BillLine[]) => {
        const styleId = lines[0]?.mat_propdres_styleid;
        if (styleId === undefined) return;
        store.addDetailsForSpu(styleId, lines);
        this.refresh();
        this.bill.handOver(styleId);
      },
    });
  }

  /** The opener gets the received lines alone, not the whole list. */
  handleDidRecieveSelectMatsData({ styleId, skus }: BusEvents['SelectMatsListDidRecieveDataEvent']) {
    if (!this.params.handleSelectMatsDataEventEnable || !styleId || !skus) return;
    const add = () => this.store.addDetailsForSpu(styleId, skus);
    if (this.isQuick) return add();
    this.bill.followBill(add);
    this.params.completeHanlder?.(skus.map((line) => ({ ...line })));
  }
}
