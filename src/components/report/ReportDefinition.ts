import type { FilterRow } from '@/components/list-filter/filterRow';
import type { ExportItem } from '@/components/page-tableview/ExportMenu';
import type { PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { ReportField, ReportText } from './reportFields';

export type FieldName<Row> = keyof Row & string;

/** A field that has another title, or another name on the server, in one list. */
export interface RenamedField<Row> {
  field: FieldName<Row>;
  title?: ReportText;
  serverName?: string;
}

export type ReportEntry<Row> = FieldName<Row> | RenamedField<Row>;

/** Returns the page that a press opens. */
export type ReportLink<Row> = (record: Row, filter: Record<string, unknown>) => RouteLink | undefined;

/** The figures and requests of a report. A mode may replace each of them. */
export interface ReportView<Row extends object> {
  request(params: object): Promise<PageAnswer<Row, Partial<Row>>>;
  /** The parameter under which the filters are sent, if not beside the paging. "jsonParam" also takes the order. */
  filtersIn?: 'jsonparam' | 'jsonParam';
  /** Further parameters of each request. */
  params?(route: Record<string, unknown>): object;
  /** The parameter of the search text. Without it there is no search. */
  search?: string;
  /** What is searched by its name. By default, styles, by number or name. */
  searched?: ReportText;
  filters?(): FilterRow[];

  /** The row's title and picture. */
  head(record: Row): Partial<TableListCellItem<Row>>;
  /** The id of a row if it is not its `id`. It may repeat. */
  keyOf?(record: Row): string | number | undefined;
  fields: Partial<Record<FieldName<Row>, ReportField>>;
  sort: readonly ReportEntry<Row>[];
  row: readonly ReportEntry<Row>[];
  /** The main figure of the row, shown larger. */
  figure?: FieldName<Row>;
  /** The sums below the list. */
  sums: readonly ReportEntry<Row>[];
  /** The fields of the detail page. */
  details?: readonly ReportEntry<Row>[];
  opens?: ReportLink<Row> | 'details';
  exports?: readonly ExportItem[];
}

export interface ReportDefinition<Row extends object> extends ReportView<Row> {
  /** Not needed in a tab. */
  title?: ReportText;
  /** Starts with the period and the shop of the statistics page that opened the report. */
  followsStatistics?: boolean;
}
