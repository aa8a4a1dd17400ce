import { BillState } from '@client/contract/bills';
import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import type { AccountSet } from '../core/AccountSet';
import { Refusal } from '../core/Refusal';
import { type Partner, partners } from '../seed/partners';
import { specialGoods } from '../seed/specialGoods';
import type { Bill, BillInput, LineInput } from './Bill';
import { bookOf } from './bookOf';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { openOrders } from './orderDelivery';

/** Looks up the points that the charges of a bill take. */
function pointsFor(set: AccountSet): (charges: readonly LineInput[]) => number {
  const kind = set
    .table(specialGoods)
    .all()
    .find(({ code }) => code === POINTS_DISCOUNT);
  return (charges) => {
    const discount = charges.find(({ styleId }) => styleId === kind?.id);
    return Math.round(Number(discount?.realprice ?? 0) / Number(kind?.ratio ?? 1));
  };
}

/** Looks up the points that a bill takes. An order takes those of its charges that are still to come. */
function pointsTaken(set: AccountSet): (bill: Bill) => number {
  const points = pointsFor(set);
  const book = bookOf(set);
  return (bill) =>
    points(bill.charges) && points(bill.kind.billedAs ? book.cached(openOrders)(bill).charges : bill.charges);
}

/** The valid sales bills and orders with a points discount, and the points that each one takes. */
export function pointsSpent(set: AccountSet): { bill: Bill; points: number }[] {
  const pointsOf = pointsTaken(set);
  return bookOf(set)
    .validBills(saleKind, saleOrderKind)
    .map((bill) => ({ bill, points: pointsOf(bill) }))
    .filter(({ points }) => points);
}

/** Looks up a customer's points, less those spent on bills. */
export function partnerPoints(set: AccountSet): (partner: Partner) => string {
  const spent = new Map<string, number>();
  for (const { bill, points } of pointsSpent(set)) {
    spent.set(bill.partnerId, (spent.get(bill.partnerId) ?? 0) + points);
  }
  return ({ id, score }) => String(Number(score) - (spent.get(id) ?? 0));
}

/** Call it before the book is emptied: customers keep the points that they have left. */
export function takeSpentPoints(set: AccountSet) {
  const table = set.table(partners);
  const pointsOf = partnerPoints(set);
  for (const partner of table.all()) table.change(partner.id, { score: pointsOf(partner) });
}

const withIds = (lines: readonly LineInput[]) => lines.map((line) => ({ ...line, id: line.id ?? '' }));

/**
 * Refuses a save that takes more points than its customer has. What the stored bill takes, and the order that it
 * delivers, is the customer's to spend on it.
 */
export function refuseMissingPoints(
  set: AccountSet,
  input: BillInput & { lines: LineInput[]; charges: LineInput[]; partnerId: string },
  stored: Bill | undefined,
) {
  const { lines, charges, partnerId, sourceId, isPending } = input;
  if (isPending || !pointsFor(set)(charges)) return;
  const pointsOf = pointsTaken(set);
  const points = stored
    ? pointsOf({ ...stored, lines: withIds(lines), charges: withIds(charges) })
    : pointsFor(set)(charges);
  const before = [stored, bookOf(set).find(sourceId, saleOrderKind)]
    .filter((bill) => bill?.state === BillState.valid && bill.partnerId === partnerId)
    .reduce((sum, bill) => sum + pointsOf(bill!), 0);
  const partner = set.table(partners).find(partnerId);
  const available = before + Number(partner ? partnerPoints(set)(partner) : 0);
  if (points <= before || points <= available) return;
  throw new Refusal([
    `客户只有${Math.max(available, 0)}积分，本单需使用${points}积分`,
    `The customer has ${Math.max(available, 0)} points, and this bill takes ${points}.`,
  ]);
}
