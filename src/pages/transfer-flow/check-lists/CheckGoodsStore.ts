import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CheckGoodsRow } from '@client/contract/checkGoods';
import { choiceRow, option, rangeRow, shopRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { optionalText, quantity, text } from '@/components/report/reportFields';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { checkedTag, checkListSort, checkStateRow, staffRow } from './checkList';

const { t } = i18n;

/** The goods that customers get, which are to be checked before they leave. */
@injectable()
export class CheckGoodsStore extends ReportStore<CheckGoodsRow> {
  constructor(api: SaleFlowApi) {
    super({
      title: 'l3CTwg',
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
        shopRow('shopid'),
        choiceRow('flag', t('PL3nxQ'), option(t('gop19Q'), '1'), option(t('HZGLDQ'), '0')),
        checkStateRow(option(t('U861NA'), '1'), option(t('+Lc0zA'), '0', true)),
        choiceRow(
          'shipFlag',
          t('Iu97QQ'),
          option(t('XmVYrQ'), '', true),
          option(t('fR9IsQ'), '1'),
          option(t('SwLdmQ'), '0'),
        ),
        staffRow('opid', t('+ZH6IQ')),
        staffRow('invdisopid', t('ycELug')),
      ],
      head: (bill, colors) => ({
        header: {
          title: `#${bill.billno}  |  ${bill.dwxx_name}`,
          secondTitle: `#${bill.billno} | ${bill.dwxx_name}`,
          subTitle: bill.shop_name,
          tags: [
            bill.shipFlag === '1'
              ? { title: t('fR9IsQ'), style: { color: colors.blueColor } }
              : { title: t('SwLdmQ'), style: { color: colors.secondaryInfoColor } },
            checkedTag(bill, colors),
          ],
        },
      }),
      fields: {
        billno: text('_sort.bill'),
        opstaff_name: text('+ZH6IQ'),
        optime: text('fN4/Mw'),
        invdisoptime: optionalText('PlhhRg'),
        outnum: quantity('wyjdnQ'),
        recvNum: quantity('1fkLWw'),
      },
      sort: checkListSort('outnum'),
      row: ['opstaff_name', 'optime', 'invdisoptime', 'outnum', 'recvNum'],
      figure: 'outnum',
      sums: ['outnum', 'recvNum'],
      opens: ({ id }) => ({ screen: 'CheckGoodsForm', payLoad: { id, type: 'delivery' } }),
    });
    this.updateSearchConfig({ placeholder: t('inputHintBillnoOrCustomer') });
  }
}
