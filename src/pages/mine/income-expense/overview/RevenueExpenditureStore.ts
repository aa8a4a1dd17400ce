/*
 * Holds the state of the overview and decides what has to be requested. Accounts and totals come
 * from one request, the classes and bill categories of each side from two more, made when that
 * side is first shown. An empty list means "not loaded", so refresh reloads what is visible and
 * empties the rest. Every request is checked against newer ones, and a late answer is dropped. The
 * shop must be set by loadShopData before the first load.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ChosenPeriod } from '@client/base/date/ChosenPeriod';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import {
  type AccountTotals,
  type CategorySum,
  type MovementClass,
  MovementType,
} from '@client/contract/incomeExpense';
import type { ShopEntry } from '@client/contract/session';
import { StorageType } from '@client/contract/values';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { IncomeExpenseType } from '../IncomeExpenseType';
import { RevenueExpenditureApi } from './RevenueExpenditureApi';

const { t } = i18n;

type Side = 'in' | 'out';

/**
 * These are positions in tabData and have to change together with its order.
 */
const ACCOUNT_TAB = 0;
const CLASS_TAB = 1;

/**
 * A shop id that only this side uses: requests send an empty invid or none in its place.
 */
const ALL_SHOPS = '0';

/**
 * Drops the sign for display: "-80.50" becomes "80.5", and a missing amount becomes "0".
 */
const unsigned = (amount: string | undefined) => String(Math.abs(Number(amount ?? 0)));

/** Whether the class stands for the bills outside the trade, which have categories. */
export const isBillClass = ({ billtype }: MovementClass) =>
  billtype === MovementType.income || billtype === MovementType.expense;

/**
 * Replaces the two-digit day at the end of today's date with 01. On the first of a month the
 * period is therefore a single day. It is a function, so that it can be worked out again on a
 * later day.
 */
const monthUntilToday = () => ({
  start: `${dateUtil.currentDate().slice(0, -2)}01`,
  end: dateUtil.currentDate(),
});

/** What came into the accounts of a shop in a period and what left them, by account and by class. */
@injectable()
export class RevenueExpenditureStore {
  readonly tabData = [
    { key: 'account', title: t('by', { name: t('account') }) },
    { key: 'class', title: t('by', { name: t('class') }) },
  ];
  @observable activeIndex = ACCOUNT_TAB;
  @observable activeClassInOutItem: Side = 'in';
  @observable shopId = '';
  /**
   * With observable.ref only a new assignment is noticed. Changing an array in place would not
   * redraw the views.
   */
  @observable.ref shopData: ShopEntry[] = [];
  private readonly dates = new ChosenPeriod(monthUntilToday);
  @observable.ref sumrowData: Partial<AccountTotals> = {};
  @observable.ref accountInOutData: AccountTotals[] = [];
  @observable.ref incomeStaticticsByClass: MovementClass[] = [];
  @observable.ref outcomeStaticticsByClass: MovementClass[] = [];
  @observable inExpand = false;
  @observable outExpand = false;
  @observable.ref inExpandList: CategorySum[] = [];
  @observable.ref outExpandList: CategorySum[] = [];
  /**
   * Hidden until the screen has read from storage whether the note was seen.
   */
  @observable takeNoteHidden = true;

  private readonly totalRequests = new LatestRequest();
  /**
   * Each side counts its own requests, so loading the expenses does not discard an income answer
   * that is still on its way.
   */
  private readonly classRequests = { in: new LatestRequest(), out: new LatestRequest() };
  private readonly billRequests = { in: new LatestRequest(), out: new LatestRequest() };

