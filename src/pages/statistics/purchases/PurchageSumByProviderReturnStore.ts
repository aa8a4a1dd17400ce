/*
 * Reports the goods returned to each provider, with the quantity, cost and number of returns as
 * its figures. The constructor hands ReportStore one definition, in which a single list of keys
 * decides what can be sorted by, what a row shows and what is totalled. When the page is opened,
 * setRouteParam first passes the parameters on under the names that ReportStore uses, then sets
 * the period and the shop.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { ProviderReturnRow } from '@client/contract/purchaseSums';
import { override } from 'mobx';
import type { FilterDefaults } from '@/components/list-filter/filterRow';
import type { ReportParams } from '@/components/report/ReportParams';
import { ReportStore } from '@/components/report/ReportStore';
import { cost, quantity } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { purchaseFilters } from './purchaseFilters';

export interface ProviderReturnParams extends ReportParams {
  /** Initial filters, by the keys of their rows. */
  filterParams?: FilterDefaults;
}

const { t } = i18n;

/**
 * A key added here is sorted by, shown and totalled at once, so it needs an entry in fields too.
 */
const FIGURES = ['backnum', 'backsum', 'backcount'] as const;

/** Goods returned to each provider. */
@injectable()
export class PurchageSumByProviderReturnStore extends ReportStore<ProviderReturnRow> {
  constructor(api: PurchageSumApi) {
    super({
      title: '_home.providerReturns',
      request: api.fetchPurchageSumByProviderReturnData,
      search: 'name',
      searched: 'provider',
      filters: purchaseFilters(),
      head: name('name'),
      fields: {
        backnum: quantity('backNum'),
        backsum: cost('backSum'),
        backcount: quantity(() => t('someOneTimes', { name: t('goodsReturn') })),
      },
      sort: FIGURES,
      row: FIGURES,
      figure: 'backnum',
      sums: FIGURES,
    });
  }

  /**
   * Initial filters are renamed on the way: filterParams with maindwid { value: 'Mill',
   * paramValue: '9001' } becomes defaultFilterParams, and the request then carries maindwid
   * '9001'. All other parameters pass unchanged.
   */
  @override setRouteParam({ filterParams, ...params }: ProviderReturnParams = {}): void {
    super.setRouteParam({ defaultFilterParams: filterParams, ...params });
    // Period and shop are taken over without asking for isFromStatistics.
    this.setParam(params.prodate1, params.prodate2, params.shopId, params.shopName);
  }
}

export const PurchageSumByProviderReturnScreen = reportScreen(PurchageSumByProviderReturnStore, {
  isSplit: false,
});
