import type { TimeRangeValue } from '@client/base/date/periods';
import type { Theme } from '@client/base/theme/theme';
import type { FilterRow } from '@/components/list-filter/filterRow';
import type { ExportItem } from '@/components/page-tableview/ExportMenu';
import type { PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import type {
  ExpandGroup,
  ExpandLine,
  TableListCellItem,
} from '@/components/table-list-cell/TableListCellItem';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import type { ReportField, ReportText } from './reportFields';

export type FieldName<Row> = keyof Row & string;

/** A field that has another title or format, or another name on the server, in one list. */
export interface RenamedField<Row> {
  field: FieldName<Row>;
  title?: ReportText;
  show?: ReportField['show'];
  serverName?: string;
}

export type ReportEntry<Row> = FieldName<Row> | RenamedField<Row>;

/** Returns the page that a press opens. `filter` has the list's filters and further parameters, as in a request. */
export type ReportLink<Row> = (record: Row, filter: Record<string, unknown>) => RouteLink | undefined;

/** A text above a row with a picture, such as the number of its bill. */
export interface RowLink {
  text: string;
  /** Returns the page that a press opens, or reports why it opens none. */
  opens?(): RouteLink | undefined;
}

/** What a report requests and shows. A mode can replace each part. */
export interface ReportView<Row extends object> {
  request(params: object): Promise<PageAnswer<Row, object>>;
  /** The parameter that takes the filters, which by default stand beside the paging. "jsonParam" takes the order, too. */
  filtersIn?: 'jsonparam' | 'jsonParam';
  /** Further parameters beside the filters, in the request and in the export. */
  params?(route: Record<string, unknown>): object;
  /** The parameter of the search text. Without it there is no search. */
  search?: string;
  /** What is searched by its name. By default, styles, by number or name. */
  searched?: ReportText;
  /** A list of shops without a filter for them: the parameter that selects the shop that the page was opened for. */
  shopParam?: string;
  /** Replaces the hint of the search field. */
  placeholder?: ReportText;
  /** The page shows the period elsewhere, so the list needs no search bar. */
  searchBarHidden?: boolean;
  filters?(): FilterRow[];

  /** The row's title and picture. */
  head(record: Row, colors: Theme['colors']): Partial<TableListCellItem<Row>>;
  links?(record: Row): readonly RowLink[];
  /** The id of a row if it is not its `id`. It may repeat. "content" is for records without an id. */
  keyOf?: 'content' | ((record: Row) => string | number | undefined);
  /** Completes the records of a page from other sources, before their rows are built. */
  complete?(records: readonly Row[]): Promise<unknown>;
  fields: Partial<Record<FieldName<Row>, ReportField>>;
  sort: readonly ReportEntry<Row>[];
  row: readonly ReportEntry<Row>[];
  /** The main figure of the row, shown larger. */
  figure?: FieldName<Row>;
  /** The sums below the list. */
  sums: readonly ReportEntry<Row>[];
  /** The fields of the detail page. */
  details?: readonly ReportEntry<Row>[];
  /** The columns of a table, which replaces the cards. Without any `row` there are no cards to switch to. */
  table?: readonly ReportEntry<Row>[];
  /** Begins the table with a column for the title and the picture of each row, under this head. */
  tableTitle?: ReportText;

  /** Shows the figures in red that the rows are sorted by. */
  marksOrder?: boolean;

  opens?: ReportLink<Row> | 'details' | 'lines';
  /** Opened by the row's title. */
  titleOpens?: ReportLink<Row>;
  /** Opened by the link in the corner of a row with a picture. */
  cornerOpens?: ReportLink<Row> | 'details';
  /** The text of that link. Default: "View details". */
  cornerText?: ReportText;
  /** Lines that are requested when the row is unfolded. Cells without a picture show them in a sheet, classic ones do not. */
  lines?: {
    heads: readonly ReportText[];
    /** `query` has the list's further parameters, order, search text and filters. */
    load(
      record: Row,
      query: Record<string, unknown>,
    ): Promise<readonly ExpandLine[] | readonly ExpandGroup[]>;
  };

  /** A link below a row with a picture. */
  sheet?: { title: ReportText; open(record: Row): Promise<void> };

  exports?: readonly ExportItem[];
  /** Renames or adds parameters of the export. */
  exportParams?(params: Record<string, unknown>): Record<string, unknown>;
}

/** One of several groupings, between which the user switches. */
export interface ReportMode<Row extends object> extends Partial<ReportView<Row>> {
  key: string;
  title: ReportText;
  isOffered?(route: Record<string, unknown>): boolean;
}

export interface ReportDefinition<Row extends object> extends ReportView<Row> {
  /** Not needed in a tab. */
  title?: ReportText;
  modes?: readonly ReportMode<Row>[];
  /** Shows the modes in the sort bar, in place of the order. */
  hasModesInSortBar?: boolean;
  /** Shows the period in the search bar. Otherwise, it is one of the filters. */
  hasPeriodInSearchBar?: boolean;
  /** What the search bar's period is at first. Default: today. */
  firstPeriod?: TimeRangeValue;
  /** Restores these filters on the next visit, for each mode. `page` names the report in the storage. */
  remembers?: { page: string; filters: readonly string[] };
  /** Uses the classic cells. */
  isClassic?: boolean;
}
