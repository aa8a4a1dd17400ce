/*
 * Loads the statistics page by page and shapes rows, totals and sort items for the table view.
 * FIGURES drives the sort items and the totals here and the lines of each cell. The filter belongs
 * to a singleton, so a new list store picks up the choices made in an earlier one.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { Localization } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import type { PartnerStatisticsRow } from '@client/contract/partners';
import type { SortItem } from '@client/vek-component/list/sortItems';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { fetchStatistics } from '../partnerApi';
import { DataStatisticsStore } from './DataStatisticsStore';

/**
 * The const assertion keeps the keys literal, which lets them index a row or the sums with type
 * checks.
 */
export const FIGURES = [
  { key: 'invNum', title: 'stock' },
  { key: 'availableNum', title: 'sellableInv' },
  { key: 'salesNum', title: 'ordered' },
  { key: 'accSalesNum', title: '_goods.cumulativeSales' },
] as const;

/** None is chosen at first. The first one starts descending. */
export const SORT_ITEMS = (t: Localization['t']): SortItem[] =>
  FIGURES.map(({ key, title }, index) => ({
    key,
    title: t(title),
    selected: false,
    sortMode: index === 0 ? 1 : 0,
  }));

/** The user's goods with what is in stock, ordered by partners and sold. */
@injectable()
export class StatisticsListStore extends PageTableExtBaseStore<PartnerStatisticsRow> {
  constructor() {
    super();
    // A full page fills whole lines in grids of 2, 3, 4 or 6 columns.
    this.pageSize = 24;
    this.filterStore = container.resolve(DataStatisticsStore).filterStore;
    this.sortItems = SORT_ITEMS(i18n.t);
    this.searchConfig = { showDate: true, placeholder: i18n.t('styleNoOrName') };
  }

  protected requestPage({ searchText, sort, filter }: ListQuestion) {
    // The dates are taken out of the filter because the rest is spread last below and would
    // otherwise overwrite the values with times. With the times added, a period of one day runs
    // from its first second to its last.
    const { prodate1, prodate2, ...filters } = filter;
    return fetchStatistics({
      doc_sign: 1,
      pageNo: this.pageNo,
      pageSize: this.pageSize,
      prodate1: `${prodate1} 00:00:00`,
      prodate2: `${prodate2} 23:59:59`,
      ...(searchText && { codeOrName: searchText }),
      ...(sort.sortField && { orderBy: sort.sortField, orderByDesc: sort.sortfieldOrder }),
      ...filters,
    });
  }

  getItemFormModel(style: PartnerStatisticsRow): TableListCellItem<PartnerStatisticsRow> {
    return { key: style.id, originData: style };
  }

  protected getBottomItems(sums: Partial<PartnerStatisticsRow>) {
    return FIGURES.map(({ key, title }) => ({
      title: i18n.t(title),
      titleValue: numberUtil.toThousands(sums[key]),
    }));
  }
}
