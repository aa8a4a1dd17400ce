/*
 * Loads a customer's figures, goods taken, balance, points and tags, and gathers all but the tags
 * and the record in `basicData`. `id` must be set before any load. `loadDetailMessage` has to
 * fetch the figures first, since `updateBasicData` only adds to figures that exist; it then starts
 * the other requests in the background, which merge their fields as they arrive. Each merge makes
 * a new object, because `basicData` is observed by reference. A failure of the figures or the tags
 * reaches the caller, while the background requests log theirs.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerFigures, CustomerRecord, TakenGoodsSums } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { withMask } from '@/components/color-size-table/dataAuthMask';
import { TabsViewPageStore } from '@/components/tabs-view-page/TabsViewPageStore';
import { CustomerApi } from '@/core/api/CustomerApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { StatementsStoreClassic } from '../statements/StatementsStoreClassic';

/** The figures, which arrive first, and the sums of the goods taken. */
export type PortraitFigures = CustomerFigures & Partial<TakenGoodsSums>;

/** `balance` and `score` are empty until they are known. A balance of 0 stays empty. */
export type CustomerBasicData = PortraitFigures & { balance: string; score: string | 0 };

/** Earlier than any sale. The figures cover all sales, but the goods taken are always those of a period. */
const FIRST_DAY = '2000-01-01';

/** One customer's statement and portrait. The figures are those of the user's shop. */
@injectable()
export class CustomerStatisticsStore extends TabsViewPageStore {
  /**
   * Not observable: setting it neither loads nor redraws anything.
   */
  id = '';
  @observable.ref basicData?: CustomerBasicData;
  @observable.ref customer?: CustomerRecord;
  @observable.ref tags: readonly { id: string; name: string }[] = [];

  constructor(
    readonly statementsStore: StatementsStoreClassic,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    readonly customerApi: CustomerApi,
    permissionSvc: PermissionSvc,
  ) {
    super();
    makeObservable(this);
    const { statement, consumption } = permissionMap.basicMessage.customer;
    // The page asks for these tabs as '1' and '2', in this order, so the two must not be swapped
    // here alone.
    this.setTabs(
      [i18n.t('_table.accountChecking'), permissionSvc.hasPermission(statement.id)],
      [i18n.t('_customer.customerPortrait'), permissionSvc.hasPermission(consumption.id)],
    );
  }

  /**
   * Built again for each request, so it follows the present `id` and login shop.
   */
  private get client() {
    return { clientId: this.id, shopId: String(this.userStore.user?.invid ?? '') };
  }

  @action setCustomer(customer: CustomerRecord): void {
    this.customer = customer;
  }

  /** Resolves with the figures; the goods taken, the balance and the points follow. */
  async loadDetailMessage(): Promise<void> {
    const figures = await this.customerApi.getCustomerSumData(this.client);
    runInAction(() => {
      // The order of the spreads matters: empty defaults, then the earlier data, then the new
      // figures. On a reload a known balance of 120 thus stays visible until the new one arrives.
      this.basicData = { balance: '', score: '', ...this.basicData, ...figures };
    });
    // Not awaited, so the caller has the figures without waiting for the rest. Each call has its
    // own `catch`, so a failure of one neither stops the other nor goes unhandled.
    this.loadTakenGoods().catch((error) => kwlog(`loadTakenGoods: ${error}`));
    this.loadBalance().catch((error) => kwlog(`loadBalance: ${error}`));
  }

  private async loadTakenGoods(): Promise<void> {
    const { clientId: mainDwid, shopId: shopid } = this.client;
    const period = { prodate1: FIRST_DAY, prodate2: dateUtil.currentDate() };
    // Only the totals of the answer are used. If they are missing, the empty object lets the
    // fallbacks below apply.
    const { sumrow = {} } = await this.customerApi.fetchGoodsSaleCustomerBuyData({
      pagesize: '0',
      jsonparam: { ...period, shopid, mainDwid, dimension: 'class', sortField: '', sortfieldOrder: 1 },
    });
    // Each value falls back in two steps: without `buytimes` in the totals, an `outCount` of '4'
    // is used, and without that '0'. The figures are read after the request, so they are the ones
    // present when the answer arrives.
    const { outCount = '0', outMoney = '0' } = this.basicData ?? {};
    const { buytimes = outCount, saleSum = outMoney } = withMask(sumrow);
    this.updateBasicData({ buytimes, saleSum });
  }

  async loadBalance(): Promise<void> {
    const customer = await this.customerApi.getCustomerMessage({ pk: this.id, action: 'edit' });
    this.setCustomer(customer);
    // `Number` makes '0.00' a 0, which leaves the balance empty, while '-12.5' is kept as it was
    // sent. Text that is not a number gives NaN and also ends up empty.
    this.updateBasicData({ balance: Number(customer.lastbalance) ? customer.lastbalance : '' });
    // Comes after the balance has been stored and catches its own errors, so missing points cannot
    // take the balance away.
    await this.loadScore();
  }

  /** Never rejects. */
  async loadScore(): Promise<void> {
    try {
      const { score } = await this.customerApi.fetchCustomerBalanceAndScore({
        dwid: this.id,
        shopid: this.client.shopId,
      });
      // An answer without a score counts as 0 points. After a failed request the earlier value
      // stays, which at first is the empty one.
      this.updateBasicData({ score: score ?? 0 });
    } catch (error) {
      kwlog(`loadScore: ${error}`);
    }
  }

  /** An empty response keeps the earlier tags. */
  async loadTags(): Promise<void> {
    const { tagList } = await this.customerApi.fetchCustomerSumTags(this.client);
    runInAction(() => {
      if (tagList?.length) this.tags = tagList;
    });
  }

  @action private updateBasicData(fields: Partial<CustomerBasicData>): void {
    // Without figures there is nothing to add to and the fields are dropped, so a balance or score
    // is kept only once `loadDetailMessage` has stored them.
    if (this.basicData) this.basicData = { ...this.basicData, ...fields };
  }
}
