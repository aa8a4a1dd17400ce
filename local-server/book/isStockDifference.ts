import type { StockMovement } from './entries';
import { countHandlingKind } from './kinds/countHandling';
import { locationCountKind } from './kinds/locationCount';
import { otherStockOutKind } from './kinds/otherStockOut';
import { stockAdjustmentKind } from './kinds/stockAdjustment';

const types = [countHandlingKind, locationCountKind, stockAdjustmentKind, otherStockOutKind].map(
  ({ type }) => type,
);

/** Whether goods were found, lost or written off, instead of traded or transferred. */
export const isStockDifference = ({ type }: StockMovement) => types.includes(type);
