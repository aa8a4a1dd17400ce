/*
 * Backs the list of requisitions with one entry per bill. The constructor fixes the search bar,
 * the sort items, the table columns and what missing rights hide. After that, `requestPage` turns
 * a question of the list into a request, `getBottomItems` turns a row of sums into the footer, and
 * `getItemFormModel` turns each requisition into a model that holds both its card and its table
 * cells.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { RequisitionRow } from '@client/contract/requisitions';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { isSelvoBill } from '@/billing/selvoUtils';
import { choiceRow, clerkRow, inputRow, option } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { RequireGoodsApi } from '@/core/api/RequireGoodsApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { requisitionFilters, voidedRow } from './requisitionFilters';

const { t } = i18n;

/** By the state of the sending and of the ordering. */
const STATE_COLORS: Partial<Record<string, string>> = { 0: '#FF5543', 1: '#4F71F2', 2: '#999999' };

@injectable()
export class RequireGoodsByBillsStore extends PageTableExtBaseStore<RequisitionRow> {
  constructor(private readonly api: RequireGoodsApi) {
    super();
    // Rights are looked up here, while the store is built. A right that changes later doesn't
    // alter the add button or the sums of an existing store.
    const may = (right: { id: string }) => container.resolve(PermissionSvc).hasPermission(right.id);
    this.useArray = true;
    this.enableDeduplicate = true;
    this.fastAddBtnHidden = !may(permissionMap.requireGoods.add);
    // Intended: requisitions have no right of their own to see sums.
    this.bottomDataHidden = !may(permissionMap.purchaseOrder.sumData);
    this.updateSearchConfig({
      showDate: true,
      showAllDate: true,
      filterHidden: true,
      sortFilterHidden: false,
      placeholder: t('searchRequestBillNo'),
    });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('date')],
      ['totalnum', t('num')],
    ]);
    // Each `dataIndex` has to be a key of `tableData` in `getItemFormModel`, which renames fields
    // of the row: `billno` becomes `billNo`, `prodate` becomes `date` and `optime` becomes
    // `opTime`. The sort items above use the names of the row instead, so the two lists can't
    // share their keys.
    this.columns = [
      { dataIndex: 'billNo', title: t('billNo') },
      { dataIndex: 'invname', title: t('requestingShop') },
      { dataIndex: 'targetinvName', title: t('supplyingWarehouse') },
      { dataIndex: 'totalnum', title: t('requestedQuantity'), isFigure: true },
      { dataIndex: 'totalSendnum', title: t('deliveredQuantity'), isFigure: true },
      { dataIndex: 'totalDiffNum', title: t('requisitionDifference'), isFigure: true },
      { dataIndex: 'date', title: t('requestDate') },
      { dataIndex: 'opTime', title: t('processedAt') },
      { dataIndex: 'rem', title: t('remark'), disableSort: true },
    ];
  }

  /**
   * The codes 0, 1 and 2 of the two status rows are the ones that `STATE_COLORS` colours on the
   * cards. A new state needs an entry in both places, or its requisitions show no tag for it. The
   * clerk row gets its title after the spread, which replaces the one it comes with.
   */
  setUpFilterSearchData(): void {
    this.setFilterRows([
      ...requisitionFilters(),
      { ...clerkRow('deliver'), title: t('staff') },
      voidedRow(),
      choiceRow(
        'sendFlag',
        t('deliveryStatus'),
        option(t('all'), '', true),
        option(t('billNotDelivered'), '0'),
        option(t('partlyDelivered'), '1'),
        option(t('fullyDelivered'), '2'),
      ),
      choiceRow(
        'orderFlag',
        t('orderStatus'),
        option(t('all'), '', true),
        option(t('notOrdered'), '0'),
        option(t('partlyOrdered'), '1'),
        option(t('fullyOrdered'), '2'),
      ),
      inputRow('rem', t('remark')),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // `search_sum` is split off so that the common parameters don't carry it into this request.
    const { search_sum: _, ...paging } = this.getCommonParam();
    // The filter is spread last, so a `billno` in it replaces the text of the search bar.
    const jsonparam = { billno: searchText, ...filter };
    return this.api.fetchRequireGoodsListByBill({ ...paging, ...sort, jsonparam });
  }

  /**
   * The defaults cover a sum that is missing, as in an empty object, which then shows as 0. They
   * don't apply to null or to an empty text, since a default only stands in for undefined.
   */
  protected getBottomItems({
    totalnum = '0',
    totalSendnum = '0',
    totalOrdernum = '0',
    totalDiffNum = '0',
  }: Partial<RequisitionRow>) {
    return [
      { title: t('requestedQuantity'), titleValue: totalnum },
      { title: t('deliveredQuantity'), titleValue: totalSendnum },
      { title: t('stockRequestOrdered'), titleValue: totalOrdernum },
      { title: t('requisitionDifference'), titleValue: totalDiffNum },
    ];
  }

  getItemFormModel(bill: RequisitionRow): TableListCellItem<RequisitionRow> {
    const { colors } = this.theme;
    // The flag is compared as text, so a numeric 1 would count as not printed.
    const isPrinted = bill.printflag === '1';
    // Shared by the tags that need no attention. The delivery tag is grey at `flag` '2' and red at
    // any other value, a missing one included.
    const grey = { color: colors.tertiaryInfoColor };
    // Returns a list so that the caller can spread it. A `sendFlag` of '1' gives one tag in
    // #4F71F2 with the name of the state, while a code without a colour, such as '3', gives an
    // empty list and adds nothing to the tags.
    const stateTag = (state: string, title: string) => {
      const color = STATE_COLORS[state];
      return color ? [{ title, style: { color } }] : [];
    };
    // Adds the colon to the label here, because the same text keys serve as column titles and
    // footer titles without one.
    const fact = (title: TextKey, titleValue: string) => ({ title: `${t(title)}:`, titleValue });
    return {
      key: bill.id,
      originData: bill,
      header: {
        title: `#${bill.billno}`,
        titleStyle: { color: colors.secondaryInfoColor, fontWeight: 'bold' },
        tags: [
          isPrinted
            ? { title: `${t('hasPrint')} ${bill.printCount ?? ''}`, style: { color: colors.navBlueColor } }
            : { title: t('noPrint'), style: grey },
          { title: bill.deliveryflag, style: bill.flag === '2' ? grey : { color: colors.redColor } },
          ...(bill.invalidflag === BillState.disabled ? [{ title: t('voidedStatus'), style: grey }] : []),
          ...stateTag(bill.sendFlag, bill.sendFlagName),
          ...stateTag(bill.orderFlag, bill.orderFlagName),
          {
            title: t('selvoBadgeText'),
            style: { color: colors.primaryThemeColor },
            hide: !isSelvoBill(bill.selvoFlag),
          },
        ],
      },
      contentItems: [
        fact('requestingShop', bill.invName),
        fact('supplyingWarehouse', bill.targetinvName),
        fact('requestedQuantity', bill.totalnum),
        fact('deliveredQuantity', bill.totalSendnum),
        fact('stockRequestOrdered', bill.totalOrdernum),
        fact('requisitionDifference', bill.totalDiffNum),
        fact('requestDate', bill.prodate),
        fact('processedAt', bill.optime),
        fact('staff', bill.staffName),
        { ...fact('remark', bill.rem), width: '100%', numberOfLines: 5, hide: !bill.rem },
      ],
      tableData: {
        billNo: bill.billno,
        invname: bill.invName,
        targetinvName: bill.targetinvName,
        totalnum: bill.totalnum,
        totalSendnum: bill.totalSendnum,
        totalDiffNum: bill.totalDiffNum,
        date: bill.prodate,
        opTime: bill.optime,
        rem: bill.rem,
      },
    };
  }
}
