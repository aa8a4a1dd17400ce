import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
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
      placeholder: t('ubhy5g'),
    });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('date')],
      ['totalnum', t('num')],
    ]);
    this.columns = [
      { dataIndex: 'billNo', title: t('billNo') },
      { dataIndex: 'invname', title: t('lk0t1g') },
      { dataIndex: 'targetinvName', title: t('VKwB6w') },
      { dataIndex: 'totalnum', title: t('lzw70w'), isFigure: true },
      { dataIndex: 'totalSendnum', title: t('z40ANA'), isFigure: true },
      { dataIndex: 'totalDiffNum', title: t('FmC7Ow'), isFigure: true },
      { dataIndex: 'date', title: t('kv0O7Q') },
      { dataIndex: 'opTime', title: t('imPDjg') },
      { dataIndex: 'rem', title: t('remark'), disableSort: true },
    ];
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([
      ...requisitionFilters(),
      { ...clerkRow('deliver'), title: t('DFpLzw') },
      voidedRow(),
      choiceRow(
        'sendFlag',
        t('++sqvA'),
        option(t('all'), '', true),
        option(t('SwLdmQ'), '0'),
        option(t('+chXtw'), '1'),
        option(t('PbP46Q'), '2'),
      ),
      choiceRow(
        'orderFlag',
        t('gFh+Lg'),
        option(t('all'), '', true),
        option(t('q/3Fpw'), '0'),
        option(t('NH0RBQ'), '1'),
        option(t('zb1ttw'), '2'),
      ),
      inputRow('rem', t('remark')),
    ]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    const { search_sum: _, ...paging } = this.getCommonParam();
    const jsonparam = { billno: searchText, ...filter };
    return this.api.fetchRequireGoodsListByBill({ ...paging, ...sort, jsonparam });
  }

  protected getBottomItems({
    totalnum = '0',
    totalSendnum = '0',
    totalOrdernum = '0',
    totalDiffNum = '0',
  }: Partial<RequisitionRow>) {
    return [
      { title: t('lzw70w'), titleValue: totalnum },
      { title: t('z40ANA'), titleValue: totalSendnum },
      { title: t('Q5Cmhw'), titleValue: totalOrdernum },
      { title: t('FmC7Ow'), titleValue: totalDiffNum },
    ];
  }

  getItemFormModel(bill: RequisitionRow): TableListCellItem<RequisitionRow> {
    const { colors } = this.theme;
    const isPrinted = bill.printflag === '1';
    const grey = { color: colors.tertiaryInfoColor };
    const stateTag = (state: string, title: string) => {
      const color = STATE_COLORS[state];
      return color ? [{ title, style: { color } }] : [];
    };
    const fact = (title: string, titleValue: string) => ({ title: `${t(title)}:`, titleValue });
    return {
      key: bill.id,
      originData: bill,
      header: {
        title: `#${bill.billno}`,
        titleStyle: { color: colors.secondaryInfoColor, fontWeight: 'bold' },
        tags: [
          isPrinted
            ? { title: `${t('hasPrint')} ${bill.printCount}`, style: { color: colors.navBlueColor } }
            : { title: t('noPrint'), style: grey },
          { title: bill.deliveryflag, style: bill.flag === '2' ? grey : { color: colors.redColor } },
          ...(bill.invalidflag === BillState.disabled ? [{ title: t('uMV3XA'), style: grey }] : []),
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
        fact('lk0t1g', bill.invName),
        fact('VKwB6w', bill.targetinvName),
        fact('lzw70w', bill.totalnum),
        fact('z40ANA', bill.totalSendnum),
        fact('Q5Cmhw', bill.totalOrdernum),
        fact('FmC7Ow', bill.totalDiffNum),
        fact('kv0O7Q', bill.prodate),
        fact('imPDjg', bill.optime),
        fact('DFpLzw', bill.staffName),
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
