import type { ReportDefinition } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { hasRight } from './noticeList';

interface ListRights {
  add: { id: string };
  sums: { id: string };
}

/** Return notices, one per row. */
export abstract class NoticeListStore<Row extends { id: string }> extends ReportStore<Row> {
  constructor(definition: ReportDefinition<Row>, { add, sums }: ListRights) {
    super({ filtersIn: 'jsonparam', search: 'dwName', hasPeriodInSearchBar: true, ...definition });
    this.fastAddBtnHidden = !hasRight(add);
    this.bottomDataHidden = !hasRight(sums);
    this.enableDeduplicate = true;
    // An open notice may be older than any usual period.
    this.setDate('', '');
    this.onSortItemClick({ key: 'billNo' });
  }

  /** Reloads one notice, if it is shown. */
  async loadSingle(id: string): Promise<void> {
    const { dataList = [] } = await this.definition.request({ jsonparam: { id }, search_sum: 0 });
    this.showReloaded(dataList);
  }

  /** A notice that arrives again, on a later page for example, keeps its key. */
  getItemFormModel(notice: Row): TableListCellItem<Row> {
    return super.getItemFormModel(notice, new Set());
  }
}
