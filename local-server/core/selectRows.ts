import { sumOf } from './numbers';
import { Refusal } from './Refusal';
import { withoutHidden } from './withoutHidden';

/** How a list reads its parameters. A parameter named like a field of the rows needs no entry. */
export interface Selection<Row> {
  /** The fields that a search text is looked for in, by the parameter that carries it. */
  search?: Record<string, readonly (keyof Row & string)[]>;
  /** Parameters whose name differs from the field that they filter or sort by. */
  fields?: Record<string, keyof Row & string>;
  /** Parameters that need a test of their own. */
  filters?: Record<string, (row: Row, value: string) => boolean>;
  /** Parameters that are no filter, or that the handler has applied itself. */
  ignores?: readonly string[];
  /** Fields that are added up over all pages. */
  sums?: readonly (keyof Row & string)[];
  /** Leaves rows out of the sums, such as disabled bills. If there are no others, all count. */
  isSummed?: (row: Row) => boolean;
  /** Fields that the user may not see, from `hiddenFields`. Sorting and filtering by them has no effect. */
  hidden?: readonly (keyof Row & string)[];
  /** The order when no sort field is sent, and of the rows whose sort fields are equal. */
  order?: (a: Row, b: Row) => number;
}

export interface Selected<Row> {
  rows: Row[];
  count: number;
  sums: Partial<Row>;
}

/** `TestService` switches this on; otherwise an unknown filter or sort field is only logged. */
export const unknownParams = { areRefused: false };

/** What every request carries, then paging and sorting. */
const commonParams = new Set(
  `interfaceid apiKey cliReqId sessionid sessionId productCode kwProductCode kwUseFieldNameAlias doc_sign deviceType
  productVersion vek_version _sec_token _sec_keyVer curpageno pagesize pageNo pageSize sortField sortfieldOrder
  orderBy orderByDesc search_sum search_list search_count`.split(/\s+/),
);

const ISO_DATE = /^\d{4}-\d\d-\d\d/;

/** Where "0" means all shops. */
const shopParams = /^(shop|inv)id$/i;

const collator = new Intl.Collator('zh-Hans-u-co-pinyin', { numeric: true });
const isNumber = (text: string) => text !== '' && Number.isFinite(Number(text));
const text = (value: unknown) => (value === undefined || value === null ? '' : String(value));
const fieldOf = (row: object, field: string) => text((row as Record<string, unknown>)[field]);

/** Percentages compare as numbers. */
function compareTexts(left: string, right: string): number {
  const [a, b] = [left, right].map((one) => one.replace(/%$/, '')) as [string, string];
  return isNumber(a) && isNumber(b) ? Number(a) - Number(b) : collator.compare(a, b);
}

export const containsText = (held: string, sought: string) =>
  held.toUpperCase().includes(sought.toUpperCase());

/** A request's parameters with those of its `jsonparam` or `jsonParam` beside them. */
export function flattened(params: object): Record<string, unknown> {
  const { jsonparam, jsonParam } = params as Record<string, object | undefined>;
  return { ...params, ...jsonparam, ...jsonParam };
}

function reportUnknown(use: 'filter' | 'sort field', name: string) {
  const message = `This list has no ${use} "${name}": correct the request, or declare it in the list's selection.`;
  if (unknownParams.areRefused) throw new Refusal(message, -400);
  console.warn(message);
}

function testFor<Row extends object>(
  name: string,
  sought: string,
  hasField: (field: string) => boolean,
  { search = {}, fields = {}, filters = {}, hidden = [] }: Selection<Row>,
): ((row: Row) => boolean) | undefined {
  const own = filters[name];
  if (own) return (row) => own(row, sought);
  const isHidden = (field: string) => (hidden as readonly string[]).includes(field);
  const searched = search[name]?.filter((key) => !isHidden(key));
  if (searched) {
    return (row) => !searched.length || searched.some((key) => containsText(fieldOf(row, key), sought));
  }
  const field = fields[name] ?? name;
  if (isHidden(field)) return () => true;
  const [, stem = '', bound] = /^(.+?)(1|2|Gte|Lte)$/.exec(name) ?? [];
  const bounded = fields[stem] ?? stem;
  const isDay = ISO_DATE.test(sought);
  // Checked first: that no row has a field called "prodate1" is only known after searching a year of bills.
  const isPeriod = isDay && stem !== '' && hasField(bounded);
  if (!isPeriod && hasField(field)) {
    const values = new Set(sought.split(','));
    return (row) => values.has(fieldOf(row, field));
  }
  if (isHidden(bounded)) return () => true;
  if (!hasField(bounded)) return undefined;
  const side = bound === '1' || bound === 'Gte' ? 1 : -1;
  // Several times faster than a collator, which matters for a year of bills.
  if (isDay) {
    return side > 0
      ? (row) => fieldOf(row, bounded) >= sought
      : (row) => fieldOf(row, bounded).slice(0, sought.length) <= sought;
  }
  // A day as upper bound includes the times of that day.
  return (row) => {
    const held = fieldOf(row, bounded);
    return side * compareTexts(isNumber(sought) ? held : held.slice(0, sought.length), sought) >= 0;
  };
}

