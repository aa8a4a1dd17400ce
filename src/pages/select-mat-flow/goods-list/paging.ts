/*
 * Decides when the goods list should fetch its next page and runs that fetch. The two predicates
 * judge the refresh state and the scroll position; handleFooterRefresh then moves the store from
 * FooterRefreshing to Idle or NoMoreData.
 */
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { CANCEL_REQUEST_KEY } from '../list/goodsQuery';
import type { SelectMatsStore } from '../list/SelectMatsStore';
import { messageOf } from '../messageOf';

interface ScrollEvent {
  nativeEvent?: {
    layoutMeasurement?: { height?: number };
    contentOffset?: { y?: number };
    contentSize?: { height?: number };
  };
}

export const shouldTriggerFooterRefresh = (state: RefreshState): boolean =>
  ![RefreshState.HeaderRefreshing, RefreshState.FooterRefreshing, RefreshState.NoMoreData].includes(state);

/** False when the event lacks one of the three measures. */
export function isNearListBottom({ nativeEvent = {} }: ScrollEvent, threshold = 400): boolean {
  const { layoutMeasurement, contentOffset, contentSize } = nativeEvent;
  // A missing measure becomes NaN, and comparing with NaN gives false. With height 800, offset 900
  // and content 2000, 1700 reaches 1600 and counts as near.
  const bottom = Number(layoutMeasurement?.height) + Number(contentOffset?.y);
  return bottom >= Number(contentSize?.height) - threshold;
}

/** Loads the next page. A load that a newer one replaced is not reported. */
export async function handleFooterRefresh(store: SelectMatsStore, onError: (message: string) => void) {
  const { size } = store.itemsMap;
  // Fewer items than one page means there is no next page to ask for.
  if (size < store.pageSize) return kwlog(`[selectMat] footer 早退 size=${size} pageSize=${store.pageSize}`);
  kwlog('[selectMat] footer -> FooterRefreshing');
  store.setRefreshState(RefreshState.FooterRefreshing);
  try {
    const rows = await store.load(false);
    kwlog(`[selectMat] footer -> Idle rows=${rows.length}`);
    if (!rows.length) kwlog('[selectMat] footer -> NoMoreData');
    store.setRefreshState(rows.length ? RefreshState.Idle : RefreshState.NoMoreData);
  } catch (error) {
    // Idle is restored before the cancel check, since a state left at FooterRefreshing would block
    // later loads.
    store.setRefreshState(RefreshState.Idle);
    if (error === CANCEL_REQUEST_KEY) return kwlog('[selectMat] footer 取消 -> Idle');
    kwlog(`[selectMat] footer 异常 -> Idle err=${messageOf(error)}`);
    onError(messageOf(error));
  }
}
