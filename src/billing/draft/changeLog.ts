/*
 * Turns successive states of a draft into short log lines. `buildBillLog` reduces a record to a
 * `LogSummary` of rows and form items, compares it with the previous one, and returns the lines
 * together with the summary to pass in next time. The caller holds that summary; without one, a
 * call logs a full snapshot. Errors about a malformed record are thrown by the helpers and caught
 * in `buildBillLog`, which then logs the raw text.
 */
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { toError } from '@client/platform/crash-report/toError';
import { type BillLine } from '../lines/billLine';
import type { DraftRecord } from './draftRecord';

// Support reads these lines in uploaded logs; their wording is fixed.

export const SNAPSHOT_EVERY = 20;
const LONGEST_VALUE = 80;
/**
 * This is what `quoted` returns for undefined, null and the empty string, so a missing form item
 * equals an empty one.
 */
const ABSENT = "''";
/**
 * A field added here is compared as well and, through `LogRow`, required in `addRow`. `snapshot`
 * and `added` name their fields themselves.
 */
const COMPARED = ['num', 'price', 'realprice', 'discount', 'rem'] as const;

type LogRow = Pick<BillLine, (typeof COMPARED)[number]> & { label: string };

export interface LogSummary {
  rows: Map<string, LogRow>;
  /** Formatted values of the form items. */
  head: Map<string, string>;
  priceTypeSid?: string;
  /** Change lines since the last snapshot. */
  diffCount: number;
}

function textOf(value: unknown): string {
  if (typeof value !== 'object') return String(value);
  try {
    // Throws for an object that contains itself, for example. The placeholder then keeps the rest
    // of the log line.
    return JSON.stringify(value);
  } catch {
    return '[object]';
  }
}

function format(value: unknown): string {
  const text = value === undefined || value === null ? '' : textOf(value);
  return text.length > LONGEST_VALUE ? `${text.slice(0, LONGEST_VALUE)}…` : text;
}

/**
 * The quotes keep types apart: the text 5 becomes '5', while the number 5 stays 5.
 */
const quoted = (value: unknown): string =>
  typeof (value ?? '') === 'string' ? `'${format(value)}'` : format(value);

/**
 * The number 1 and the text '1' count as equal, as do undefined, null and the empty text. But 0
 * and the empty text differ.
 */
const differ = (a: unknown, b: unknown) => String(a ?? '') !== String(b ?? '');

/** The empty text stands for no list. */
function listOf<Item>(value: Item[] | '' | undefined, name: string): Item[] {
  if (Array.isArray(value)) return value;
  if (!value) return [];
  throw new Error(`${name}非数组(${typeof value})`);
}

function summarise(record: DraftRecord | undefined): LogSummary {
  if (!record) throw new Error('data为空');
  const rows = new Map<string, LogRow>();
  const counts = new Map<string, number>();
  const addRow = (line: BillLine, prefix = '') => {
    const { mat_propdres_styleid: style, mat_propdres_colorid: color, mat_propdres_sizeid: size } = line;
    // These values need not be unique: a second line with the same key is stored under `key#2`.
    // Otherwise it would overwrite the first, and the logged row count and total would be too low.
    // The prefix keeps special lines apart from ordinary ones of the same goods.
    const key = prefix + [style, color, size, line.rowid].map(format).join('|');
    const count = (counts.get(key) ?? 0) + 1;
    counts.set(key, count);
    const sku = `${format(line.show_mat_propdres_colorid || color)}/${format(line.show_mat_propdres_sizeid || size)}`;
    const label = `${format(line.show_mat_propdres_styleid || style)} ${sku}`;
    const { num, price, realprice, discount, rem } = line;
    rows.set(count > 1 ? `${key}#${count}` : key, { label, num, price, realprice, discount, rem });
  };

  listOf(record.spu, 'spu').forEach((group, index) => {
    if (!Array.isArray(group?.details)) throw new Error(`spu[${index}].details非数组`);
    for (const line of group.details) addRow(line);
  });
  for (const line of listOf(record.specialSKU, 'specialSKU')) addRow(line, 's:');

  const head = new Map<string, string>();
  for (const entry of listOf(record.formData, 'formData')) {
    if (!Array.isArray(entry) || entry.length < 2) throw new Error('formData项非[key,item]');
    const [key, item] = entry;
    head.set(String(key), quoted(item?.paramValue ?? item?.value));
  }
  return { rows, head, priceTypeSid: record.priceTypeSid, diffCount: 0 };
}

