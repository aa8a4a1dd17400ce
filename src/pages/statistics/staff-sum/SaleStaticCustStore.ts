/*
 * Shows the customers of one staff member as a report with two modes, those who bought and those
 * who returned goods. Both modes turn the route's period, shop and staff member into request
 * parameters through the same function, and both open the customer's page from a row. The buyers
 * reuse the definition of the sales by customer and replace parts of it, while the returners are
 * defined in full here.
 */
import { injectable } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import type { CustomerSales, SaleReturnRow } from '@client/contract/saleSums';
import { fullMode, mixedModes } from '@/components/report/mixedModes';
import type { ReportView } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { SaleSumApi } from '@/core/api/SaleSumApi';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { salesByCustomer } from '../sale-analysis/SaleSumByCustomerStore';
import { returnFigures } from '../sale-returns/returnFigures';
import type { StaffSumParams } from './StaffSumParams';

/** The page has no filters of its own. */
const filtersOf = ({ prodate1, prodate2, shopId, staffId }: Partial<StaffSumParams>) => ({
  ...{ prodate1, prodate2 },
  shopid: shopId,
  deliver: staffId,
});

/**
 * A row without a set customer id gets no link, so there is nothing to open for it.
 */
const openCustomer = ({ id }: { id: string }): RouteLink | undefined =>
  isIdSet(id) ? { screen: 'CustomerInfoNew2', payLoad: { id } } : undefined;

/**
 * The spread has to come first, so that the lines after it win. The filters and the title link of
 * the reused definition are switched off with undefined, and the parameters are taken from the
 * route.
 */
const buyers = (api: SaleSumApi): ReportView<CustomerSales> => ({
  ...salesByCustomer(api),
  filters: undefined,
  params: filtersOf,
  opens: openCustomer,
  titleOpens: undefined,
});

const returners = (api: SaleSumApi): ReportView<SaleReturnRow> => ({
  request: api.fetchSaleReturnByCustomerData,
  // The same parameters as for the buyers plus one flag: a route with staffId 103 gives deliver
  // 103 in both modes.
  params: (route) => ({ ...filtersOf(route), returnFlag: '1' }),
  search: 'name',
  searched: 'customer',
  head: name('name'),
  fields: returnFigures().fields,
  sort: ['backNum', 'backSum'],
  row: ['backNum', 'backSum'],
  figure: 'backSum',
  sums: ['backNum', 'backSum'],
  opens: openCustomer,
});

/** Who bought from a staff member, and who returned goods. */
@injectable()
export class SaleStaticCustStore extends ReportStore<object> {
  constructor(api: SaleSumApi) {
    super({
      title: 'salesCustomerAnalysis',
      isClassic: true,
      ...mixedModes(
        fullMode({ ...buyers(api), key: 'bought', title: 'goodsBycust' }),
        fullMode({ ...returners(api), key: 'returned', title: '_statistics.backCustomer' }),
      ),
    });
  }
}

export const SaleStaticCustScreen = reportScreen(SaleStaticCustStore);
