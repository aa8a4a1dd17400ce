import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { decimalMath } from '@client/base/math/decimalMath';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { groupBy } from '@client/base/util/groupBy';
import type { StockTakeLine, StockTakeRow } from '@client/contract/inventory';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable } from 'mobx';
import { InventoryApi } from '@/core/api/InventoryApi';
import { UserStore } from '@/core/session/UserStore';

/** Sets the stock of a shop to the quantities that were counted on one day. */
@injectable()
export class InventoryFormStore {
  @observable shopId: Id;
  @observable shopName: string;
  @observable date = dateUtil.currentDate();
  /** The counts of that shop and day that have not been handled. */
  @observable.ref counts: readonly StockTakeRow[] = [];
  /** Counts that the user has unticked. They stay so when the list loads again. */
  private readonly uncheckedIds = observable.set<string>();
  /** Goods that were not counted on that day go to 0. Otherwise their stock stays as it is. */
  @observable clearsUncounted = false;
  /** The page shows the last day with counts that wait in the shop, until the user chooses one. */
  private day: 'unknown' | 'last' | 'chosen' = 'unknown';
  private readonly requests = new LatestRequest();

  constructor(
    private readonly api: InventoryApi,
    readonly userStore: UserStore,
  ) {
    const { invid = '', invname = '' } = userStore.user ?? {};
    this.shopId = invid;
    this.shopName = invname;
    makeObservable(this);
  }

  @action setShop(id: Id, name: string): void {
    this.shopId = id;
    this.shopName = name;
    if (this.day === 'last') this.day = 'unknown';
  }

  @action setDate(date: string, day: 'last' | 'chosen' = 'chosen'): void {
    this.day = day;
    this.date = date;
  }

  @action setClearsUncounted(clears: boolean): void {
    this.clearsUncounted = clears;
  }

  @computed get checkedIds(): ReadonlySet<string> {
    return new Set(this.counts.map(({ id }) => id).filter((id) => !this.uncheckedIds.has(id)));
  }

  @action toggle(id: string): void {
    if (!this.uncheckedIds.delete(id)) this.uncheckedIds.add(id);
  }

  @action private setCounts(counts: readonly StockTakeRow[]): void {
    this.counts = counts;
  }

  async load(): Promise<void> {
    const isNewest = this.requests.start();
    // After a failure, the counts of another shop or day must not be handled.
    this.setCounts([]);
    const waiting = { invid: String(this.shopId), handleflag: '0' };
    if (this.day === 'unknown') {
      const { dataList: [last] = [] } = await this.api.fetchInventoryList({
        pagesize: 1,
        sortField: 'prodate',
        sortfieldOrder: 1,
        jsonparam: waiting,
      });
      if (!isNewest()) return;
      this.setDate(last?.prodate ?? dateUtil.currentDate(), 'last');
    }
    const { dataList = [] } = await this.api.fetchInventoryList({
      pagesize: 0,
      jsonparam: { ...waiting, prodate1: this.date, prodate2: this.date },
    });
    if (isNewest()) this.setCounts(dataList);
  }

  private get checked(): StockTakeRow[] {
    return this.counts.filter(({ id }) => this.checkedIds.has(id));
  }

  /** The goods that are in several of the ticked counts, each with its quantities. Those are added up. */
  async findCountedTwice(): Promise<string[]> {
    const { checked, shopId: invid } = this;
    if (checked.length < 2) return [];
    const counts = await Promise.all(
      checked.map(({ id: pk }) => this.api.fetchInventoryDetails({ doc_sign: 1, jsonparam: { pk }, invid })),
    );
    const skuOf = ({ styleid, colorid, sizeid }: StockTakeLine) => [styleid, colorid, sizeid].join();
    // A count has several lines of one SKU if its pieces have codes.
    const inCounts = counts.flatMap(({ details }) => [...groupBy(details, skuOf).values()]);
    const bySku = groupBy(inCounts, ([line]) => skuOf(line!));
    return [...bySku.values()]
      .filter((counted) => counted.length > 1)
      .map((counted) => {
        const { show_styleid = '', show_colorid, show_sizeid } = counted[0]![0]!;
        const code = show_styleid.split(',').at(-1);
        const sums = counted.map((lines) => decimalMath.plus(0, ...lines.map(({ num }) => num)));
        return `${joinTexts([code, show_colorid, show_sizeid])}: ${sums.join(' + ')}`;
      });
  }

  async handle(): Promise<void> {
    const { checked } = this;
    const jsonparam = {
      billids: checked.map(({ id }) => id).join(),
      versions: checked.map(({ version }) => version).join(),
      clearflag: this.clearsUncounted ? 1 : 0,
    } as const;
    await this.api.handleInventory({ jsonparam });
  }
}
