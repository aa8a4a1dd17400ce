/*
 * Loads one customer's bills and payments for a date tab and a set of shops, and shapes the answer
 * for display and sharing. Choosing a tab or shops changes the selection and then calls `load`,
 * which works out the period again and stores the response together with the filter it was asked
 * with. The summary rows, the bills by day and the shop names come from that stored `flow`, so
 * they describe what was loaded, not what is selected at the moment. Sharing takes its filter from
 * the current selection instead. `dwId` is not observable and goes into each filter, so it must be
 * set before the first load.
 */
import { isProduct } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { sameId } from '@client/base/util/sameId';
import type { ShopEntry } from '@client/contract/session';
import type { BillFlow, BillFlowBill, BillFlowFilter } from '@client/contract/statements';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { Platform } from 'react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { toAddress, toPath } from '@/core/share/cardImages';
import { captureCardPicture } from '@/core/share/pagePicture';
import { ShareSvc } from '@/core/share/ShareSvc';
import { StatementsApi } from '../statements/StatementsApi';

export interface SummaryRow {
  label: string;
  value: string;
  subItems?: readonly { name: string; totalSum: string }[];
}

/** By the index of their tab. */
const PERIODS = [
  () => dateUtil.getLastMonthDate(),
  () => ({ start: new Date(), end: new Date() }),
  () => dateUtil.getCurrentWeekDate(),
  () => dateUtil.getCurrentMonth(),
];
/**
 * An index into `PERIODS`, so it has to follow if the order there changes.
 */
const THIS_MONTH = 3;

const CARD_PAGE = 'subpackages/ticket_detail/pages/statementDetail/index';
const CAPTURE_WAIT = 500;

/** One customer's bills and payments in a period and a set of shops. */
@injectable()
export class CustomerBillFlowStore {
  /** What was loaded last, with the filter that it belongs to. */
  @observable.ref flow?: BillFlow & { filter: BillFlowFilter } = undefined;
  /** Why the last load failed. `flow` is then unset, because it belongs to another filter. */
  @observable failure?: string = undefined;
  @observable.ref shopIds: readonly string[];
  @observable dateTabIndex = THIS_MONTH;
  /**
   * `load` works it out again from the tab each time, so a reload after midnight covers the new
   * day.
   */
  @observable.ref date = dateUtil.getCurrentMonth();
  dwId = '';
  private readonly latest = new LatestRequest();

  constructor(
    private readonly api: StatementsApi,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
    private readonly shareSvc: ShareSvc,
  ) {
    // A user with a login shop starts with that shop alone, any other user with all the shops on
    // offer. The ids become strings here because `shopIds` holds strings.
    const invid = userStore.user?.invid;
    this.shopIds = (invid ? [invid] : userStore.showShopData.map(({ id }) => id)).map(String);
    makeObservable(this);
  }

  get summary() {
    return this.flow?.summary;
  }

  get billList(): readonly BillFlowBill[] {
    return this.flow?.billList ?? [];
  }

  /**
   * Gives no rows before the first successful load or after a failed one.
   */
  @computed get summaryList(): SummaryRow[] {
    const { summary } = this;
    if (!summary) return [];
    const { t } = i18n;
    const amount = (money?: string | number) => this.bizParamsStore.moneyText(money);
    const goods = (num: string, money: string | number) =>
      `${numberUtil.toThousands(num)} ${t('numUnit')} · ${amount(money)}`;
    const terminated = {
      label: t('_billing.end'),
      value: goods(summary.terminatedNum, summary.terminatedMoney),
    };
    // Returns are shown as a negative amount whichever sign the service uses: a `backSum` of 20
    // and one of -20 both give -20. The `terminated` row is added in separate mode only.
    return [
      { label: t('sale'), value: goods(summary.saleNum, summary.salesSum) },
      { label: t('goodsReturn'), value: goods(summary.backNum, -Math.abs(numberOf(summary.backSum))) },
      {
        label: t('othercost'),
        value: amount(summary.specialMoneySum?.totalSum),
        subItems: summary.specialMoneyList,
      },
      { label: t('_customer.receAdjust'), value: amount(summary.adjustSum) },
      ...(this.bizParamsStore.isSeparateMode ? [terminated] : []),
    ];
  }

  /** The bills by day, in the order of each day's first bill. */
  @computed get billPaylist(): { date: string; data: BillFlowBill[] }[] {
    // The bills of one day need not be neighbours in the list: entries of 5, 3 and 5 March give
    // two groups, with both bills of the 5th in the first. The day is that of `createoptime`, not
    // the bill's own `prodate`.
    const days = new Map<string, BillFlowBill[]>();
    for (const bill of this.billList) {
      const date = dateUtil.stringFromDate(bill.createoptime, 'YY-MM-DD');
      days.set(date, [...(days.get(date) ?? []), bill]);
    }
    return [...days].map(([date, data]) => ({ date, data }));
  }

  /** The user's shops. The login shop is always among them. */
  @computed get shopCandidates(): ShopEntry[] {
    const { showShopData, user } = this.userStore;
    if (!user?.invid || showShopData.some(({ id }) => sameId(id, user.invid))) return showShopData;
    // The added entry counts as a candidate like the others, so `isAllShopSelected` needs one more
    // id before it is true.
    return [{ id: Number(user.invid), name: user.invname ?? '', typeid: 0, parentId: 0 }, ...showShopData];
  }

  get loginShopName(): string {
    return this.shopCandidates.find(({ id }) => sameId(id, this.userStore.user?.invid))?.name ?? '';
  }

