/*
 * Defines the list that shows the goods of customer notices line by line, and the tab that
 * displays it. It starts from the settings of `noticeLines`, extends their head and columns, and
 * holds back `titleOpens` until the mode of the app is known. The period, the first sort order and
 * the totals right are set after `super`, as this class does not extend `NoticeListStore`.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { permissionMap } from '@client/contract/permissions';
import type { CustomerReturnNoticeLineRow } from '@client/contract/returnNotices';
import { billShopRow, clerkRow, customerRow, inputRow, rangeRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { text } from '@/components/report/reportFields';
import { AppStore } from '@/core/app/AppStore';
import { SaleReturnNotiApi } from '../customer/SaleReturnNotiApi';
import { backBill, sourceTags } from './backBill';
import { noticeLinesTab } from './noticeLinesTab';
import { hasRight, noticeLines, shortDate, stateRow } from './noticeList';

const { t } = i18n;

/** The goods of the notices from customers, one colour and size per row. */
@injectable()
export class SaleReturnNotiByDetailsStore extends ReportStore<CustomerReturnNoticeLineRow> {
  constructor(api: SaleReturnNotiApi) {
    // `titleOpens` is taken out so that spreading `lines` does not bring it in for everyone. It is
    // added at the end of the definition only when `isVavUzo` is falsy; otherwise the spread of
    // `false` adds nothing.
    const { titleOpens, ...lines } = noticeLines<CustomerReturnNoticeLineRow>('returnedByCustomer');
    super({
      ...lines,
      request: api.fetchReturnSaleNotiListByDetail,
      // The filters include the customer, which the list by bill leaves to its search field.
      filters: () => [
        rangeRow('billNo', t('_sort.bill')),
        customerRow('dwId'),
        billShopRow('shopId'),
        stateRow(),
        clerkRow('seller'),
        inputRow('remark', t('remark')),
      ],
      // The shared head is built first and then copied with the source tags placed before its own.
      // With one source tag and one shared tag, the line shows two, the source first.
      head(line, colors) {
        const head = lines.head(line, colors);
        return { ...head, tags: [...sourceTags(line, colors), ...head.tags] };
      },
      remembers: {
        page: 'SaleReturnNotiByDetails',
        filters: ['dwId', 'shopId', 'seller', 'remark', 'flag'],
      },
      // The notice and its customer share one link: number 1024 and customer "Corner Shop" give
      // "#1024  Corner Shop", with two spaces between them.
      links: ({ billNo, dwName }) => [{ text: joinTexts([`#${billNo}`, dwName], '  ') }],
      fields: {
        ...lines.fields,
        dwName: text('customer'),
        shopName: text('shopField'),
        backBillNo: backBill(),
      },
      sort: [
        'billNo',
        { field: 'dwName', serverName: 'dwId' },
        { field: 'prodate', title: 'date' },
        'styleId',
        'num',
        'backNum',
      ],
      row: [
        'colorName',
        'sizeName',
        'num',
        'backNum',
        { field: 'prodate', show: shortDate },
        'shopName',
        'sellerName',
        'backBillNo',
        'remark',
      ],
      sums: [{ field: 'num', title: 'plannedQuantity' }, 'backNum'],
      details: [
        'styleName',
        'billNo',
        'prodate',
        'dwName',
        'colorName',
        'sizeName',
        'num',
        { field: 'backNum', title: 'returnedQuantity' },
        'diffNum',
        'flagName',
        'shopName',
        'sellerName',
        'remark',
      ],
      // The extended warehouse mode has no page for a style.
      ...(!container.resolve(AppStore).isVavUzo && { titleOpens }),
    });
    // The totals depend on the same right as in the list of customer notices by bill, so both tabs
    // show or hide them together.
    this.bottomDataHidden = !hasRight(permissionMap.sale.sumData);
    this.setDate('', '');
    // The list starts out sorted by bill number. The call comes after the definition is in place,
    // since `billNo` is one of its sort keys.
    this.onSortItemClick({ key: 'billNo' });
  }
}

/**
 * The view for the second tab of the customers' screen is made from the store class alone, without
 * a component of its own.
 */
export const SaleReturnNotiByDetailsView = noticeLinesTab(SaleReturnNotiByDetailsStore);
