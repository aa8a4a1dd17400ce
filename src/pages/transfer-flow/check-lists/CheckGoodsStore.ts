import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CheckGoodsRow } from '@client/contract/checkGoods';
import { localParseCode } from '@client/vek-component/scan/localParseCode';
import { billShopRow, choiceRow, option, rangeRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { optionalText, quantity, text } from '@/components/report/reportFields';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { checkedTag, checkListSort, checkStateRow, staffRow } from './checkList';

const { t } = i18n;

/** The goods that customers get, which are to be checked before they leave. */
@injectable()
export class CheckGoodsStore extends ReportStore<CheckGoodsRow> {
  constructor(
    api: SaleFlowApi,
    private readonly scanDataSvc: ScanDataSvc,
  ) {
    super({
      title: 'goodsCheck',
      request(params) {
        const { isSeparateMode } = container.resolve(BizParamsStore);
        const fetch = isSeparateMode ? api.pickingGoodsListOweMode : api.pickingGoodsListOrderMode;
        return fetch({ ...params, type: '21' });
      },
      filtersIn: 'jsonparam',
      params: () => ({ invalidflag: '0', searchSpecialSum: 1, returnDresCountFlag: 1 }),
      search: 'billNoOrDwName',
      hasPeriodInSearchBar: true,
      filters: () => [
        rangeRow('billno', t('_sort.bill')),
        billShopRow('shopid'),
        choiceRow(
          'flag',
          t('checkListOffsetFilter'),
          option(t('alreadyOffset'), '1'),
          option(t('notOffsetYet'), '0'),
        ),
        checkStateRow(option(t('alreadyChecked'), '1'), option(t('notCheckedYet'), '0', true)),
        choiceRow(
          'shipFlag',
          t('checkListDeliveryStatus'),
          option(t('allFilter'), '', true),
          option(t('deliveredStatus'), '1'),
          option(t('billNotDelivered'), '0'),
        ),
        staffRow('opid', t('deliveryCreator')),
        staffRow('invdisopid', t('checker')),
      ],
      head: (bill, colors) => ({
        header: {
          title: [`#${bill.billno}`, bill.dwxx_name].filter(Boolean).join('  |  '),
          secondTitle: [`#${bill.billno}`, bill.dwxx_name].filter(Boolean).join(' | '),
          subTitle: bill.shop_name,
          tags: [
            bill.shipFlag === '1'
              ? { title: t('deliveredStatus'), style: { color: colors.blueColor } }
              : { title: t('billNotDelivered'), style: { color: colors.secondaryInfoColor } },
            checkedTag(bill, colors),
          ],
        },
      }),
      fields: {
        billno: text('_sort.bill'),
        opstaff_name: text('deliveryCreator'),
        optime: text('deliveryCreatedAt'),
        invdisoptime: optionalText('checkedAt'),
        outnum: quantity('transferQuantity'),
        recvNum: quantity('checkedStatus'),
      },
      sort: checkListSort('outnum'),
      row: ['opstaff_name', 'optime', 'invdisoptime', 'outnum', 'recvNum'],
      figure: 'outnum',
      sums: ['outnum', 'recvNum'],
      opens: ({ id }) => ({ screen: 'CheckGoodsForm', payLoad: { id, type: 'delivery' } }),
    });
    this.updateSearchConfig({ placeholder: t('inputHintBillnoOrCustomer'), codesLeaveField: true });
    // Goods of earlier days may still be unchecked.
    this.setDate('', '');
  }

  /** Searches for a scanned code if it is the plain number of a listed bill. Resolves to whether it is. */
  async searchBillNo(code: string): Promise<boolean> {
    if (localParseCode({ code })?.type !== 'notRuleCode') return false;
    return !(await this.scanDataSvc.styleOfBarcode(code)) && this.searchIfFound(code);
  }
}
