import { container } from '@client/base/container/storeContainer';
import { convertRangeToDate, type DayRange } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { DEFAULT_SORT, type SortItem, sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, computed, makeObservable, observable, override } from 'mobx';
import { type FilterRules, PAGE_TABLE_EXT_RULES } from '@/components/list-filter/FilterRules';
import { type FilterParams, type FilterRow, SearchPushType } from '@/components/list-filter/filterRow';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { RowKey, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';
import type {
  FieldName,
  RenamedField,
  ReportDefinition,
  ReportEntry,
  ReportLink,
  ReportMode,
  ReportView,
} from './ReportDefinition';
import type { ReportParams } from './ReportParams';
import { type FieldValue, type ReportField, type ReportText, textOf } from './reportFields';
import { takeUniqueRowKey } from './takeUniqueRowKey';
import { uniqueRowKey } from './uniqueRowKey';

interface ShownField<Row> {
  name: FieldName<Row>;
  serverName: string;
  title: string;
  field: ReportField;
}

function placeholderOf({ placeholder, searched }: Pick<ReportView<object>, 'placeholder' | 'searched'>) {
  if (placeholder) return textOf(placeholder);
  return searched
    ? i18n.t('inputNameForSearch', { name: textOf(searched) })
    : i18n.t('styleOrName', { code: term.styleNumName });
}

const titleColumn = (title: ReportText) => ({
  dataIndex: 'title',
  title: textOf(title),
  width: 135,
  disableSort: true,
});

const fieldOf = (record: object, name: string) => (record as Record<string, FieldValue>)[name];

/** A paged report that is described by its definition. */
export class ReportStore<Row extends object> extends PageTableExtBaseStore<Row, object> {
  /** The key of the current mode; empty without modes. */
  @observable tabMode: string;

  protected readonly filterRules: FilterRules = { ...PAGE_TABLE_EXT_RULES, marksDefaultOptions: true };
  @observable.ref private modes: readonly ReportMode<Row>[];
  /** The mode that the rows were requested in. A response may arrive after a switch to another one. */
  private rowsView: ReportView<Row>;
  /** The server's name of the field that the rows are sorted by. */
  private rowsOrder?: string;
  /** The filters that were last set in any mode. */
  private readonly heldFilters = new Map<string, FilterRow>();
  /** Keys of the rows shown. */
  private usedKeys = new Set<string>();
  /** The lines of unfolded rows by the rows' keys, while the rows are loaded again. */
  private unfoldedLines = new Map<string, TableListCellItem['expandContentItems']>();
  /** Opens a page from a row. Set by the view. */
  openPage?: (link: RouteLink, key: string) => void;

  constructor(readonly definition: ReportDefinition<Row>) {
    super();
    const { title, hasPeriodInSearchBar = false, firstPeriod, remembers } = definition;
    this.title = title ? textOf(title) : '';
    this.modes = this.offeredModes;
    this.tabMode = this.modes[0]?.key ?? '';
    this.useArray = true;
    this.fastAddBtnHidden = true;
    this.pageKey = remembers?.page;
    this.autoLoadEnable = !remembers;
    this.updateSearchConfig({ showDate: hasPeriodInSearchBar, showAllDate: hasPeriodInSearchBar });
    if (firstPeriod) this.period.startWith(() => convertRangeToDate(firstPeriod));
    makeObservable(this);
    this.rowsView = this.view;
    this.setUpView();
  }

  @computed get view(): ReportView<Row> {
    return { ...this.definition, ...this.modes.find(({ key }) => key === this.tabMode) };
  }

  get tabItems() {
    return this.modes.map(({ key, title }) => ({ key, item: { title: textOf(title) } }));
  }

  /**
   * Switches the mode. Filters are kept for all modes that have them, unless each mode remembers its own. The caller
   * must reload the list.
   */
  @action.bound setTabMode(key: string): void {
    if (key === this.tabMode || !this.modes.some((mode) => mode.key === key)) return;
    if (!this.definition.remembers) for (const row of this.filterSections) this.heldFilters.set(row.key, row);
    this.tabMode = key;
    this.clearList();
    this.bottomItems = [];
    this.searchText = '';
    this.setUpView();
    this.setUpFilterSearchData();
    this.handleFilterSearchData();
    for (const { key: name, value, paramValue, start, end, period, data } of this.heldFilters.values()) {
      this.updateFilterRow(name, { value, paramValue, start, end, period, data });
    }
    this.onFilterConfirm(this.filterSections);
  }

  private setUpView(): void {
    const { view } = this;
    const { search, searchBarHidden } = view;
    const fields = this.offered(view, 'table');
    this.searchParam = search;
    this.updateSearchConfig({
      hidden: searchBarHidden || (!search && !this.searchConfig.showDate),
      fieldHidden: !search,
      placeholder: placeholderOf(view),
      ...(!view.filters && { filterHidden: true, sortFilterHidden: true }),
    });
    this.sortItems = this.definition.hasModesInSortBar
      ? this.modeItems
      : sortItemsOf([
          [DEFAULT_SORT, i18n.t('default')],
          ...this.offered(view, 'sort').map(({ serverName, title }) => [serverName, title] as const),
        ]);
    const columns = fields.map(({ name, serverName, title, field: { isFigure, width } }) => ({
      dataIndex: name,
      key: serverName,
      title,
      isFigure,
      width,
    }));
    this.columns = view.tableTitle ? [titleColumn(view.tableTitle), ...columns] : columns;
    this.isTableOnly = !view.row.length;
    this.setMode(columns.length ? 'table' : 'list');
  }

  private get offeredModes(): readonly ReportMode<Row>[] {
    const { modes = [] } = this.definition;
    return modes.filter(({ isOffered }) => isOffered?.({ ...this.routeParam }) ?? true);
  }

  /** One mode alone needs no switch. */
  private get modeItems(): SortItem[] {
    if (this.modes.length < 2) return [];
    return this.modes.map(({ key, title }) => ({
      key,
      title: textOf(title),
      sortHidden: true,
      selected: key === this.tabMode,
      sortMode: 0,
    }));
  }

  @override onSortItemClick(item: Pick<SortItem, 'key'>): void {
    if (this.definition.hasModesInSortBar) this.setTabMode(item.key);
    else super.onSortItemClick(item);
  }

  get sortParams(): ListQuestion['sort'] {
    return this.definition.hasModesInSortBar ? {} : super.sortParams;
  }

  /**
   * Takes the parameters of the page's route, with the period and the shop of a statistics page. Call it before the first
   * load.
   */
  @action setRouteParam(params: ReportParams = {}): void {
    this.routeParam = params;
    const isFirstMode = this.tabMode === this.modes[0]?.key;
    this.modes = this.offeredModes;
    if (this.definition.hasModesInSortBar) this.sortItems = this.modeItems;
    const isKept = !isFirstMode && this.modes.some(({ key }) => key === this.tabMode);
    if (!isKept) this.setTabMode(this.modes[0]?.key ?? '');
    const { tabMode, defaultFilterParams, isFromStatistics, prodate1, prodate2, shopId, shopName } = params;
    if (tabMode) this.setTabMode(tabMode);
    if (defaultFilterParams) this.defaultFilterUpdate(defaultFilterParams);
    if (isFromStatistics) this.setParam(prodate1, prodate2, shopId, shopName);
  }

  /** Filters by a period, wherever the report shows it. The caller must reload the list. */
  @override setDate(start: string, end: string): void {
    super.setDate(start, end);
    if (this.filterRowsMap.has('prodate')) {
      this.changeFilterParam('prodate', { startDate: start, endDate: end });
    }
  }

  /** The period that the rows are filtered by, wherever the report shows it. */
  get shownPeriod(): DayRange {
    if (!this.filterRowsMap.has('prodate')) return this.DateItem;
    const { prodate1 = '', prodate2 = '' } = this.getFilterParam();
    return { start: String(prodate1), end: String(prodate2) };
  }

  /** Filters by a period and a shop. Missing values, and the shop "0", change nothing. */
  setParam(prodate1?: string, prodate2?: string, shopId?: string, shopName?: string): void {
    if (prodate1 && prodate2) this.setDate(prodate1, prodate2);
    const shop = this.filterRows.find(
      ({ searchPushType }) => searchPushType === SearchPushType.SearchPushTypeShop,
    );
    if (!shopId || shopId === '0') return;
    if (shop) this.changeFilterParam(shop.key, shopId, shopName);
    // A list of shops has no filter for them.
    else if (this.view.shopParam && shopName) this.setSearchText(shopName);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows(this.view.filters?.() ?? []);
  }

  filterKeysShouldSaved(): readonly string[] {
    return this.definition.remembers?.filters ?? [];
  }

  localKeyForFilterKey(key: string): string {
    return super.localKeyForFilterKey(key) + (this.tabMode && `_${this.tabMode}`);
  }

  protected getQuestion() {
    const question = super.getQuestion();
    const filter = { ...question.filter, ...this.searchedShop };
    return { ...question, filter, tabMode: this.tabMode };
  }

  /** The shop that the page was opened for, while its name is searched. Other names may contain the same text. */
  private get searchedShop(): FilterParams {
    const { shopParam } = this.view;
    const { shopId = '0', shopName }: ReportParams = this.routeParam;
    const isSearched = shopParam && shopId !== '0' && shopName && this.searchText === shopName;
    return isSearched ? { [shopParam]: shopId } : {};
  }

  getCommonParam(): Record<string, unknown> {
    const { pageNo, pageSize } = this;
    const paging =
      this.view.filtersIn === 'jsonParam' ? { pageNo, pageSize, search_sum: 1 } : super.getCommonParam();
    return { ...paging, doc_sign: 1 };
  }

  protected get furtherParams(): object | undefined {
    return this.view.params?.({ ...this.routeParam });
  }

  protected async requestPage(question: ListQuestion): Promise<PageAnswer<Row, object>> {
    this.rowsView = this.view;
    const { complete } = this.view;
    const answer = await this.requestRows(question);
    await complete?.(answer.dataList ?? answer.data?.rows ?? []);
    return answer;
  }

  private requestRows(question: ListQuestion): Promise<PageAnswer<Row, object>> {
    const { request, filtersIn } = this.view;
    const { sort } = question;
    this.rowsOrder = sort.sortField;
    const filters = { ...this.furtherParams, ...this.paramsOf({ ...question, sort: {} }) };
    const common = this.getCommonParam();
    if (!filtersIn) return request({ ...common, ...sort, ...filters });
    if (filtersIn === 'jsonparam') return request({ ...common, ...sort, jsonparam: filters });
    const order = sort.sortField && { orderBy: sort.sortField, orderByDesc: sort.sortfieldOrder };
    return request({ ...common, jsonParam: { ...filters, ...order } });
  }

  getPdfParam(): Record<string, unknown> {
    const { query } = this;
    return this.view.exportParams?.(query) ?? query;
  }

  private get query(): Record<string, unknown> {
    return { ...this.furtherParams, ...super.getPdfParam() };
  }

  protected onPageLoaded(_answer: PageAnswer<Row, object>, _isFirst: boolean): void {
    this.usedKeys = new Set(this.rowsList.map(({ key }) => String(key)));
  }

  getItemFormModel(record: Row, usedKeys = this.usedKeys): TableListCellItem<Row> {
    const view = this.rowsView;
    const { head, links, figure, table, titleOpens, cornerOpens, cornerText, lines, sheet, marksOrder } =
      view;
    const { colors } = this.getTheme();
    const key = this.keyOf(record, usedKeys);
    const titlePage = titleOpens && this.resolve(titleOpens, record);
    return {
      ...head(record, colors),
      key,
      originData: record,
      headerItem: links?.(record).map(({ text, opens }) => ({
        titleValue: text,
        handler: opens && (() => this.follow(opens(), key)),
      })),
      contentItems: this.offered(view, 'row').map(({ name, serverName, title, field }) => ({
        title,
        hide: field.isLeftOut?.(fieldOf(record, name)),
        titleValue: this.shownText(field, record, name),
        titleValueUnit: field.unitOf?.(record),
        titleValueStlye:
          marksOrder && serverName === this.rowsOrder
            ? { color: colors.dangerColor }
            : field.colorOf && { color: field.colorOf(fieldOf(record, name), colors) },
        titleValueHandler: field.opens && (() => this.follow(field.opens?.(record), key)),
        detailContentItems: field.partsOf?.(record),
        isFigure: name === figure,
        showInSingleLine: field.hasOwnLine,
      })),
      ...(titlePage && { screen: { page: titlePage.screen } }),
      ...(cornerOpens && { toprightTextVisible: true }),
      ...(cornerText && { toprightText: textOf(cornerText) }),
      ...(sheet && { haveSheet: true }),
      ...(lines && { expandHeaderItems: lines.heads.map(textOf) }),
      ...(this.unfoldedLines.has(key) && {
        isExpand: true,
        expandContentItems: this.unfoldedLines.get(key),
      }),
      ...(table && {
        tableData: Object.fromEntries(
          this.offered(view, 'table').map(({ name, field }) => [name, field.show(fieldOf(record, name))]),
        ),
      }),
    };
  }

  private keyOf(record: Row, usedKeys: Set<string>): string {
    const { keyOf = ({ id }: { id?: RowKey }) => id } = this.rowsView;
    if (keyOf === 'content') return uniqueRowKey(record, usedKeys);
    return takeUniqueRowKey(String(keyOf(record) ?? ''), usedKeys);
  }

  private follow(link: RouteLink | undefined, key: string): void {
    if (link) this.openPage?.(link, key);
  }

  protected shownText(field: ReportField, record: object, name: string): string {
    const shown = field.show(fieldOf(record, name));
    if (field.isMoney) return container.resolve(BizParamsStore).moneyText(shown);
    return field.isFigure ? numberUtil.toThousands(shown) : shown;
  }

  protected getBottomItems(sums: object, _answer?: PageAnswer<Row, object>) {
    return this.offered(this.rowsView, 'sums').map(({ serverName, title, field }) => ({
      title,
      titleValue: this.shownText(field, sums, serverName),
    }));
  }

  /** The page that a press on the row, its title or its corner opens. */
  linkOf(
    { originData }: TableListCellItem<Row>,
    from: 'opens' | 'titleOpens' | 'cornerOpens' = 'opens',
  ): RouteLink | undefined {
    const link = this.rowsView[from];
    return link === 'lines' ? undefined : link && this.resolve(link, originData);
  }

  private resolve(link: ReportLink<Row> | 'details', record: Row): RouteLink | undefined {
    if (link !== 'details') return link(record, { ...this.furtherParams, ...this.getQuestion().filter });
    const items = this.offered(this.rowsView, 'details').map(({ name, title, field }) => ({
      title,
      desc: this.shownText(field, record, name) + (field.unitOf?.(record) ?? ''),
    }));
    return { screen: 'TableDetailForm', payLoad: { title: i18n.t('detailInfo'), items } };
  }

  async loadLines({ originData }: TableListCellItem<Row>) {
    return (await this.rowsView.lines?.load(originData, this.query)) ?? [];
  }

  /** Rows that are unfolded stay so, and their lines are loaded again as well. */
  async reloadShown(): Promise<Row[]> {
    const unfolded = this.rows.filter(({ isExpand }) => isExpand);
    this.unfoldedLines = new Map(
      unfolded.map(({ key, expandContentItems }) => [String(key), expandContentItems]),
    );
    const records = await super.reloadShown().finally(() => this.unfoldedLines.clear());
    await Promise.all(this.rows.filter(({ isExpand }) => isExpand).map((row) => this.reloadLines(row)));
    return records;
  }

  /** After a failure the row is folded, so that its next press requests the lines. */
  private async reloadLines(before: TableListCellItem<Row>): Promise<void> {
    const expandContentItems = await this.loadLines(before).catch(() => undefined);
    // The user may have folded it, or loaded other rows.
    const row = this.rows.find(({ originData, isExpand }) => isExpand && originData === before.originData);
    if (!row) return;
    this.updateItemPropsForItem({
      ...row,
      expandContentItems,
      isExpand: Boolean(expandContentItems?.length),
    });
  }

  /** Unfolds or folds a row. Its lines are requested once. */
  async toggleLines(row: TableListCellItem<Row>): Promise<void> {
    const expandContentItems = row.expandContentItems ?? (await this.loadLines(row));
    const isExpand = !row.isExpand && expandContentItems.length > 0;
    this.updateItemPropsForItem({ ...row, expandContentItems, isExpand });
  }

  /** The fields of a list that the user may see. */
  private offered(
    view: ReportView<Row>,
    list: 'sort' | 'row' | 'sums' | 'details' | 'table',
  ): ShownField<Row>[] {
    const entries: readonly ReportEntry<Row>[] = view[list] ?? [];
    return entries.flatMap((entry) => {
      const renamed: RenamedField<Row> = typeof entry === 'object' ? entry : { field: entry };
      const { field: name, title, show, serverName = name } = renamed;
      const field = view.fields[name];
      if (!field) throw new Error(`The report "${this.title}" does not define its field "${name}"`);
      if (field.isOffered?.() === false) return [];
      return [
        { name, serverName, title: textOf(title ?? field.title), field: show ? { ...field, show } : field },
      ];
    });
  }
}
