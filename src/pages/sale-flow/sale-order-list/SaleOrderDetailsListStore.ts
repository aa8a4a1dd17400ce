/*
 * Feeds a table of sale order lines: it sets up the filters and sort choices, asks the service for
 * the lines, and turns a line into a table cell or a longer list of details. The choices made in
 * the search box, the filter rows and the sort menu reach requestPage as one question. Amounts
 * depend on isShowMoney, which is asked anew for the sums and for the details, while quantities
 * are shown without that check.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import type { SaleOrderLineRow } from '@client/contract/saleOrders';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { discountText } from '@/billing/money/discountText';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { pickerRow, todayRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { term } from '@/core/params/term';
import type { DetailItem } from '@/pages/statistics/table-detail/TableDetailParams';
import { skuFilterRows, skuHeader } from './skuRow';

/** The lines of the valid orders, with their delivered and open quantities. */
@injectable()
export class SaleOrderDetailsListStore extends PageTableBaseStore<SaleOrderLineRow> {
  constructor(
    readonly api: SaleOrderFlowApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    readonly permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    const { t } = this.localContext();
    this.title = t('saleOrderDetails');
    this.fastAddBtnHidden = true;
    // The sums have a permission of their own, so a user can see the lines without their totals.
    this.bottomDataHidden = !permissionSvc.hasPermission(permissionMap.saleOrder.sumData.id);
    this.updateSearchConfig({ placeholder: t('inputOne', { name: term.styleNumName }) });
    // The first part of a pair is the sort key, the second its label. The keys have to be ones
    // that the service can sort by, as the chosen one goes into the request.
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['prodate', t('date')],
      ['mat_code', term.styleNumName],
      ['num', t('orderNum')],
      ['diffnum', t('orderToDeliver')],
    ]);
  }

  setUpFilterSearchData(): void {
    const { t } = this.localContext();
    // The period starts as today, so older lines appear only after the user changes it. The rows
    // for shop, style, colour and size come from skuFilterRows.
    this.setFilterRows([
      todayRow(),
      pickerRow('dwid', SearchPushType.SearchPushTypeCustomer, t('customer')),
      pickerRow('deliver', SearchPushType.SearchPushTypeStaff, t('clerk')),
      ...skuFilterRows(this.bizParamsStore),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The text of the search box travels as stylename. The filter is spread after it, so a filter
    // row with that same key would win.
    const jsonparam = { stylename: searchText, ...filter };
    return this.api.fetchDetailsList({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  /**
   * A sum that the service leaves undefined reads as '0'. The total amount is left out altogether
   * when money may not be shown, so the result has three or four items: 10 ordered and none
   * delivered gives 10, 0, 10 and, if allowed, the amount.
   */
  protected getBottomItems({
    num = '0',
    recvnum = '0',
    diffnum = '0',
    mat_money = '0',
  }: Partial<SaleOrderLineRow>) {
    const { t } = this.localContext();
    return [
      { title: t('orderNum'), titleValue: num },
      { title: t('_statistics.hasDeliver'), titleValue: recvnum },
      { title: t('orderToDeliver'), titleValue: diffnum },
      ...(this.bizParamsStore.isShowMoney()
        ? [{ title: t('totalSum'), titleValue: this.bizParamsStore.moneyText(mat_money) }]
        : []),
    ];
  }

  /**
   * The line itself is kept as originData, since the screen passes it to getDetailItems when the
   * cell is pressed. The cell holds no amounts and so needs no check of isShowMoney.
   */
  getItemFormModel(line: SaleOrderLineRow): TableListCellItem<SaleOrderLineRow> {
    const { t } = this.localContext();
    return {
      key: line.id,
      originData: line,
      header: skuHeader(line),
      contentItems: [
        { title: t('orderNum'), titleValue: line.num, isFigure: true },
        { title: t('_statistics.hasDeliver'), titleValue: line.recvnum },
        { title: t('orderToDeliver'), titleValue: line.diffnum },
        { title: t('billNo'), titleValue: line.billno },
        { title: t('date'), titleValue: line.prodate },
        { title: t('customer'), titleValue: line.dw_name, hide: !line.dw_name },
      ],
    };
  }

  getDetailItems(line: SaleOrderLineRow): DetailItem[] {
    const { t } = this.localContext();
    // One flag hides price, discount and money together, so that a hidden amount can't be worked
    // out from the other two.
    const hide = !this.bizParamsStore.isShowMoney();
    // The ended quantity shows only when it is a number other than zero: '2' is shown, while '0',
    // an empty text and undefined are all hidden.
    return [
      { title: t('billNo'), desc: line.billno },
      { title: t('date'), desc: line.prodate },
      { title: t('shop'), desc: line.shopname },
      { title: t('customer'), desc: line.dw_name },
      { title: t('clerk'), desc: line.seller },
      { title: term.styleNumName, desc: line.mat_code },
      { title: t('name'), desc: line.mat_name },
      { title: this.bizParamsStore.getColorName(), desc: line.mat_color },
      { title: this.bizParamsStore.getSizeName(), desc: line.mat_size },
      { title: t('orderNum'), desc: line.num },
      { title: t('_statistics.hasDeliver'), desc: line.recvnum },
      { title: t('orderToDeliver'), desc: line.diffnum },
      { title: t('orderEnded'), desc: line.cancelnum, hide: !Number(line.cancelnum) },
      { title: t('price'), desc: line.price, hide },
      { title: t('discount'), desc: discountText(line.discount), hide },
      { title: t('money'), desc: line.mat_money, hide },
      { title: t('remark'), desc: line.rem },
    ];
  }
}
