import { sumOf } from './numbers';

export interface Selection<Row> {
  /** Fields that a search text may stand in, by the parameter that carries it. */
  search?: Record<string, readonly (keyof Row & string)[]>;
  /** Parameters whose name differs from the field that they filter. */
  fields?: Record<string, keyof Row & string>;
  /** Fields that are added up over all pages. */
  sums?: readonly (keyof Row & string)[];
  /** How the rows stand when no sort field is sent. */
  order?: (a: Row, b: Row) => number;
}

export interface Selected<Row> {
  rows: Row[];
  count: number;
  sums: Partial<Row>;
}

/** Where "0" stands for all shops. */
const shopParams = /^(shop|inv)id$/i;

const collator = new Intl.Collator('zh-Hans-u-co-pinyin', { numeric: true });
const isNumber = (text: string) => text !== '' && Number.isFinite(Number(text));
const text = (value: unknown) => (value === undefined || value === null ? '' : String(value));

const compareTexts = (a: string, b: string) =>
  isNumber(a) && isNumber(b) ? Number(a) - Number(b) : collator.compare(a, b);

/**
 * What every list does with its parameters: a search text looks into several fields; a field's own name compares
 * with one value or several joined by ","; the name followed by 1 or 2 bounds it from below or above. Parameters
 * that match no field filter nothing.
 */
export function selectRows<Row extends object>(
  all: readonly Row[],
  params: object,
  { search = {}, fields = {}, sums = [], order }: Selection<Row> = {},
): Selected<Row> {
  const { jsonparam, jsonParam } = params as Record<string, object | undefined>;
  const wanted: Record<string, unknown> = { ...params, ...jsonparam, ...jsonParam };
  const sample = all[0] ?? ({} as Row);
  const fieldOf = (row: Row, field: string) => text((row as Record<string, unknown>)[field]);
  const tests: ((row: Row) => boolean)[] = [];

  for (const [name, value] of Object.entries(wanted)) {
    const sought = text(value);
    if (!sought || typeof value === 'object' || (sought === '0' && shopParams.test(name))) continue;
    const field = fields[name] ?? name;
    const bounded = name.slice(0, -1);
    if (search[name]) {
      const part = sought.toUpperCase();
      tests.push((row) => search[name]!.some((key) => fieldOf(row, key).toUpperCase().includes(part)));
    } else if (field in sample) {
      const values = new Set(sought.split(','));
      tests.push((row) => values.has(fieldOf(row, field)));
    } else if (/[12]$/.test(name) && (fields[bounded] ?? bounded) in sample) {
      const key = fields[bounded] ?? bounded;
      const side = name.endsWith('1') ? 1 : -1;
      // A day as upper bound takes in the times of that day.
      tests.push((row) => {
        const held = fieldOf(row, key);
        return side * compareTexts(isNumber(sought) ? held : held.slice(0, sought.length), sought) >= 0;
      });
    }
  }

  const rows = tests.length ? all.filter((row) => tests.every((test) => test(row))) : [...all];
  const sortName = text(wanted['sortField'] ?? wanted['orderBy']).trim();
  // Some lists sort by the name of a lower bound.
  const sortField = [sortName, sortName.replace(/1$/, '')]
    .map((name) => fields[name] ?? name)
    .find((name) => name in sample);
  if (sortField) {
    const descending = ['1', 'true'].includes(text(wanted['sortfieldOrder'] ?? wanted['orderByDesc']));
    const direction = descending ? -1 : 1;
    rows.sort((a, b) => direction * compareTexts(fieldOf(a, sortField), fieldOf(b, sortField)));
  } else if (order) {
    rows.sort(order);
  }

  const size = Number(wanted['pagesize'] ?? wanted['pageSize'] ?? 20);
  const page = Number(wanted['curpageno'] ?? wanted['pageNo'] ?? 1);
  return {
    rows: size > 0 ? rows.slice((page - 1) * size, page * size) : rows,
    count: rows.length,
    sums: Object.fromEntries(
      sums.map((field) => [field, sumOf(rows.map((row) => fieldOf(row, field)))]),
    ) as Partial<Row>,
  };
}

/** The selection in the form of the interface lists. */
export const listOf = <Row extends object>(
  all: readonly Row[],
  params: object,
  selection?: Selection<Row>,
) => {
  const { rows, count, sums } = selectRows(all, params, selection);
  return { dataList: rows, count, sumrow: sums };
};

/** The selection in the form of the API-key lists. */
export const pageOf = <Row extends object>(
  all: readonly Row[],
  params: object,
  selection?: Selection<Row>,
) => {
  const { rows, count, sums } = selectRows(all, params, selection);
  return { data: { rows, count, sum: sums } };
};
