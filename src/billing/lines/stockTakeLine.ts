import type { StockTakeLine } from '@client/contract/inventory';
import type { BillLine } from './billLine';
import { fromPlainLine } from './plainLine';

/** A line of a saved stock take, with the field names that all other bills use. */
export function fromStockTakeLine(line: StockTakeLine): BillLine {
  const [name, ...code] = line.show_styleid.split(',');
  return fromPlainLine(line, { name, code: code.join(',') });
}
