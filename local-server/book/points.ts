import { POINTS_DISCOUNT } from '@client/contract/specialGoods';
import type { AccountSet } from '../core/AccountSet';
import type { Partner } from '../seed/partners';
import { specialGoods } from '../seed/specialGoods';
import { bookOf } from './bookOf';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';

/** Looks up a customer's points, less those spent on the points discount of valid sales bills and orders. */
export function partnerPoints(set: AccountSet): (partner: Partner) => string {
  const kind = set
    .table(specialGoods)
    .all()
    .find(({ code }) => code === POINTS_DISCOUNT);
  const spent = new Map<string, number>();
  for (const { partnerId, charges } of [saleKind, saleOrderKind].flatMap((of) =>
    bookOf(set).validBills(of),
  )) {
    const discount = charges.find(({ styleId }) => styleId === kind?.id);
    const points = Math.round(Number(discount?.realprice ?? 0) / Number(kind?.ratio ?? 1));
    spent.set(partnerId, (spent.get(partnerId) ?? 0) + points);
  }
  return ({ id, score }) => String(Number(score) - (spent.get(id) ?? 0));
}
