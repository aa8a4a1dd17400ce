/*
 * Turns an export request into the table of texts that the PDF and workbook writers share. The
 * target loads the rows, the account set's saved choice decides which columns appear and in what
 * order, and the sum row is built like any other row. The same choice is listed and saved here for
 * the column settings.
 */
import type { ExportColumn } from '@client/contract/exports';
import { type AccountSet, defineTable } from '../core/AccountSet';
import type { Call } from '../core/answer';
import type { ExportTable, ExportTarget } from './ExportTarget';
import { exportTarget } from './exportTargets';

/** The exported fields in their order, by target id. Empty for the default. */
const columnChoices = defineTable<{ id: string; fields: string[] }>('exportColumns', () => []);

function chosenColumns(set: AccountSet, { id, columns }: ExportTarget): ExportTarget['columns'] {
  const fields = set.table(columnChoices).find(id)?.fields ?? [];
  // Follows the saved order, not the target's. A saved field that the target does not have yields
  // nothing, and if no column is left, the target's own columns apply.
  const chosen = fields.flatMap((field) => columns.filter((column) => column[0] === field));
  return chosen.length ? chosen : columns;
}

/** The exported columns in their order, then the others. */
export function listColumns(set: AccountSet, target: ExportTarget): ExportColumn[] {
  const chosen = chosenColumns(set, target);
  // The chosen columns are the same array objects as in the target, so the Set drops their second
  // occurrence. With columns A, B, C and the choice C, A, the list is C, A, B with the orders 0,
  // 1, -1.
  return [...new Set([...chosen, ...target.columns])].map(([field, name], index) => ({
    field,
    name: set.say(name),
    ...(index < chosen.length ? { haveSet: 1, order: index } : { haveSet: 0, order: -1 }),
  }));
}

export function saveColumns(set: AccountSet, { id }: ExportTarget, columns: readonly ExportColumn[]): void {
  const chosen = columns.filter(({ haveSet }) => haveSet === 1).sort((a, b) => a.order! - b.order!);
  set.table(columnChoices).add({ id, fields: chosen.map(({ field }) => field) });
}

/** The content that an export request asks for, in the columns that the company has chosen. */
export async function exportTable(params: Record<string, unknown>, call: Call): Promise<ExportTable> {
  const { target: id, excelTitle, exportPdf: _, actionType: __, ...filters } = params;
  const target = exportTarget(id);
  const { rows, sums = {}, notes = [], title, expanded } = await target.load(filters, call);
  const { set } = call;
  // Comes after the choice, so that expanded columns, such as one per size, appear where the user
  // has placed the column they replace.
  const columns = chosenColumns(set, target).flatMap((column) => expanded?.[column[0]] ?? [column]);
  const cellsOf = (row: object) =>
    columns.map(([field]) => String((row as Record<string, unknown>)[field] ?? ''));
  const sumRow = cellsOf(sums);
  // Has to be read before the label is written below, or the label alone would count as a sum and
  // every export would get a sum row.
  const hasSums = sumRow.some(Boolean);
  sumRow[0] ||= set.say(['合计', 'Total']);
  return {
    title: title ?? String(excelTitle || set.say(target.title)),
    notes,
    columns: columns.map(([, name, kind]) => ({ name: set.say(name), isNumber: kind === 'number' })),
    rows: rows.map(cellsOf),
    sumRow: hasSums ? sumRow : undefined,
  };
}
