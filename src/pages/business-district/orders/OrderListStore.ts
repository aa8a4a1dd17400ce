/*
 * Loads pages of partner orders or deliveries and turns them into list rows and bottom sums.
 * `getQuestion` adds the list type to the question of the base class, and `requestPage` sends it
 * and remembers it. The rows and sums are then laid out by that remembered type, not by the tab
 * that is active at the moment.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { numberOf } from '@client/base/math/numberOf';
import { ListType, type PartnerOrderRow, type PartnerOrderSums } from '@client/contract/partners';
import type { PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { action, makeObservable, observable } from 'mobx';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { seesAmounts, visibleAmount } from '@/core/params/visibleAmount';
import { fetchStockListInProvider } from '../partnerApi';
import { bottomTotal, centerList } from './orderFigures';

/**
 * The list type travels with the question, so a request keeps the type it was asked with.
 */
type OrderQuestion = ListQuestion & { listType: ListType };
type OrderSums = PartnerOrderSums & { total: string };

/** The shop's orders at its providers, and their deliveries. The tab is the list type. */
@injectable()
export class OrderListStore extends PageTableExtBaseStore<PartnerOrderRow, OrderSums> {
  /**
   * The screen opens on the deliveries that wait to be stocked in.
   */
  @observable listType = ListType.WATING_STOCK_IN;
  /** The list type of the rows that are being loaded. */
  private requestedType = this.listType;

  constructor(private readonly params: BizParamsStore) {
    super();
    makeObservable(this);
    this.title = i18n.t('_network.orders');
    this.pageSize = 10;
    const placeholder = i18n.t('inputProviderNameForSearch');
    this.searchConfig = { showDate: true, showAllDate: true, filterHidden: true, placeholder };
    // An older delivery may still have to be received.
    this.period.startWith(() => ({ start: '', end: '' }));
  }

  setUpFilterSearchData() {
    this.setFilterRows([]);
  }

  /** The caller must reload the list. */
  @action setListType(listType: ListType) {
    this.listType = listType;
  }

  protected getQuestion() {
    return { ...super.getQuestion(), listType: this.listType };
  }

  /**
   * Whole days are widened to times: the start day gets `00:00:00` and the end day `23:59:59`, so
   * both days count in full. Empty dates and an empty search text are left out of the request.
   */
  protected async requestPage({ searchText, filter: { prodate1, prodate2 }, listType }: OrderQuestion) {
    // `listType` changes before the new rows arrive. Formatting by it would put the figure of the
    // new tab on rows of the former one.
    this.requestedType = listType;
    const {
      data,
      count,
      total = '0',
      sum,
    } = await fetchStockListInProvider({
      curpageno: this.pageNo,
      pagesize: this.pageSize,
      listType,
      ...(prodate1 && { prodate1: `${prodate1} 00:00:00` }),
      ...(prodate2 && { prodate2: `${prodate2} 23:59:59` }),
      ...(searchText && { providerName: searchText }),
    });
    // `total` comes beside `sum` in the response and is folded into it, so that the bottom bar
    // gets one object. Without a `sum` there is no sum row, and `total` is dropped as well.
    return { data, count, sumrow: sum && { ...sum, total } };
  }

  protected isLastPage(
    _orders: readonly PartnerOrderRow[],
    { pageNo, pageSize }: PageRequest,
    { count = 0 }: PageAnswer<PartnerOrderRow, OrderSums>,
  ) {
    // With 10 rows a page and a count of 25, page 2 gives 20 and is not the last; page 3 gives 30
    // and is. A missing count is taken as 0, which ends the list at once.
    return pageNo * pageSize >= count;
  }

  getItemFormModel(order: PartnerOrderRow): TableListCellItem<PartnerOrderRow> {
    // A zero or missing amount becomes undefined, which `centerList` shows as a dash. This holds
    // for users who may see costs; for others `visibleAmount` decides what appears.
    const isEmpty = seesAmounts(this.params, 'cost') && !numberOf(order.pureMoney);
    const pureMoney = isEmpty ? undefined : visibleAmount(this.params, 'cost', order.pureMoney);
    return {
      key: order.pk,
      header: { title: joinTexts([`#${order.billNo}`, order.providerName], '  ') },
      contentItems: centerList(i18n.t, { ...order, pureMoney }, this.requestedType),
      originData: order,
    };
  }

  /**
   * Undoes the folding of `requestPage`: `total` is taken out again and the rest are the sums by
   * field.
   */
  protected getBottomItems({ total, ...sum }: Partial<OrderSums>) {
    return bottomTotal(i18n.t, { total, sum }, this.requestedType);
  }
}
