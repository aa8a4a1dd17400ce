import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { send } from '@client/base/request/send';
import { type GalleryRow, galleryOps } from '@client/contract/gallery';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { runInAction } from 'mobx';
import { SearchType } from '@/components/list-filter/filterRow';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';

const t = (key: string) => i18n.t(key);

/** A report of 5,000 rows and 12 columns. */
@injectable()
export class ReportDemoStore extends PageTableExtBaseStore<GalleryRow> {
  title = 'Report';
  pageSize = 200;
  protected searchParam = 'search';

  constructor() {
    super();
    const { start, end } = convertRangeToDate(TimeRangeValue.LAST_30_DAYS);
    this.setDate(dateUtil.stringFromDate(start), dateUtil.stringFromDate(end));
    this.updateSearchConfig({ showDate: true, showAllDate: true, placeholder: t('name') });
    this.setMode('table');
    runInAction(() => {
      this.sortItems = sortItemsOf([
        [DEFAULT_SORT, t('default')],
        ['money', t('money')],
      ]);
      this.columns = [
        { dataIndex: 'code', title: '#' },
        { dataIndex: 'name', title: t('name'), width: 130 },
        { dataIndex: 'num', title: t('num'), isFigure: true },
        { dataIndex: 'price', title: t('price'), isFigure: true },
        { dataIndex: 'money', title: t('money'), isFigure: true, width: 100 },
        { dataIndex: 'prodate', title: t('date'), width: 110 },
        { dataIndex: 'color', title: t('color') },
        { dataIndex: 'size', title: t('size') },
        { dataIndex: 'customer', title: t('customer'), width: 160 },
        { dataIndex: 'shop', title: t('shop'), width: 140 },
        { dataIndex: 'clerk', title: t('clerk'), width: 120 },
        { dataIndex: 'remark', title: t('remark'), width: 240, disableSort: true },
      ];
    });
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([{ key: 'money', type: SearchType.SearchTypeRange, title: t('money') }]);
  }

  protected requestPage(question: ListQuestion) {
    return send(galleryOps.rows, { ...this.getCommonParam(), ...this.paramsOf(question) });
  }

  getItemFormModel(row: GalleryRow): TableListCellItem<GalleryRow> {
    return {
      key: row.id,
      header: { title: `${row.code} ${row.name}` },
      contentItems: [
        { title: t('money'), titleValue: row.money, isFigure: true },
        { title: t('customer'), titleValue: row.customer },
        { title: t('num'), titleValue: row.num },
      ],
      tableData: { ...row },
      originData: row,
    };
  }

  protected getBottomItems({ num, money }: Partial<GalleryRow>) {
    return [
      { title: t('num'), titleValue: num },
      { title: t('money'), titleValue: money },
    ];
  }
}
