/*
 * Chooses the title and the request of the detail page by list type. Both lookups are partial: a
 * type without an entry gets no title and sends no request, so a new type needs an entry in each.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import type { Localization } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { ListType, type PartnerOrderDetail } from '@client/contract/partners';
import { fetchDeliveryDetail, fetchStockDetail } from '../partnerApi';
import type { WaitingStoreDetailParams } from './WaitingStoreDetailParams';

const titles: Partial<Record<ListType, TextKey>> = {
  [ListType.WAITING_DELIVERY]: 'waitingDeliveryDetail',
  [ListType.WATING_STOCK_IN]: 'waitingStoreDetail',
  [ListType.HAS_STOCK_IN]: 'hasStoreDetail',
};

export function naviTitle(t: Localization['t'], listType: ListType): string | undefined {
  const key = titles[listType];
  return key && t(key);
}

/**
 * Goods still to be delivered are read as an order. The other two types are deliveries, before and
 * after stocking in, and share one request.
 */
const requests: Partial<Record<ListType, typeof fetchStockDetail>> = {
  [ListType.WAITING_DELIVERY]: fetchDeliveryDetail,
  [ListType.WATING_STOCK_IN]: fetchStockDetail,
  [ListType.HAS_STOCK_IN]: fetchStockDetail,
};

/** Resolves with nothing after a failure, which it reports. */
export async function getDetailData(
  listType: ListType,
  params: Pick<WaitingStoreDetailParams, 'id' | 'billNo'>,
): Promise<PartnerOrderDetail | undefined> {
  const request = requests[listType];
  if (!request) return undefined;
  // The failure is shown as a toast and `value` is then missing, so the caller gets undefined and
  // needs no handler of its own.
  const { value } = await runWithLoading(() => request(params), { failure: 'toast' });
  return value?.data;
}
