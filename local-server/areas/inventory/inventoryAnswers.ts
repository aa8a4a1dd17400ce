/*
 * Joins the answers for stock counts, their handlings and stock adjustments into one list.
 */
import { countHandlingAnswers } from './countHandlings';
import { stockAdjustmentAnswers } from './stockAdjustments';
import { stockTakeAnswers } from './stockTakes';

export const inventoryAnswers = [...stockTakeAnswers, ...countHandlingAnswers, ...stockAdjustmentAnswers];
