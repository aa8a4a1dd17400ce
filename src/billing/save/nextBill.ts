import { isOtherCharge } from '../lines/billLine';
import type { BillParts } from './mergeEdit';

/** Goods are compared by `SentBill.goods`. */
export const withoutGoods = ({ content, ...parts }: BillParts): BillParts => ({
  ...parts,
  ...(content && { content: { ...content, lines: content.lines.filter(isOtherCharge) } }),
});

/**
 * What the next bill on a form leaves behind of `own`: what was sent with the last one, and any payment or offset. These
 * follow the total, so they may have changed since although nobody has entered anything.
 */
export const leftBehind = (own: BillParts, sent = own): BillParts => ({
  ...withoutGoods(sent),
  payments: own.payments,
  offsets: own.offsets,
});
