/*
 * Prints a report as a receipt through the server. The request is split into printer settings and
 * report filters; the filters produce the export table, which is squeezed into rows of one name
 * and a few figures and then written as XML.
 */
import { randomUUID } from 'node:crypto';
import { printOps } from '@client/contract/printing';
import { answer } from '../../core/answer';
import type { ExportTable } from '../../exports/ExportTarget';
import { exportTable } from '../../exports/exportTable';
import { printByServer } from './cloudPrints';
import { type DocumentRow, documentXml, type PrintDocument } from './printDocument';
import { printerConfigs } from './printerConfigs';

/** The texts of a row as its name, and its first figures. */
function reportDocument({ title, notes, columns, rows, sumRow }: ExportTable): PrintDocument {
  const cellsOf = (row: readonly string[], isNumber: boolean) =>
    row.filter((_, index) => columns[index]!.isNumber === isNumber);
  // A receipt has room for three figures. Cells "Coat", "", "Red", 2, 50, 100, 7 become "Coat
  // Red", 2, 50, 100: empty texts are dropped and the fourth figure is cut. Titles and sums pass
  // through the same function, so they stay in line with the figures.
  const lineOf = (row: readonly string[]): DocumentRow => [
    cellsOf(row, false).filter(Boolean).join(' '),
    ...cellsOf(row, true).slice(0, 3),
  ];
  return {
    title,
    head: [...notes],
    rows: [lineOf(columns.map(({ name }) => name)), ...rows.map(lineOf)],
    sums: sumRow ? [lineOf(sumRow)] : [],
  };
}

export const reportPrintAnswer = answer(printOps.cloudReport, async (params, call) => {
  const { printerConfigIds, printCount, ...report } = params;
  // What chooses the printer filters nothing.
  const {
    title: _,
    connectTypeIds,
    printerType,
    scene,
    printChannelId,
    printType,
    proxyId,
    ...query
  } = report;
  const config = call.set.table(printerConfigs).get(printerConfigIds);
  const document = reportDocument(await exportTable(query, call));
  const content = documentXml(document, randomUUID(), Number(printCount) || 1);
  printByServer(call, config, { content });
  return { data: {} };
});