  constructor(
    readonly permissionSvc: PermissionSvc,
    private readonly api: RevenueExpenditureApi,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  get startDate(): string {
    return this.dates.start;
  }
  /**
   * The period is always chosen as a pair, so setting one end passes the other along unchanged.
   */
  set startDate(start: string) {
    this.dates.chooseDates({ start, end: this.endDate });
  }
  get endDate(): string {
    return this.dates.end;
  }
  set endDate(end: string) {
    this.dates.chooseDates({ start: this.startDate, end });
  }
  /**
   * Cuts off everything up to the first hyphen, the year: 2000-01-01 is shown as 01-01.
   */
  @computed get startDateShow(): string {
    return this.startDate.slice(this.startDate.indexOf('-') + 1);
  }
  @computed get endDateShow(): string {
    return this.endDate.slice(this.endDate.indexOf('-') + 1);
  }

  get shownClasses(): MovementClass[] {
    return this.activeClassInOutItem === 'in' ? this.incomeStaticticsByClass : this.outcomeStaticticsByClass;
  }

  /**
   * Starts with the user's own shop, or an empty id if there is none. Stores for defective goods
   * are not offered; their typeid is compared as a number.
   */
  @action loadShopData() {
    const { user, basicDictModel } = this.userStore;
    this.shopId = String(user?.invid ?? '');
    this.shopData = (basicDictModel.invbyuser ?? []).filter(
      ({ typeid }) => Number(typeid) !== StorageType.defective_storage,
    );
  }

  get isAllShops(): boolean {
    return this.shopId === ALL_SHOPS;
  }

  private get period() {
    return { prodate1: this.startDate, prodate2: this.endDate };
  }

  getCommonParam() {
    return { curpageno: 1, pagesize: 0, invid: this.isAllShops ? '' : this.shopId, ...this.period };
  }

  async load(): Promise<void> {
    // Must come before the parameters are built, so that a period nobody chose follows the current
    // date. Chosen dates stay.
    this.dates.moveOn();
    const isNewest = this.totalRequests.start();
    const params = { ...this.getCommonParam(), search_sum: 1 as const };
    const { dataList = [], sumrow = {} } = await this.api.fetchAccountStatisticsList(params);
    // A newer load has begun, for example for another shop, and this answer would overwrite its
    // figures.
    if (!isNewest()) return;
    runInAction(() => {
      this.sumrowData = { ...sumrow, outTotalMoney: unsigned(sumrow.outTotalMoney) };
      this.accountInOutData = dataList;
    });
  }

  async loadStaticticsByClass(side: IncomeExpenseType): Promise<void> {
    const isIncome = side === IncomeExpenseType.income;
    const isNewest = this.classRequests[isIncome ? 'in' : 'out'].start();
    const { dataList = [] } = await this.api.fetchInOutStatisticsList({
      ...this.getCommonParam(),
      search_sum: 0,
      search_count: 0,
      inouttype: side,
    });
    if (!isNewest()) return;
    // Copies the entries and leaves the answer itself as it was.
    const classes = dataList.map((one) => ({ ...one, money: unsigned(one.money) }));
    // Intended: only the last of them moves to the end.
    const last = classes.findLast(isBillClass);
    // Taking out the last bill class and adding it again keeps the others in order: bill A, rent,
    // bill B, freight becomes bill A, rent, freight, bill B.
    const sorted = last ? [...classes.filter((one) => one !== last), last] : classes;
    runInAction(() => {
      if (isIncome) this.incomeStaticticsByClass = sorted;
      else this.outcomeStaticticsByClass = sorted;
    });
  }

  /**
   * For all shops invid is left out here, whereas getCommonParam sends it empty.
   */
  async loadInOutBill(side: `${IncomeExpenseType}`): Promise<void> {
    const isIncome = Number(side) === IncomeExpenseType.income;
    const isNewest = this.billRequests[isIncome ? 'in' : 'out'].start();
    const { dataList = [] } = await this.api.fetchInOutBillList({
      pagesize: 0,
      ...this.period,
      inouttype: side,
      ...(!this.isAllShops && { invid: this.shopId }),
    });
    if (!isNewest()) return;
    runInAction(() => {
      if (isIncome) this.inExpandList = dataList;
      else this.outExpandList = dataList;
    });
  }

  /**
   * Both requests run side by side, and the promise rejects if either fails.
   */
  private async loadSide(side: Side): Promise<void> {
    const type = side === 'in' ? IncomeExpenseType.income : IncomeExpenseType.expense;
    await Promise.all([this.loadStaticticsByClass(type), this.loadInOutBill(`${type}`)]);
  }

  /** A side without classes is loaded again when it is shown. */
  @action private emptySide(side: Side) {
    // Starting a request number without sending anything outdates the requests under way, so a
    // late answer cannot fill the emptied side with old figures.
    this.classRequests[side].start();
    this.billRequests[side].start();
    if (side === 'in') {
      this.incomeStaticticsByClass = [];
      this.inExpandList = [];
    } else {
      this.outcomeStaticticsByClass = [];
      this.outExpandList = [];
    }
  }

  /** Loads what is shown again, after a change of the shop, the period or a bill. */
  async refresh(): Promise<void> {
    // On the account tab both sides are emptied and only the accounts are loaded. On the class tab
    // the shown side keeps its old figures until the new ones arrive, and the other side is
    // emptied.
    const shown = this.activeClassInOutItem;
    if (this.activeIndex === ACCOUNT_TAB) {
      this.emptySide('in');
      this.emptySide('out');
      return this.load();
    }
    // If the load below fails, the empty list makes the next visit to the account tab try again.
    runInAction(() => {
      this.accountInOutData = [];
    });
    this.emptySide(shown === 'in' ? 'out' : 'in');
    await Promise.all([this.load(), this.loadSide(shown)]);
  }

  /**
   * Loads only a side without classes. A side that truly has none is therefore requested each time
   * it is shown.
   */
  private async requireSide(): Promise<void> {
    if (!this.shownClasses.length) await this.loadSide(this.activeClassInOutItem);
  }

  /**
   * The tab changes before anything is awaited, so the view switches at once and fills when the
   * answer comes.
   */
  @action async clickAtIndex(index: number): Promise<void> {
    this.activeIndex = index;
    if (index === CLASS_TAB) await this.requireSide();
    else if (!this.accountInOutData.length) await this.load();
  }

  @action async clickClassInOutItem(): Promise<void> {
    // Has to come first, because requireSide looks at the side that is now active.
    this.activeClassInOutItem = this.activeClassInOutItem === 'in' ? 'out' : 'in';
    await this.requireSide();
  }

  /**
   * The class itself tells which side to fold, not the active side.
   */
  @action toggleBills({ inouttype }: MovementClass) {
    if (Number(inouttype) === IncomeExpenseType.income) this.inExpand = !this.inExpand;
    else this.outExpand = !this.outExpand;
  }

  /**
   * Like the date setters below, this only changes the choice. The figures stay as they are until
   * refresh is called.
   */
  @action setShop(id: string) {
    this.shopId = id;
  }
  setStartDate(date: string) {
    this.startDate = date;
  }
  setEndDate(date: string) {
    this.endDate = date;
  }
  @action setTakeNoteHidden(isHidden: boolean) {
    this.takeNoteHidden = isHidden;
  }

  isDateValid(start: string, end: string): boolean {
    return !dateUtil.comparerDate(start, end);
  }
}
