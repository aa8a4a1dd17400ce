/*
 * Defines the report that sets purchases, sales, transfers and present stock of each style side by
 * side. The constructor gives the base store the filters, the fields and the lists that place each
 * field in sorting, rows and sums. Those lists refer to fields by key, so a key used there has to
 * exist in the fields. Opening a row leads to the distribution of that style's stock.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { StyleFlow } from '@client/contract/goodsStatistics';
import { SearchPushType } from '@/components/list-filter/filterRow';
import {
  brandRow,
  classRow,
  dateRow,
  dropDownRow,
  marketDateRow,
  pickerRow,
  providerRow,
  seasonRow,
  shopRow,
} from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { provider, quantity, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { GoodsApi } from '@/core/api/GoodsApi';

const { t } = i18n;

/**
 * Gives the in-transit quantity a title of its own in the sort options and the sums. The row list
 * names the plain field instead and so keeps the title from the field definition. Sharing one
 * constant keeps the two uses the same.
 */
const inTransit = {
  field: 'onroadnum',
  // The inner text fills the name placeholder of the outer one. Both are looked up on each call.
  title: () => t('someOneNumber', { name: t('inventoryInTransit') }),
} as const;

/** What was bought and sold of each style, and what is in stock. */
@injectable()
export class PurchaseSaleStockStore extends ReportStore<StyleFlow> {
  constructor(api: GoodsApi) {
    super({
      title: '_table.goodsPss',
      request: api.fetchPurchaseSaleData,
      search: 'stylecodename',
      // Built on call, so each use gets fresh filter rows. The shop row is spread into a new
      // object to add extInfo without changing what shopRow returned.
      filters: () => [
        dateRow(),
        marketDateRow(),
        providerRow('dwid'),
        { ...shopRow('invid'), extInfo: { showSepStoreData: true } },
        brandRow('brandid'),
        classRow('classid'),
        seasonRow('season'),
        pickerRow('deliver', SearchPushType.SearchPushTypeStaff, t('stockReportStaff')),
        dropDownRow('delflag', t('reportDisabledFilter'), [
          { name: t('Yes'), id: '1' },
          { name: t('No'), id: '0' },
        ]),
      ],
      head: goods('CODE', 'NAME', 'stylefileid'),
      // An empty or missing id falls back to the style number: a row with id '' and CODE 'A12'
      // gets the key A12.
      keyOf: ({ id, CODE }) => id || CODE,
      fields: {
        dwname: provider('0'),
        CODE: styleNo(),
        NAME: text('name'),
        invnum: quantity('stock'),
        purnum: quantity('_list._inv.purnum'),
        salesnum: quantity('_list._inv.salesnum'),
        callinnum: quantity('_list._inv.callinnum'),
        calloutnum: quantity('_list._inv.calloutnum'),
        breakevennum: quantity('_list._inv.countDifference'),
        onroadnum: quantity('purchaseSaleInTransit'),
        ordernum: quantity('_list._inv.orderNum'),
        purednum: quantity('_list._inv.toReceive'),
        marketdate: { ...text('_filter.marketDate', '0'), hasOwnLine: true },
      },
      sort: [
        'dwname',
        'CODE',
        'NAME',
        inTransit,
        'invnum',
        'purnum',
        'salesnum',
        'marketdate',
        'callinnum',
        'calloutnum',
        'breakevennum',
        'ordernum',
        'purednum',
      ],
      row: [
        'dwname',
        'invnum',
        'purnum',
        'salesnum',
        'callinnum',
        'calloutnum',
        'breakevennum',
        'onroadnum',
        'ordernum',
        'purednum',
        'marketdate',
      ],
      sums: [
        inTransit,
        'invnum',
        'purnum',
        'salesnum',
        'callinnum',
        'calloutnum',
        'breakevennum',
        'ordernum',
        'purednum',
      ],
      // The style's name and number travel as one text, name first, with a slash between them.
      opens: ({ id, CODE, NAME }) => ({
        screen: 'InvDistribution',
        payLoad: { styleid: id, styleCodeName: joinTexts([NAME, CODE], '/') },
      }),
    });
  }
}

export const PurchaseSaleStockScreen = reportScreen(PurchaseSaleStockStore);