/**
 * Filters, sorts, sums and pages. A field's name compares with one value or several joined by ","; the name
 * followed by "1" or "Gte" is a lower bound, and by "2" or "Lte" an upper bound. Empty values filter nothing.
 */
export function selectRows<Row extends object>(
  all: readonly Row[],
  params: object,
  selection: Selection<Row> = {},
): Selected<Row> {
  const { fields = {}, sums = [], isSummed = () => true, hidden = [], order } = selection;
  const wanted = flattened(params);
  const hasField = (field: string) => all.some((row) => field in row);
  const rows = matchingRows(all, params, selection);
  const sortName = text(wanted['sortField'] ?? wanted['orderBy']).trim();
  // Some lists sort by the name of a lower bound.
  const sortField =
    sortName && [sortName, sortName.replace(/1$/, '')].map((name) => fields[name] ?? name).find(hasField);
  if (sortName && !sortField && all.length) reportUnknown('sort field', sortName);
  if (order) rows.sort(order);
  if (sortField && !(hidden as readonly string[]).includes(sortField)) {
    const descending = ['1', 'true'].includes(text(wanted['sortfieldOrder'] ?? wanted['orderByDesc']));
    const direction = descending ? -1 : 1;
    rows.sort((a, b) => direction * compareTexts(fieldOf(a, sortField), fieldOf(b, sortField)));
  }

  const size = Number(wanted['pagesize'] ?? wanted['pageSize'] ?? 20);
  const page = Number(wanted['curpageno'] ?? wanted['pageNo'] ?? 1);
  const shown = size > 0 ? rows.slice((page - 1) * size, page * size) : rows;
  const counted = rows.filter(isSummed);
  const summed = counted.length ? counted : rows;
  const totals = Object.fromEntries(
    sums.map((field) => [field, sumOf(summed.map((row) => fieldOf(row, field)))]),
  ) as Partial<Row>;
  return {
    rows: shown.map((row) => withoutHidden(row, hidden)),
    count: rows.length,
    sums: withoutHidden(totals, hidden),
  };
}

/** The rows that pass the filters, for a list that groups them before it sorts and pages. */
export function matchingRows<Row extends object>(
  all: readonly Row[],
  params: object,
  selection: Selection<Row> = {},
): Row[] {
  const wanted = flattened(params);
  const tests: ((row: Row) => boolean)[] = [];
  for (const [name, value] of Object.entries(wanted)) {
    if (commonParams.has(name) || selection.ignores?.includes(name)) continue;
    const sought = typeof value === 'object' && !Array.isArray(value) ? '' : text(value);
    if (!sought || (sought === '0' && shopParams.test(name))) continue;
    const test = testFor(name, sought, (field) => all.some((row) => field in row), selection);
    if (test) tests.push(test);
    else if (all.length) reportUnknown('filter', name);
  }
  return all.filter((row) => tests.every((test) => test(row)));
}

/** The sorting and paging of a request, without its filters. */
export const pagingOf = (params: object) =>
  Object.fromEntries(Object.entries(flattened(params)).filter(([name]) => commonParams.has(name)));

/** The selection as the response of an interface list. */
export const listOf = <Row extends object>(
  all: readonly Row[],
  params: object,
  selection?: Selection<Row>,
) => {
  const { rows, count, sums } = selectRows(all, params, selection);
  return { dataList: rows, count, sumrow: sums };
};

/** The selection as the response of an API-key list. */
export const pageOf = <Row extends object>(
  all: readonly Row[],
  params: object,
  selection?: Selection<Row>,
) => {
  const { rows, count, sums } = selectRows(all, params, selection);
  return { data: { rows, count, sum: sums } };
};
