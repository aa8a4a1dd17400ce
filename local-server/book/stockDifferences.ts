import type { Book } from './Book';
import type { StockMovement } from './entries';
import { countHandlingKind } from './kinds/countHandling';
import { locationCountKind } from './kinds/locationCount';
import { otherStockOutKind } from './kinds/otherStockOut';
import { stockAdjustmentKind } from './kinds/stockAdjustment';

const types = [countHandlingKind, locationCountKind, stockAdjustmentKind, otherStockOutKind].map(
  ({ type }) => type,
);

/** Stock that was found, lost or written off, instead of traded or transferred. */
export const stockDifferences = (book: Book): StockMovement[] =>
  book.movements.filter(({ type }) => types.includes(type));