  /** The shops that the loaded figures cover. */
  get shopNames(): string {
    // Reads the filter of the loaded flow, so the names do not change while a new selection is
    // still loading. A flow for the whole account carries no ids and is caught by the first test
    // of `isAll`, a full selection by the second. For `1,3` out of four shops, the two names are
    // joined.
    const ids = this.flow?.filter.shopid.split(',') ?? [];
    const shops = this.shopCandidates.filter(({ id }) => ids.includes(String(id)));
    const isAll = ids.includes('') || shops.length === this.shopCandidates.length;
    return isAll ? i18n.t('allShops') : shops.map(({ name }) => name).join(', ');
  }

  get canSelectAllShop(): boolean {
    return this.userStore.basicDictModel.invAllShop === true;
  }

  /**
   * Compares counts alone, so it relies on `shopIds` holding candidates without duplicates. The
   * first test keeps an empty selection from passing as all shops when there are no candidates
   * either.
   */
  get isAllShopSelected(): boolean {
    return this.shopIds.length > 0 && this.shopIds.length === this.shopCandidates.length;
  }

  /**
   * Both parts are needed: without the right to all shops, a full selection is still sent as a
   * list of ids.
   */
  get isWholeAccountSelected(): boolean {
    return this.canSelectAllShop && this.isAllShopSelected;
  }

  @action async selectDateTab(index: number): Promise<void> {
    const period = PERIODS[index];
    if (!period) return;
    this.dateTabIndex = index;
    await this.load();
  }

  @action async selectShops(ids: readonly string[]): Promise<void> {
    this.shopIds = ids;
    await this.load();
  }

  /** Never rejects: a failure is in `failure`. */
  async load(): Promise<void> {
    // Taken before the request goes out, so that loads are ranked by the order of the calls. If
    // the answer for last month arrives after the one for this month was asked for, `isLatest` is
    // false and the answer is dropped.
    const isLatest = this.latest.start();
    runInAction(() => {
      this.date = PERIODS[this.dateTabIndex]!();
    });
    // Must follow the change of `date`, which it reads.
    const filter = this.getShareParams();
    try {
      const { data } = await this.api.fetchBillFlow(filter);
      // A response without data takes the same path as a failed request.
      if (!data) throw new Error(i18n.t('loadFailedRetry'));
      // A missing summary becomes an empty object, which still lets `summaryList` build its rows.
      const flow = { ...data, summary: data.summary ?? {}, filter };
      // Both fields change in one action, so observers never see a new flow beside an old failure.
      if (isLatest()) runInAction(() => Object.assign(this, { flow, failure: undefined }));
    } catch (error) {
      const failure = (error as Error).message || i18n.t('loadFailedRetry');
      if (isLatest()) runInAction(() => Object.assign(this, { flow: undefined, failure }));
    }
  }

  /**
   * Serves loading as well as sharing, so both ask for the same bills while the selection stands.
   * The dates are those of the last `load`; they are not worked out again here.
   */
  getShareParams(): BillFlowFilter {
    return {
      shopid: this.isWholeAccountSelected ? '' : this.shopIds.join(','),
      prodate1: dateUtil.stringFromDate(this.date.start),
      prodate2: dateUtil.stringFromDate(this.date.end),
      dwid: this.dwId,
    };
  }

  getShareCardTitle(dwName: string): string {
    const { prodate1, prodate2 } = this.getShareParams();
    return `${dwName} ${i18n.t('_table.accountChecking')} ${prodate1} – ${prodate2}`;
  }

  /** Sends the statement as a mini program card. An error's `message` can be shown to the user. */
  async share(dwName: string): Promise<void> {
    // Filter and title are taken before the first `await`, so the title, the picture and the
    // card's path agree even if the user picks another tab while the HTML is being fetched.
    const filter = this.getShareParams();
    const title = this.getShareCardTitle(dwName);
    const { data } = await this.api.fetchBillFlowHtml(filter);
    if (!data?.val) throw new Error(i18n.t('somethingWentWrong'));
    const image = await this.capture(data.val);

    const { user, miniprogamShareConfig } = this.userStore;
    const { shopid, dwid, prodate1, prodate2 } = filter;
    const subject = `sn=${user?.sn}&epid=${user?.epid}&shopid=${shopid}&dwid=${dwid}`;
    const separateMode = this.bizParamsStore.isSeparateMode ? 1 : 0;
    // The picture goes along as a file path on each platform, and outside iOS also as an address
    // in `thumImageUrl`.
    await this.shareSvc.shareMiniProgram({
      title,
      desc: '',
      ...(Platform.OS !== 'ios' && { thumImageUrl: toAddress(image) }),
      hdImageDataFilePath: image,
      userName: miniprogamShareConfig.userName,
      webpageUrl: miniprogamShareConfig.webPageUrl,
      miniProgramType: isProduct() ? '0' : '2',
      platformType: '1',
      path: `${CARD_PAGE}?${subject}&prodate1=${prodate1}&prodate2=${prodate2}&separateMode=${separateMode}`,
    });
  }

  /**
   * Logs the technical cause and throws a general text in its place, which keeps the promise of
   * `share` that the message can be shown to the user.
   */
  private async capture(html: string): Promise<string> {
    try {
      return toPath(await captureCardPicture(html, CAPTURE_WAIT));
    } catch (error) {
      if (error instanceof Error) kwlog(`分享账单失败,${error.message}`);
      throw new Error(i18n.t('somethingWentWrong'));
    }
  }
}
