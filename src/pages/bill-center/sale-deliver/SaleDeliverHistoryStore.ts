/*
 * Backs the list of deliveries with one entry per bill. An answer of the api passes through
 * `listed`, which adds the field names that the shared by-bill store works with; `rowOf` and
 * `tableDataOf` then shape each delivery for the card and for the table. The remaining methods
 * supply what differs for deliveries: the print right, the detail, the question before voiding,
 * the form and the export parameters. Amounts are shown only if the user's settings allow money.
 */
import { injectable } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { BillState } from '@client/contract/bills';
import type { DeliveryRow } from '@client/contract/saleDeliveries';
import { DEFAULT_SORT, sortItemsOf, sortParamsOf } from '@client/vek-component/list/sortItems';
import type { ActionKey } from '@/billing/kinds/KindDetail';
import { saleDeliveryKind } from '@/billing/kinds/saleDelivery';
import { billShopRow, customerRow, styleRow, validBillsRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import type { Navigation } from '@/core/navigation/Navigation';
import { mayUseDelivery } from '@/pages/bill-detail-view/deliveries/deliveryRights';
import { salesBillsOf } from '@/pages/bill-detail-view/salesBillsOf';
import { ByBillListStore, type ListedBill } from '../by-bill/ByBillListStore';

const { t } = i18n;

/**
 * Carries both spellings of some fields, such as `billNo` next to `billno`.
 */
export type ListedDelivery = DeliveryRow & ListedBill;

/** A delivery with the names under which the other kinds of bills have the same fields. */
const listed = (delivery: DeliveryRow): ListedDelivery => ({
  ...delivery,
  billno: delivery.billNo,
  invalidflag: delivery.invalidFlag,
  printflag: Number(delivery.printCount) ? '1' : '0',
});

@injectable()
export class SaleDeliverHistoryStore extends ByBillListStore<ListedDelivery> {
  constructor(private readonly api: SaleFlowApi) {
    super(saleDeliveryKind);
    this.title = t('_table.deliverList');
    // Read once for the sort items and the columns, which are fixed from here on. The footer and
    // the cards ask again each time they are built.
    const money = this.bizParamsStore.isShowMoney();
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billNo', t('billNo')],
      ['salesBillNo', t('salesBillNo')],
      ['shopName', t('shop')],
      ['invName', t('deliveryWarehouse')],
      ['opTime', t('opDate')],
      ['totalNum', t('num')],
      ...(money ? [['totalSum', t('money')] as const] : []),
    ]);
    // Apart from `action`, each `dataIndex` has to be a key that `tableDataOf` returns.
    this.columns = [
      { dataIndex: 'clientName', title: t('customer'), disableSort: true },
      { dataIndex: 'billNo', title: t('billNo') },
      { dataIndex: 'totalnum', title: t('num'), isFigure: true },
      ...(money ? [{ dataIndex: 'totalSum', title: t('amount'), isFigure: true }] : []),
      { dataIndex: 'opTime', title: t('opTime') },
      { dataIndex: 'invName', title: t('deliveryWarehouse'), disableSort: true },
      { dataIndex: 'action', title: t('action'), disableSort: true },
    ];
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([
      billShopRow('shopId'),
      customerRow('clientId'),
      styleRow('styleId'),
      validBillsRow(),
    ]);
  }

  protected async requestPage({ sort, searchText, filter }: ListQuestion) {
    // The order of the spreads matters. Valid bills are the default, and an `invalidflag` in the
    // filter replaces it because the filter comes later. An empty search text adds no key at all.
    const answer = await this.api.fetchSaleDeliverHistoryList({
      ...this.getCommonParam(),
      ...sort,
      invalidflag: BillState.valid,
      ...filter,
      ...(searchText && { billNoOrClientName: searchText }),
    });
    const { sumrow, count, dataList = [] } = answer;
    // The number of bills stands beside the sums in the answer, but the footer gets just the row
    // of sums. So a `count` of 12 is copied into it as `billCount: 12`. Without a row of sums the
    // key is left out, not set to undefined.
    return { dataList: dataList.map(listed), ...(sumrow && { sumrow: { ...sumrow, billCount: count } }) };
  }

  protected getBottomItems({
    totalNum,
    totalSum,
    billCount,
  }: Partial<ListedDelivery> & { billCount?: number }) {
    // Figures that are missing show as empty, not as 0. A `billCount` of 0 still shows, since `??`
    // replaces only null and undefined.
    return [
      { title: t('num'), titleValue: totalNum ?? '' },
      ...(this.bizParamsStore.isShowMoney()
        ? [{ title: t('money'), titleValue: this.bizParamsStore.moneyText(totalSum) }]
        : []),
      { title: t('billCount'), titleValue: billCount ?? '' },
    ];
  }

  /**
   * Builds the card. The printed tag relies on `printflag` as `listed` derives it: a `printCount`
   * of '3' gives '1', while '0', an empty text or a missing count gives '0'. Tags and items that
   * don't apply stay in their lists and are marked with `hide`.
   */
  protected rowOf(delivery: ListedDelivery) {
    const { id, billNo, clientName, salesBillNo, totalNum, totalSum, invName, optime, remark } = delivery;
    const isDisabled = delivery.invalidFlag === BillState.disabled;
    const { colors } = this.theme;
    return {
      key: id,
      originData: delivery,
      header: {
        title: joinTexts([`#${billNo}`, clientName], '  '),
        subTitle: delivery.staffName,
        tags: [
          { title: t('voided'), hide: !isDisabled, style: { color: colors.tertiaryInfoColor } },
          { title: t('hasPrint'), hide: delivery.printflag !== '1', style: { color: colors.greenColor } },
        ],
      },
      contentItems: [
        { title: t('num'), titleValue: totalNum, isFigure: true },
        {
          title: t('money'),
          titleValue: this.bizParamsStore.moneyText(totalSum),
          hide: !this.bizParamsStore.isShowMoney(),
        },
        { title: t('salesBillNo'), titleValue: salesBillNo },
        { title: t('deliveryWarehouse'), titleValue: invName },
        { title: t('opTime'), titleValue: optime },
        { title: t('remark'), titleValue: remark, hide: !remark },
      ],
    };
  }

  /**
   * Renames two fields for the columns: `totalNum` to `totalnum` and `optime` to `opTime`. The
   * amount is passed as it came, without the `moneyText` of the card.
   */
  protected tableDataOf({ clientName, billNo, totalNum, totalSum, optime, invName }: ListedDelivery) {
    return { clientName, billNo, totalnum: totalNum, totalSum, opTime: optime, invName };
  }

  /**
   * Printing is decided by the rights of deliveries, the same check that the delivery's detail
   * pages draw on; other actions follow the base store.
   */
  mayUse(action: ActionKey): boolean {
    return action === 'print' ? mayUseDelivery('print') : super.mayUse(action);
  }

  /**
   * The `billno` here is that of the sales bill, while `id` remains that of the delivery. Don't
   * use the two together as if they named one bill.
   */
  detailOf({ id, salesBillNo, salesBillInfos, printCount, shareFlag }: ListedDelivery) {
    return {
      id,
      billType: this.kind.type,
      billno: salesBillNo,
      salesBillInfos: salesBillsOf(salesBillInfos),
      printCount,
      shareCount: shareFlag,
    };
  }

  askToDisable(): Promise<boolean> {
    return askToConfirm(t('confirmVoidDelivery'));
  }

  openForm(navigation: Navigation, pk = ''): void {
    navigation.navigate('SaleDeliverBillForm', { pk });
  }

  /** Intended: an export follows the sort bar also in table mode. */
  getPdfParam(): Record<string, unknown> {
    // The filter is spread last, so its values win over a sort or search key of the same name.
    return {
      ...sortParamsOf(this.sortItems),
      ...(this.searchText && { search: this.searchText }),
      ...this.getFilterParam({ splitDate: true }),
    };
  }
}
