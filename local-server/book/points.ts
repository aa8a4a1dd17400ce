import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import type { AccountSet } from '../core/AccountSet';
import type { Partner } from '../seed/partners';
import { specialGoods } from '../seed/specialGoods';
import type { Bill } from './Bill';
import { bookOf } from './bookOf';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';

/** The valid sales bills and orders with a points discount, and the points that each one took. */
export function pointsSpent(set: AccountSet): { bill: Bill; points: number }[] {
  const kind = set
    .table(specialGoods)
    .all()
    .find(({ code }) => code === POINTS_DISCOUNT);
  return bookOf(set)
    .validBills(saleKind, saleOrderKind)
    .flatMap((bill) => {
      const discount = bill.charges.find(({ styleId }) => styleId === kind?.id);
      const points = Math.round(Number(discount?.realprice ?? 0) / Number(kind?.ratio ?? 1));
      return points ? [{ bill, points }] : [];
    });
}

/** Looks up a customer's points, less those spent on bills. */
export function partnerPoints(set: AccountSet): (partner: Partner) => string {
  const spent = new Map<string, number>();
  for (const { bill, points } of pointsSpent(set)) {
    spent.set(bill.partnerId, (spent.get(bill.partnerId) ?? 0) + points);
  }
  return ({ id, score }) => String(Number(score) - (spent.get(id) ?? 0));
}
