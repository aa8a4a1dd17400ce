import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { PickingApi } from './picking/PickingApi';

/** The location where a shop or warehouse puts the goods that customers return. Both are empty if it has none. */
export async function returnLocationOf(shopId: Id | undefined): Promise<{ id: string; name: string }> {
  const { data } = await PickingApi.getShopList({ codeName: 'invCodeWithWmsParam' });
  const shop = data?.rows?.find(({ id }) => sameId(id, shopId));
  return { id: shop?.saleBackDefaultLocatId ?? '', name: shop?.saleBackDefaultLocatName ?? '' };
}
