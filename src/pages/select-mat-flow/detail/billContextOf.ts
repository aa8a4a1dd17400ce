import type { BillContext, SelectMatDetailParams } from '@/billing/goods/pickingParams';

/**
 * The bill of a colour and size page. Opened from the goods list, the page follows the list; opened from a bill, or
 * without a list, its route. A list that is open for a bill of another kind contributes nothing.
 */
export function billContextOf(route: SelectMatDetailParams, list: BillContext): BillContext {
  const isFromBill = route.isFromBill || route.isMatToModify;
  const sharesBill = route.billType === list.billType || (!isFromBill && route.billType === undefined);
  const listed = sharesBill ? list : {};
  const [first, second]: [BillContext, BillContext] = isFromBill ? [route, listed] : [listed, route];
  const either = <Field extends keyof BillContext>(field: Field) => first[field] ?? second[field];
  return {
    billType: either('billType'),
    dwid: isFromBill ? route.dwid : either('dwid'),
    maindiscount: isFromBill ? route.maindiscount : either('maindiscount'),
    priceTypeSid: either('priceTypeSid'),
    invid: either('invid'),
    pk: route.pk || listed.pk,
    // The list's own parameters have the lines of its bill, without those that were picked since.
    getLines: route.getLines,
  };
}
