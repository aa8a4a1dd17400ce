import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useScreenFocusEffect } from '@client/vek-component/navigation/useScreenFocus';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { useEffect, useRef } from 'react';
import { useFirstSync } from '@/hooks/useFirstSync';
import type { HomeStore } from './HomeStore';

export const logHomeFailure = (error: unknown) => kwlog(`home: ${error}`);

/** Loads the home when it is mounted and whenever its data may have changed. The caller must be an observer. */
export function useHomeLoading(store: HomeStore) {
  const { t } = useTranslation();
  const isMounted = useRef(false);
  const isShown = useRef(false);
  useScreenFocusEffect((isFocused) => {
    isShown.current = isFocused;
    return undefined;
  });
  /** The home also loads behind other pages, whose users can't do anything about a failure. */
  const report = (error: Error | string) =>
    isMounted.current && isShown.current ? alertHelper.alert(error) : logHomeFailure(error);

  const reload = useLatestCallback(async () => {
    await store.getHotGoodsParamsSetting().catch(() => report(t('loadBestSellersFailed')));
    if (!isMounted.current) return;
    store.loadShops();
    await store.loadSelectShops();
    store.load(true).catch(logHomeFailure);
    store.loadHomePageData();
  });

  // The first synchronisation may have finished before the home was mounted.
  useEffect(() => {
    isMounted.current = true;
    reload();
    store.loadClawboxBindStatus();
    return () => {
      isMounted.current = false;
    };
  }, [store, reload]);
  const isSyncing = useFirstSync(reload);
  useEvent(EventBus, EventTypes.REMOTE_CONFIG_CHANGED, reload);

  const { bizParamsStore, userStore } = store;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the menus and their defaults are read from these
  useEffect(() => {
    store.actionBtnInit().catch(logHomeFailure);
    store.homeFuncSortStore.load().catch(logHomeFailure);
  }, [
    store,
    t,
    userStore.customHomePageConfig,
    bizParamsStore.isEnableCustomHome(),
    bizParamsStore.getUseSaleSeparate(),
  ]);

  return {
    /** The best sellers are listed only once the local tables are filled. */
    isSyncing,
    loadMore: () => store.loadMore().catch(report),
    reloadGoods: () => store.load(true).catch(report),
    async refresh() {
      store.setRefreshState(RefreshState.HeaderRefreshing);
      await Promise.all([store.load(true).catch(report), store.loadHomePageData()]);
      store.setRefreshState(RefreshState.Idle);
    },
  };
}
