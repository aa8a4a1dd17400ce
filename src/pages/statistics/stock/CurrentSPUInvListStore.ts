/*
 * Configures a stock report with one row for each style in a shop, and links it to two closer
 * views of a row. A tap can open the inventory screen of that style and shop, while the stock
 * matrix fetches the colours and sizes and shows them in a table. Both take the style and shop ids
 * from the row. The bottom sums gain a figure for goods in cutting production when the answer
 * shows that these are in use.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { type CurrentStockRow, type StyleStockRow, type StyleStockSums } from '@client/contract/stock';
import { showSizeColTable } from '@/components/color-size-table/SizeColTable';
import {
  SCM_CUTTING_FIELD,
  scmCuttingTitle,
  withScmCuttingAvail,
} from '@/components/color-size-table/scmCutting';
import {
  brandRow,
  choiceRow,
  marketDateRow,
  option,
  providerRow,
  seasonRow,
  shopRow,
} from '@/components/list-filter/rowMakers';
import type { PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { provider, quantity, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { InventoryApi } from '@/core/api/InventoryApi';
import { UserStore } from '@/core/session/UserStore';
import {
  CurrentStockStore,
  cuttingQuantity,
  emphasised,
  stockClassRow,
  stockFlagRow,
  stockYearRow,
} from './CurrentStockStore';

const { t } = i18n;

/** The stock of each style in each shop. */
@injectable()
export class CurrentSPUInvListStore extends CurrentStockStore<StyleStockRow> {
  /**
   * The api is used twice: for the list request and, through stockSheet, for the matrix of a
   * single row.
   */
  constructor(api: InventoryApi) {
    // Read once, when the store is built. Its negation decides whether the shop filter gets
    // showSepStoreData.
    const { isProProductMode } = container.resolve(UserStore);
    super({
      request: api.fetchCurrentSPUInvList,
      search: 'stylecodename',
      // The shop row is spread first, so canMultiple and extInfo replace whatever shopRow sets
      // under those keys. The goods status starts from the option with id 0, which is marked with
      // true.
      filters: () => [
        marketDateRow(),
        {
          ...shopRow('invids'),
          canMultiple: true,
          extInfo: { showSepStoreData: !isProProductMode, isInvByStock: true, disableTopBlank: true },
        },
        providerRow('dwid'),
        stockYearRow(),
        stockClassRow(),
        choiceRow(
          'propdresStyleFlag',
          t('goodsStatus'),
          option(t('normal'), '0', true),
          option(t('stateDisabled'), '1'),
        ),
        stockFlagRow(),
        seasonRow('season'),
        brandRow('brandId'),
      ],
      head: goods('style_code', 'style_name', 'fileid'),
      fields: {
        style_marketdate: text('_filter.marketDate'),
        style_code: styleNo(),
        style_name: text('name'),
        dwxx_name: provider(),
        inventory_name: text('shop'),
        onroadnum: quantity('styleStockInTransit'),
        ordernum: quantity('_list._inv.toDeliver'),
        purednum: quantity('_list._inv.toReceive'),
        totalIn: quantity('_list._inv.purnum'),
        invnum: emphasised(quantity('stock')),
        availableNum: emphasised(quantity('_list._inv.availableInv')),
        [SCM_CUTTING_FIELD]: cuttingQuantity(),
      },
      sort: [
        'style_marketdate',
        'style_code',
        'style_name',
        'dwxx_name',
        { field: 'inventory_name', title: () => `${t('shopField')}/${t('warehouse')}` },
        'purednum',
        'invnum',
        'ordernum',
        'onroadnum',
        'totalIn',
      ],
      row: [
        'inventory_name',
        'dwxx_name',
        'onroadnum',
        'ordernum',
        'purednum',
        'totalIn',
        'invnum',
        'availableNum',
        SCM_CUTTING_FIELD,
      ],
      sums: [
        'onroadnum',
        'invnum',
        'availableNum',
        'ordernum',
        'purednum',
        { field: 'totalIn', serverName: 'toltalEntry' },
      ],
      // The status comes from the second argument and not from the row. It is sent as a string:
      // with "1" the opened screen's route parameter replaces the default of 0 in getCommonParam
      // of CurrentInventoryListStore, so a disabled style is still asked for as disabled.
      opens: ({ styleid, invid }, { propdresStyleFlag }) => ({
        screen: 'CurrentInventoryList',
        payLoad: { propdresStyleid: styleid, invid, propdresStyleFlag: String(propdresStyleFlag) },
      }),
      sheet: { title: 'stockMatrix', open: stockSheet(api) },
    });
  }

  /**
   * Extends the base class's items instead of replacing them. The cutting figure goes last in a
   * new array, and the list returned by super stays unchanged. Where the sums hold no cutting
   * number, the text is empty and "0" is shown. The check runs on the answer passed in, whereas
   * the sort item is only brought up to date on a first page.
   */
  protected getBottomItems(sums: Partial<StyleStockSums>, answer: PageAnswer<StyleStockRow, object>) {
    const items = super.getBottomItems(sums, answer);
    if (!this.hasCutting(answer)) return items;
    const titleValue = this.shownText(cuttingQuantity(), sums, SCM_CUTTING_FIELD) || '0';
    return [...items, { title: scmCuttingTitle(), titleValue }];
  }
}

/** Returns a function that shows a row's stock by colour and size. It requests the stock of a row once. */
function stockSheet(api: InventoryApi) {
  // Keyed by the row object and not by its ids, so rows from a fresh answer are fetched anew, and
  // an entry can be freed together with its row. Colours are sorted by numeric id before they are
  // stored: 9 comes before 10, which a comparison of strings would reverse. A failed request
  // stores nothing, so the next opening asks again.
  const loaded = new WeakMap<StyleStockRow, CurrentStockRow[]>();
  return async (row: StyleStockRow) => {
    const { styleid, invid, style_code, inventory_name } = row;
    if (!loaded.has(row)) {
      const query = { pagesize: 0, propdresStyleid: String(styleid), invid: String(invid) };
      const { dataList = [] } = await api.fetchCurrentInvList(withScmCuttingAvail(query));
      loaded.set(
        row,
        dataList.sort((a, b) => Number(a.colorid) - Number(b.colorid)),
      );
    }
    // By now the map holds the row's stock, either from an earlier opening or from the request
    // just awaited.
    showSizeColTable({ title: joinTexts([style_code, inventory_name]), originDataList: loaded.get(row) });
  };
}

export const CurrentSPUInvListScreen = reportTab(CurrentSPUInvListStore);
