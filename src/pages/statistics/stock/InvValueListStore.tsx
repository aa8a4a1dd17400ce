/*
 * Defines the report of stock quantity and cost for each style in each shop, along with a header
 * link to the same stock by price. The base class adds the shared search and filters, while the
 * definition here names the fields and the places where they appear. The link reads the store's
 * current filters, search text and shop and hands them to the other screen as navigation
 * parameters.
 */
import { injectable, useLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { StockTarget, type StockValueRow } from '@client/contract/stock';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { cost, quantity, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { InventoryApi } from '@/core/api/InventoryApi';
import { useNavigation } from '@/core/navigation/useNavigation';
import { StockValueStore } from './StockValueStore';

/** The stock of each style in each shop, and its value at cost. */
@injectable()
export class InvValueListStore extends StockValueStore<StockValueRow> {
  constructor(api: InventoryApi) {
    super({
      title: '_statistics.invValue',
      request: api.fetchInvValueList,
      head: goods('stylecode', 'stylename', 'stylefileid'),
      fields: {
        stylecode: styleNo(),
        stylename: text('name'),
        invname: text('shop'),
        invnum: quantity('num'),
        total: cost('money'),
        brandname: text('brand'),
        show_season: text('season'),
      },
      sort: ['stylecode', 'invnum', 'total'],
      row: ['invname', 'invnum', 'total'],
      sums: ['invnum', 'total'],
      details: ['stylecode', 'stylename', 'invname', 'invnum', 'total', 'brandname', 'show_season'],
      cornerOpens: 'details',
      // A row stands for one style in one shop, so the details need both ids.
      opens: ({ styleid, invid }) => ({
        screen: 'InvValueDetailsList',
        payLoad: { payload: { styleid, invid } },
      }),
      exports: [{ format: 'excel', target: StockTarget.value }],
    });
  }
}

/** Opens the values at each price, with the same filters and search text. */
function ByPriceLink() {
  const { t } = useTranslation();
  const { push } = useNavigation();
  const store = useLocalStore<InvValueListStore>();
  // Reads the store on the press and not during rendering, so the latest filters go along.
  const open = () => {
    const { shopId, shopName } = store.routeParam as { shopId?: string; shopName?: string };
    // Turns the list of sections into an object by filter key and keeps only the chosen values: a
    // section with the key brandid becomes brandid: { value, paramValue, start, end }.
    const defaultFilterParams = Object.fromEntries(
      store.filterSections.map(({ key, value, paramValue, start, end }) => [
        key,
        { value, paramValue, start, end },
      ]),
    );
    push('InvValueByPriceList', { shopId, shopName, defaultFilterParams, searchText: store.searchText });
  };
  return <HeaderWord text={t('_stock.byPrice')} onPress={open} />;
}

export const InvValueListScreen = reportScreen(InvValueListStore, { headerItem: <ByPriceLink /> });
