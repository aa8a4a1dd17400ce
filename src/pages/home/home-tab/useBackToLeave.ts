/*
 * Handles the back key for as long as the calling component is mounted. The time of the last press
 * is kept in the store, so it outlives a re-run of the effect.
 */
import { onBackKey } from '@client/base/dialogs/backKey';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { appControl } from '@client/platform/app-control';
import { useEffect } from 'react';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { TabsViewPageStore } from './TabsViewPageStore';

const WINDOW = 1500;

/** Two quick presses of the back key on the home tab exit the client. */
export function useBackToLeave(store: TabsViewPageStore): void {
  const navigation = useNavigation();
  useEffect(() => {
    const onBackAndroid = () => {
      slideModal.hide();
      if (!navigation.isFocused()) return false;
      const now = Date.now();
      // The limit is inclusive: after a press at 10000, one at 11500 exits, while one at 11501
      // counts as a new first press.
      if (store.lastBackPressed !== undefined && store.lastBackPressed + WINDOW >= now) {
        appControl.exit();
        return true;
      }
      store.lastBackPressed = now;
      toast.show(i18n.t('pressBackAgainToLeave'), 1);
      return true;
    };
    return onBackKey(onBackAndroid);
  }, [navigation, store]);
}
