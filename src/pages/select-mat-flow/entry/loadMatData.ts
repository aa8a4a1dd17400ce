import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { SelectMatDetailStore } from '../detail/SelectMatDetailStore';
import { StyleNotFoundError } from '../detail/StyleNotFoundError';
import { messageOf } from '../messageOf';

/**
 * Loads the page's style and opens it for entries. A style that is missing or has no sizes is synchronised and loaded
 * once more. Never rejects.
 */
export async function loadMatData(store: SelectMatDetailStore, load = () => store.loadData()): Promise<void> {
  const isFirstAttempt = store.retryTimes === 0;
  store.setLoadState('loading');
  // Requested together with the style, whose rows would otherwise render once more for it.
  const stockFailure = store.invHidden ? undefined : store.loadSkusInvNum().then(() => undefined, messageOf);
  try {
    await Promise.all([store.loadLocalCache(), load()]);
  } catch (error) {
    if (store.isDisposed) return;
    if (isFirstAttempt && error instanceof StyleNotFoundError) return reloadMatData(store);
    store.setLoadState('failed');
    return toast.show(messageOf(error), 2);
  }
  if (store.isDisposed) return;

  if (store.allSizeItems.length === 0) {
    if (isFirstAttempt) return reloadMatData(store);
    alertHelper.alert(i18n.t('sizesDisabled', { size: store.bizParamsStore.getSizeName() }));
  }
  store.startEntry();
  const { entered } = store.routeParam;
  if (entered) store.restoreEntered(entered);
  const failure = await stockFailure;
  if (failure) toast.show(failure, 2);
}

export function reloadMatData(store: SelectMatDetailStore): Promise<void> {
  store.retryTimes += 1;
  return loadMatData(store, () => store.refreshGoodsData());
}

/** After the user has changed the style on its form. Entered quantities and prices stay. */
export async function showChangedStyle(store: SelectMatDetailStore): Promise<void> {
  const { entries } = store;
  // The caller's record has the old colours and sizes.
  await loadMatData(store, () => store.refreshGoodsData());
  if (store.loadState === 'ready') store.keepEntries(entries);
}
