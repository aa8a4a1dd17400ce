/*
 * Joins the answers for sending, receiving and counting transfers into one list.
 */
import { transferCountAnswers } from './transferCounts';
import { transferInAnswers } from './transferIns';
import { transferOutAnswers } from './transferOuts';

export const transferAnswers = [...transferOutAnswers, ...transferInAnswers, ...transferCountAnswers];
