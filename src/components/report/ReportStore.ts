import { i18n } from '@client/base/i18n/i18n';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { SearchPushType } from '@/components/list-filter/filterRow';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { RowKey, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { term } from '@/core/params/term';
import type { FieldName, RenamedField, ReportDefinition, ReportEntry, ReportView } from './ReportDefinition';
import type { ReportParams } from './ReportParams';
import { type ReportField, type ReportText, textOf } from './reportFields';
import { takeUniqueRowKey } from './takeUniqueRowKey';

interface ShownField<Row> {
  name: FieldName<Row>;
  serverName: string;
  title: string;
  field: ReportField;
}

const placeholderOf = (searched?: ReportText) =>
  searched
    ? i18n.t('inputNameForSearch', { name: textOf(searched) })
    : i18n.t('styleOrName', { code: term.styleNumName });

/** A paged report that is described by its definition. */
export class ReportStore<Row extends object> extends PageTableExtBaseStore<Row> {
  /** Keys of the rows shown. */
  private usedKeys = new Set<string>();

  constructor(private readonly definition: ReportDefinition<Row>) {
    super();
    const { title, search, searched, sort } = definition;
    this.title = title ? textOf(title) : '';
    this.useArray = true;
    this.fastAddBtnHidden = true;
    this.searchParam = search;
    this.updateSearchConfig({ hidden: !search, placeholder: placeholderOf(searched) });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, i18n.t('default')],
      ...this.offered(sort).map(({ serverName, title }) => [serverName, title] as const),
    ]);
  }

  get view(): ReportView<Row> {
    return this.definition;
  }

  /** Call it before the first load. */
  setRouteParam(params: ReportParams = {}): void {
    this.routeParam = params;
    const { isFromStatistics, prodate1, prodate2, shopId, shopName } = params;
    if (isFromStatistics && this.definition.followsStatistics) {
      this.setParam(prodate1, prodate2, shopId, shopName);
    }
  }

  /** Filters by a period and a shop. Missing values, and the shop "0", change nothing. */
  setParam(prodate1?: string, prodate2?: string, shopId?: string, shopName?: string): void {
    if (prodate1 && prodate2) {
      this.setDate(prodate1, prodate2);
      this.changeFilterParam('prodate', { startDate: prodate1, endDate: prodate2 });
    }
    const shop = this.filterRows.find(
      ({ searchPushType }) => searchPushType === SearchPushType.SearchPushTypeShop,
    );
    if (shop && shopId && shopId !== '0') this.changeFilterParam(shop.key, shopId, shopName);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows(this.view.filters?.() ?? []);
  }

  protected requestPage(question: ListQuestion): Promise<PageAnswer<Row, Partial<Row>>> {
    return this.view.request({ ...this.getCommonParam(), doc_sign: 1, ...this.paramsOf(question) });
  }

  protected onPageLoaded(): void {
    this.usedKeys = new Set(this.rowsList.map(({ key }) => String(key)));
  }

  getItemFormModel(record: Row, usedKeys = this.usedKeys): TableListCellItem<Row> {
    const { head, row, figure, keyOf = ({ id }: { id?: RowKey }) => id } = this.view;
    return {
      ...head(record),
      key: takeUniqueRowKey(String(keyOf(record) ?? ''), usedKeys),
      originData: record,
      contentItems: this.offered(row).map(({ name, title, field }) => ({
        title,
        titleValue: field.show(record[name] as string, record),
        titleValueStlye: field.colorOf && {
          color: field.colorOf(record[name] as string, this.getTheme().colors),
        },
        isFigure: name === figure,
      })),
    };
  }

  protected getBottomItems(sums: Partial<Row>) {
    return this.offered(this.view.sums).map(({ serverName, title, field }) => ({
      title,
      titleValue: field.show((sums as Record<string, string>)[serverName]),
    }));
  }

  /** The page that a press on the row opens. */
  linkOf({ originData }: TableListCellItem<Row>): RouteLink | undefined {
    const { opens } = this.view;
    if (opens !== 'details') return opens?.(originData, this.getQuestion().filter);
    const items = this.offered(this.view.details ?? []).map(({ name, title, field }) => ({
      title,
      desc: field.show(originData[name] as string, originData),
    }));
    return { screen: 'TableDetailForm', payLoad: { title: i18n.t('detailInfo'), items } };
  }

  /** The fields that the user may see. */
  private offered(entries: readonly ReportEntry<Row>[]): ShownField<Row>[] {
    return entries.flatMap((entry) => {
      const renamed: RenamedField<Row> = typeof entry === 'object' ? entry : { field: entry };
      const { field: name, title, serverName = name } = renamed;
      const field = this.view.fields[name];
      if (!field) throw new Error(`The report "${this.title}" does not define its field "${name}"`);
      if (field.isOffered?.() === false) return [];
      return [{ name, serverName, title: textOf(title ?? field.title), field }];
    });
  }
}
