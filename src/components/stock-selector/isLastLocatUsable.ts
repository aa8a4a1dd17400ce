import { isIdSet } from '@client/base/util/isIdSet';
import type { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { buildShippingSpaceParams, type LocationItem, SINGLE_PAGE_SIZE } from './locationLists';

/** Whether a remembered location still exists and is enabled. Never rejects. */
export async function isLastLocatUsable(
  location: Partial<LocationItem> | null | undefined,
  fetchShippingSpaceList: GoodsPropsApi['fetchShippingSpaceList'],
): Promise<boolean> {
  if (!isIdSet(location?.id)) return false;
  const id = Number(location.id);
  // The default location and the special ones are in no list.
  if (id < 0) return true;
  try {
    const { dataList = [] } = await fetchShippingSpaceList(
      buildShippingSpaceParams({ searchKey: location.name ?? '', isRemoveDisabled: true }),
    );
    // After a full page the location may be on the next one.
    return dataList.some(({ sid }) => Number(sid) === id) || dataList.length >= SINGLE_PAGE_SIZE;
  } catch {
    return false;
  }
}
