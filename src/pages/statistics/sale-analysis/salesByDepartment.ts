/*
 * Describes the report of sales by department, whose rows lead either to a shop's sale details or
 * to a form for the department below. A row's depId travels as parentShopId, and `params` turns a
 * parentShopId into the request's parentDepId.
 */
import type { DepartmentSales } from '@client/contract/saleSums';
import type { ReportView } from '@/components/report/ReportDefinition';
import { quantity, salesMoney } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import type { SaleSumApi } from '@/core/api/SaleSumApi';
import { analysisFilters } from './analysisFilters';
import { type SaleAnalysisParams, SortItemOptions } from './SaleAnalysisParams';
import { saleDetailsLink } from './saleDetailsLink';

const FIGURES = ['saleNum', 'saleSum', 'backNum', 'backSum', 'actualSaleNum', 'actualSaleSum'] as const;

export const salesByDepartment = (api: SaleSumApi): ReportView<DepartmentSales> => ({
  request: api.fetchSaleSumByDepartmentData,
  params: ({ parentShopId }: SaleAnalysisParams) => (parentShopId ? { parentDepId: parentShopId } : {}),
  search: 'depName',
  searched: 'department',
  filters: () => analysisFilters(),
  head: name('depName'),
  // Number() makes '0', an empty text and undefined all count as no shop, so such a row is keyed
  // by its department.
  keyOf: ({ shopId, depId }) => (Number(shopId) ? shopId : depId),
  fields: {
    saleNum: quantity('saleNum'),
    saleSum: salesMoney('saleSum'),
    backNum: quantity('backNum'),
    backSum: salesMoney('backSum'),
    actualSaleNum: quantity('realSaleNum'),
    actualSaleSum: salesMoney('realSaleSum'),
  },
  sort: FIGURES,
  row: FIGURES,
  figure: 'actualSaleSum',
  sums: FIGURES,
  // The parent department is taken out of the filter, because the row's own shop or department
  // narrows the sales further.
  opens({ shopId, depId, depName: title }, { parentDepId: _, ...filter }) {
    if (Number(shopId)) {
      return saleDetailsLink(filter, { type: SortItemOptions.byDepartment, title, shopid: shopId, shopId });
    }
    // A department takes only the period along, and the list's other filters stay behind.
    const { prodate1, prodate2 } = filter as Pick<SaleAnalysisParams, 'prodate1' | 'prodate2'>;
    return { screen: 'SaleAnalysisForm', payLoad: { parentShopId: depId, title, prodate1, prodate2 } };
  },
});
