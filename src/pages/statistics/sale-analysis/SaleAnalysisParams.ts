import type { ReportParams } from '@/components/report/ReportParams';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';

export interface SaleAnalysisParams extends ReportParams {
  /** Lists only what is below this department. */
  parentShopId?: string;
}

/** The groupings of the sales analysis. */
export enum SortItemOptions {
  byShop = 'byShop',
  bySpu = 'bySpu',
  byDate = 'byDate',
  byCustomer = 'byCustomer',
  byProvider = 'byProvider',
  byStaff = 'byStaff',
  byDepartment = 'byDepartment',
}

/** Every parameter that is not named here goes to the service as a filter. */
export interface SaleDetailsParams extends ReportParams {
  /** "byStyleCode" shows one style. */
  type?: SortItemOptions | 'byStyleCode';
  /** That style, shown above the list. */
  goodsHeader?: TableListCellItem;
  [filter: string]: unknown;
}
