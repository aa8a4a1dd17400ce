/*
 * Describes sales by shop, and shows them as a tab that follows the period of its page. The page
 * announces a new period by an event; a component without any output hears it, sets the dates in
 * the tab's store and reloads the list. The view itself is also used by the sales analysis and,
 * with other filters, by the sales summary.
 */
import { injectable, useLocalStore } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { useEvent } from '@client/base/events/useEvent';
import type { ShopSales } from '@client/contract/saleSums';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import { analysisFilters } from './analysisFilters';
import { SortItemOptions } from './SaleAnalysisParams';
import { saleDetailsLink } from './saleDetailsLink';

/**
 * Sort choices, row and sums share these keys, so a change here affects all three.
 */
const FIGURES = ['num', 'totalmoney1', 'backnum', 'backmoney', 'totalnum', 'actualmoney'] as const;

export const salesByShop = (api: SaleSumApi): ReportView<ShopSales> => ({
  request: api.fetchSaleSumByShopData,
  search: 'invname',
  searched: 'shop',
  shopParam: 'shopid',
  // The filter by shop is left out, as each row is a shop.
  filters: () => analysisFilters('shopid'),
  head: name('invname'),
  keyOf: ({ invid }) => invid,
  fields: {
    num: quantity('saleNum'),
    totalmoney1: salesMoney('saleSum'),
    backnum: quantity('backNum'),
    backmoney: salesMoney('backSum'),
    totalnum: quantity('realSaleNum'),
    actualmoney: salesMoney('realSaleSum'),
  },
  sort: FIGURES,
  row: FIGURES,
  figure: 'actualmoney',
  sums: FIGURES,
  // The id of the shop is passed under both spellings, shopid and shopId.
  opens: ({ invid, invname }, filter) =>
    saleDetailsLink(filter, { type: SortItemOptions.byShop, title: invname, shopid: invid, shopId: invid }),
});

/** Sales by shop, as a tab whose page sets the period. */
@injectable()
export class SaleSumByShopStore extends ReportStore<ShopSales> {
  constructor(api: SaleSumApi) {
    super({ ...salesByShop(api), hasPeriodInSearchBar: true });
  }
}

/**
 * Sits in the place of the bar because it needs the hooks of a component and the store of the tab
 * around it.
 */
function PeriodOfPage() {
  const store = useLocalStore<SaleSumByShopStore>();
  const load = useListLoad(store);
  useEvent(DeviceEventEmitter, 'ChangeSaleAnalysisDate', ({ prodate1, prodate2 }) => {
    // The dates must be set before the load, which would otherwise ask for the old period.
    store.setDate(prodate1, prodate2);
    void load(true);
  });
  return null;
}

export const SaleSumByShopScreen = reportTab(SaleSumByShopStore, { Bar: PeriodOfPage });