const counted = ({ rows }: LogSummary) =>
  `行数${rows.size} 总数${decimalMath.plus(0, ...[...rows.values()].map(({ num }) => numberOf(num)))}`;

const remarkOf = ({ rem }: LogRow) => (rem ? ` 备注:${format(rem)}` : '');

function snapshot(summary: LogSummary): string {
  const rows = [...summary.rows.values()].map(
    (row) =>
      `${row.label} ${format(row.num)} ${format(row.price)} ${format(row.discount)} 实价:${format(row.realprice)}${remarkOf(row)}`,
  );
  const head = [...summary.head].filter(([, value]) => value !== ABSENT).map((entry) => entry.join('='));
  const priceType = summary.priceTypeSid ? ` priceTypeSid:${format(summary.priceTypeSid)}` : '';
  return `实时保存单据#快照 ${counted(summary)} [${rows.join('; ')}] 表头{${head.join(', ')}}${priceType}`;
}

/**
 * For example `+S1 red/M ×2 ¥10 折0.9 实价:9`. The last part is left out if the real price equals the
 * price.
 */
function added(row: LogRow): string {
  const discount = row.discount === undefined ? '' : ` 折${format(row.discount)}`;
  const realprice = differ(row.realprice, row.price) ? ` 实价:${format(row.realprice)}` : '';
  return `+${row.label} ×${format(row.num)} ¥${format(row.price)}${discount}${realprice}${remarkOf(row)}`;
}

/**
 * Empty for an unchanged row, so that `flatMap` drops it. Going from 2 to 3 pieces gives `改 S1
 * red/M num:2→3`.
 */
function changed(old: LogRow, row: LogRow): string[] {
  const changes = COMPARED.filter((field) => differ(old[field], row[field])).map((field) => {
    const show = field === 'rem' ? quoted : format;
    return `${field}:${show(old[field])}→${show(row[field])}`;
  });
  return changes.length ? [`改 ${row.label} ${changes.join(' ')}`] : [];
}

function differences(old: LogSummary, next: LogSummary): string[] {
  const rows = [...next.rows].flatMap(([key, row]) => {
    const before = old.rows.get(key);
    return before ? changed(before, row) : added(row);
  });
  const removed = [...old.rows].filter(([key]) => !next.rows.has(key)).map(([, { label }]) => `-${label}`);
  const head = [...new Set([...old.head.keys(), ...next.head.keys()])].flatMap((key) => {
    const [before, after] = [old, next].map((summary) => summary.head.get(key) ?? ABSENT);
    return before === after ? [] : `表头 ${key}:${before}→${after}`;
  });
  const priceType = differ(old.priceTypeSid, next.priceTypeSid)
    ? [`priceTypeSid:${format(old.priceTypeSid)}→${format(next.priceTypeSid)}`]
    : [];
  return [...rows, ...removed, ...head, ...priceType];
}

/** The log lines for a new state of a draft: its differences, with a snapshot at first and every 20 changes. */
export function buildBillLog(
  previous: LogSummary | undefined,
  record: DraftRecord | undefined,
  text: string,
): { logs: string[]; summary?: LogSummary } {
  try {
    const summary = summarise(record);
    if (!previous) return { logs: [snapshot(summary)], summary };
    const changes = differences(previous, summary);
    // The old summary is handed back because the new one has a `diffCount` of 0, which would
    // restart the way to the next snapshot.
    if (!changes.length) return { logs: [], summary: previous };
    const logs = [`实时保存单据Δ ${changes.join('; ')} | ${counted(summary)}`];
    // After the first snapshot the count runs 1, 2 and so on. The 20th change turns 19 into 0 and
    // adds a snapshot after its own line.
    const diffCount = (previous.diffCount + 1) % SNAPSHOT_EVERY;
    if (diffCount === 0) logs.push(snapshot(summary));
    return { logs, summary: { ...summary, diffCount } };
  } catch (error) {
    // No summary is returned, so a caller that stores the result starts again with a snapshot on
    // its next call.
    return { logs: [`实时保存单据=>${text} diff失败:${toError(error).message}`] };
  }
}
