import type { DeliveryDetailsParams } from './DeliveryDetailsParams';

const HANDED_ON = [
  'prodate1',
  'prodate2',
  'stylename',
  'dwname',
  'providerName',
  'onlyOutOfStock',
  'hasRestSumOnly',
] as const;

/** The filters of an analysis for the details of a row, so that both have the same sums. */
export function detailsParams(
  filter: Record<string, unknown>,
  row: Partial<DeliveryDetailsParams>,
): DeliveryDetailsParams {
  const handedOn = HANDED_ON.filter((name) => filter[name]).map((name) => [name, String(filter[name])]);
  const shopId = filter['shopid'];
  return {
    tabHidden: true,
    ...Object.fromEntries(handedOn),
    ...(Boolean(shopId) && { shopId: String(shopId) }),
    ...row,
  };
}
