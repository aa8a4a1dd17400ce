/*
 * Writes an export table as an XLSX file with a title, notes, bold column heads, the rows and an
 * optional bold sum row. The cells arrive as texts, and those of number columns are turned back
 * into numbers.
 */
import type { Row } from 'write-excel-file/node';
import type { StoredFile } from '../core/ServiceState';
import type { ExportTable } from './ExportTarget';
import { columnWidths } from './layout';

const BOLD = { fontWeight: 'bold' } as const;

export async function writeWorkbook(table: ExportTable): Promise<StoredFile> {
  const { default: writeXlsx } = await import('write-excel-file/node');
  const { title, notes, columns, rows, sumRow } = table;
  const rowOf = (cells: readonly string[], style?: typeof BOLD): Row =>
    cells.map((text, index) => {
      const isNumber = columns[index]!.isNumber && Number.isFinite(Number(text));
      // An empty text becomes an empty cell. `Number('')` is 0, so without this test a missing
      // amount would show as 0.
      return text ? { value: isNumber ? Number(text) : text, ...style } : null;
    });
  const head: Row[] = [
    [{ value: title, ...BOLD }],
    ...notes.map((note) => [note]),
    columns.map(({ name, isNumber }) => ({ value: name, align: isNumber ? 'right' : 'left', ...BOLD })),
  ];
  const bytes = await writeXlsx(
    [...head, ...rows.map((cells) => rowOf(cells)), ...(sumRow ? [rowOf(sumRow, BOLD)] : [])],
    { columns: columnWidths(table).map((width) => ({ width })), stickyRowsCount: head.length },
  ).toBuffer();
  return { type: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', bytes };
}
