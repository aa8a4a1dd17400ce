/*
 * Pages through the deliveries that belong to one sales bill and keeps the totals that come with a
 * page. The view first sets `billid` or `salesBillNo`; `getQuestion` then builds the filter from
 * them and the active segment, `requestPage` sends it, and `onPageLoaded` keeps the sums. The
 * sizes of all loaded rows are derived from the base store's `rows`. A disable goes to the server
 * first and is then announced to other pages by an event.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import { action, computed, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import { saleDeliveryKind } from '@/billing/kinds/saleDelivery';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { deliveryRowsOf, type ParsedDeliveryRow, type SizeEntry, sizesOf } from './deliveryCard';

type Sums = { totalNum?: string; totalSum?: string };

/** The segment that leaves out disabled deliveries, and has totals. */
export const DELIVERED_SEGMENT = 1;

/** The deliveries of one sales bill. */
@injectable()
export class DeliverRecordStore extends PageTableBaseStore<ParsedDeliveryRow, Sums> {
  readonly billType = BillType.SaleDeliver;
  billid?: string;
  /** Finds the deliveries when there is no `billid`. */
  salesBillNo?: string;
  /**
   * A position in `segmentData`. At 0 the question carries no state filter.
   */
  @observable activeIndex = 0;
  @observable.ref orderSumrow: { num?: string; mat_money?: string } = {};

  constructor(
    private readonly api: SaleFlowApi,
    readonly bizParamsStore: BizParamsStore,
    readonly permissionSvc: PermissionSvc,
    readonly userStore: UserStore,
  ) {
    super();
    this.searchConfig = { hidden: true };
    makeObservable(this);
  }

  segmentData(): string[] {
    return [i18n.t('all'), i18n.t('_statistics.hasDeliver')];
  }

  /** The caller loads the segment's rows. */
  @action changeSegment(index: number) {
    this.activeIndex = index;
    // Totals of the old segment would otherwise stay until the next page has loaded.
    this.orderSumrow = {};
  }

  /** The sizes of the loaded lines. */
  @computed get allSizes(): SizeEntry[] {
    return sizesOf(this.rows.map(({ originData }) => originData));
  }

  protected override getQuestion(): ListQuestion {
    // `billid` wins over the number, and an empty one counts as not set. With `billid` "b7" in
    // segment 1 this gives `salesBillId` "b7" and `invalidflag`; in segment 0 the spread of
    // `false` adds nothing.
    const filter = {
      ...(this.billid ? { salesBillId: this.billid } : { billNoOrClientName: this.salesBillNo ?? '' }),
      ...(this.activeIndex === DELIVERED_SEGMENT && { invalidflag: BillState.valid }),
    };
    return { sort: {}, searchText: '', filter };
  }

  protected async requestPage({ filter }: ListQuestion): Promise<PageAnswer<ParsedDeliveryRow, Sums>> {
    const jsonparam = { ...filter, withDetailsFlag: 1 as const };
    const {
      dataList = [],
      sumrow,
      count,
    } = await this.api.fetchSaleDeliverHistoryList({
      ...this.getCommonParam(),
      doc_sign: 1,
      jsonparam,
    });
    // Parsing is part of the request, so a rejection here fails the whole page.
    return { dataList: await deliveryRowsOf(dataList), sumrow, count };
  }

  protected override onPageLoaded({ sumrow }: PageAnswer<ParsedDeliveryRow, Sums>) {
    this.orderSumrow = { num: sumrow?.totalNum, mat_money: sumrow?.totalSum };
  }

  getItemFormModel(row: ParsedDeliveryRow) {
    return { key: row.id, originData: row };
  }

  async disableBill(pk: string): Promise<void> {
    await this.api.disbaleBill({ pk });
    // Reached only when the request has resolved, so a failed disable announces nothing.
    saleDeliveryKind.event.emit({ pk });
  }
}
