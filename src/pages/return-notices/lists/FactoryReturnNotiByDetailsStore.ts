/*
 * Defines the list that shows the goods of provider notices line by line, and the tab that
 * displays it. The part shared with the customers' list comes from `noticeLines`; the constructor
 * adds the request, filters, columns and totals for providers. The class extends `ReportStore`
 * directly, so it sets the totals right, the period and the first sort order itself, after
 * `super`.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { ProviderReturnNoticeLineRow } from '@client/contract/returnNotices';
import { billShopRow, clerkRow, inputRow, providerRow, rangeRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { provider, quantity, text } from '@/components/report/reportFields';
import { FactoryReturnNotiApi } from '../provider/FactoryReturnNotiApi';
import { noticeLinesTab } from './noticeLinesTab';
import { hasRight, noticeLines, shortDate, stateRow } from './noticeList';

const { t } = i18n;

/** The goods of the notices to providers, one colour and size per row. */
@injectable()
export class FactoryReturnNotiByDetailsStore extends ReportStore<ProviderReturnNoticeLineRow> {
  constructor(api: FactoryReturnNotiApi) {
    // These shared settings are spread first, so a key that is written again below replaces the
    // shared one as a whole. That is why `fields` has to spread `lines.fields` once more: without
    // it, the shared columns would be lost.
    const lines = noticeLines<ProviderReturnNoticeLineRow>('returnedToSupplier');
    super({
      ...lines,
      request: api.fetchReturnFactoryNotiListByDetail,
      // The provider is a filter here, whereas the list by bill finds providers through its search
      // field.
      filters: () => [
        providerRow('dwId'),
        rangeRow('billNo', t('_sort.bill')),
        billShopRow('invId'),
        clerkRow('seller'),
        inputRow('remark', t('remark')),
        stateRow(),
      ],
      remembers: {
        page: 'FactoryReturnNotiByDetails',
        filters: ['dwId', 'invId', 'seller', 'remark', 'flag'],
      },
      // A line of notice 1024 gets a link with the text "#1024".
      links: ({ billNo }) => [{ text: `#${billNo}` }],
      fields: {
        ...lines.fields,
        dwName: provider(),
        invName: text('shopField'),
        styleNum: quantity('styleCount'),
      },
      sort: [
        'billNo',
        { field: 'dwName', serverName: 'dwId' },
        { field: 'prodate', title: 'date' },
        'styleId',
        'num',
        'backNum',
        'diffNum',
      ],
      row: [
        'colorName',
        'sizeName',
        'num',
        'backNum',
        'diffNum',
        { field: 'prodate', show: shortDate },
        'invName',
        'sellerName',
      ],
      sums: ['styleNum', { field: 'num', title: 'plannedQuantity' }, 'backNum', 'diffNum'],
      details: [
        'styleName',
        'billNo',
        'prodate',
        'dwName',
        'colorName',
        'sizeName',
        'num',
        'backNum',
        'diffNum',
        'flagName',
        'invName',
        'sellerName',
        'remark',
      ],
    });
    // This needs the finished store, so it can only follow `super`. A user without the right to
    // purchase order sums sees the lines but not their totals. The next two calls give this list
    // the same start as the lists by bill.
    this.bottomDataHidden = !hasRight(permissionMap.purchaseOrder.sumData);
    this.setDate('', '');
    this.onSortItemClick({ key: 'billNo' });
  }
}

/**
 * The store class is turned into a view here, so that the tabs screen can use it like the list by
 * bill.
 */
export const FactoryReturnNotiByDetailsView = noticeLinesTab(FactoryReturnNotiByDetailsStore);
