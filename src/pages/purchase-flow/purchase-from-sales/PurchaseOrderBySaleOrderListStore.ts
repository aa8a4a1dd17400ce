/*
 * Lists how many pieces sale orders need, by provider. A page comes from one of two requests,
 * chosen by a business setting, and both answers are brought to the same rows of id, name and
 * number. Rows without a provider's name are taken out of the page and merely counted, and that
 * count grows with the pages that follow. The filters of the list travel on to the form of the
 * pressed provider.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { sumField } from '@client/base/math/sumField';
import { withPermissionValue } from '@client/base/util/appUtils';
import type { OrderNeedFilter, OrderNeedParams, OrderNeedRow } from '@client/contract/purchaseOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { makeObservable, observable } from 'mobx';
import {
  billShopRow,
  choiceRow,
  clerkRow,
  customerRow,
  inputRow,
  option,
  providerRow,
  todayRow,
} from '@/components/list-filter/rowMakers';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';

interface NeedSums {
  /** The pieces on a page whose goods have no provider. */
  unlistedNum: number;
}

/** The providers from whom goods are still to be bought for sale orders. */
@injectable()
export class PurchaseOrderBySaleOrderListStore extends PageTableBaseStore<OrderNeedRow, NeedSums> {
  /** The pieces that nobody can be asked for, since their goods have no provider. */
  @observable unlistedNum = 0;

  constructor(
    private readonly api: PurchaseOrderApi,
    private readonly params: BizParamsStore,
  ) {
    // The parameter properties are assigned once super() returns, which lets quantityTitle read
    // params further down.
    super();
    makeObservable(this);
    const { t } = i18n;
    this.title = t('purchaseBySalesOrder');
    this.enableDeduplicate = true;
    this.searchConfig = { hidden: true };
    // requestOwed compares the sort field with "num", so a different key here would make it sort
    // owed goods by provider.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['dwname', t('provider')],
      ['num', this.quantityTitle],
    ]);
  }

  setUpFilterSearchData() {
    const { t } = i18n;
    // The provider can be filtered only by those who may see providers. The keys are the field
    // names of the orders request; requestOwed has to rename five of them.
    this.setFilterRows([
      { ...todayRow(), title: t('_purchase.orderDate') },
      billShopRow('shopid'),
      ...(this.params.isSensitiveProvide() ? [providerRow('offerid')] : []),
      clerkRow('sellerid'),
      customerRow('clientid'),
      inputRow('billno', t('billNo')),
      choiceRow(
        'isPayed',
        t('paid'),
        option(t('all'), '', true),
        option(t('Yes'), '1'),
        option(t('No'), '0'),
      ),
    ]);
  }

  /** Goods may be sold before they are there, so that sales bills need them, too. */
  private get countsOwedGoods(): boolean {
    // The request, the title of the quantity and the form's params must agree on this setting, so
    // all three ask here.
    return this.params.getUseSaleSeparate();
  }

  private get quantityTitle(): string {
    return i18n.t(this.countsOwedGoods ? 'salesOrderOwedQuantity' : 'quantityToOrder');
  }

  protected async requestPage({ sort, filter }: ListQuestion): Promise<PageAnswer<OrderNeedRow, NeedSums>> {
    const { pageNo, pageSize } = this;
    // The default is needed for requestOwed, whose list is undefined when the answer has no rows.
    const { dataList = [] } = this.countsOwedGoods
      ? await this.requestOwed(sort, filter)
      : await this.api.fetchPurchaseBillByOrderList({
          ...sort,
          curpageno: pageNo,
          pagesize: pageSize,
          search_sum: 1,
          jsonparam: filter,
        });
    // Split off before the list sees them, since a row without a provider could not open a form. A
    // page with 15 pieces for Mill and 4 without a provider gives one row and an unlistedNum of 4.
    const unlisted = dataList.filter(({ dwname }) => !dwname);
    return {
      dataList: dataList.filter(({ dwname }) => dwname),
      sumrow: { unlistedNum: sumField(unlisted, 'num') },
    };
  }

  protected onPageLoaded({ sumrow }: PageAnswer<OrderNeedRow, NeedSums>, isFirst: boolean) {
    // The first page starts the count over and later pages add to it: 4 and then 3 make 7. Without
    // the restart, a reload would count the same goods twice.
    this.unlistedNum = decimalMath.plus(isFirst ? 0 : this.unlistedNum, sumrow?.unlistedNum ?? 0);
  }

  private async requestOwed(
    { sortField, sortfieldOrder }: ListQuestion['sort'],
    filter: Partial<OrderNeedFilter>,
  ) {
    const { pageNo, pageSize } = this;
    // Takes out the filters that have other names in this request. The remaining ones, such as
    // isPayed, go along under their own names.
    const { shopid, offerid, sellerid, clientid, billno, ...others } = filter;
    // The sort is translated, too: "num" becomes "restNum", and any other field sorts by
    // "providerId". Without a sort field neither key is sent.
    const { data } = await this.api.fetchPurchaseBillByOrderListInOwe({
      pageNo,
      pageSize,
      search_sum: 1,
      ...(sortField && {
        orderBy: sortField === 'num' ? 'restNum' : 'providerId',
        orderByDesc: sortfieldOrder,
      }),
      jsonParam: {
        ...others,
        transferFind: 1,
        shopId: shopid,
        providerId: offerid,
        deliverId: sellerid,
        dwId: clientid,
        billNo: billno,
      },
    });
    // Brings the rows to the shape of the other request, so that the rest of the store need not
    // know which one was sent.
    const dataList = data?.rows?.map(({ providerId: id, providerName: dwname, restNum: num }) => ({
      id,
      dwname,
      num,
    }));
    return { dataList };
  }

  getItemFormModel(need: OrderNeedRow): TableListCellItem<OrderNeedRow> {
    // The name in the title depends on the right to see providers, but originData keeps the whole
    // row, because needsOf takes the id from it.
    return {
      key: need.id,
      header: { title: withPermissionValue(need.dwname, this.params.isSensitiveProvide()) },
      contentItems: [{ title: this.quantityTitle, titleValue: need.num, isFigure: true }],
      originData: need,
    };
  }

  /** What the form of one provider is opened with. */
  needsOf({ id }: OrderNeedRow): OrderNeedParams {
    // The pressed row's id comes after the filters, so it wins over a provider chosen there.
    // transferFind goes along under the same setting that makes the list request owed goods, so
    // that list and form count alike.
    return { ...this.getFilterParam(), offerid: id, ...(this.countsOwedGoods && { transferFind: 1 }) };
  }
}
