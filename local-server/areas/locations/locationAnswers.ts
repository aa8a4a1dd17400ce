/*
 * Joins the answers for location records, goods, put-aways, moves and counts into one list, in
 * that order.
 */
import { locationCountAnswers } from './locationCounts';
import { locationGoodsAnswers } from './locationGoods';
import { locationMoveAnswers } from './locationMoves';
import { locationRecordAnswers } from './locationRecords';
import { putAwayAnswers } from './putAways';

export const locationAnswers = [
  ...locationRecordAnswers,
  ...locationGoodsAnswers,
  ...putAwayAnswers,
  ...locationMoveAnswers,
  ...locationCountAnswers,
];
