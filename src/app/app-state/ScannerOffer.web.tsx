import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { HandheldScanner } from '@client/platform/handheld-scanner';
import { waitingScreens } from '@client/vek-component/scan/scanChannel';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { UserStore } from '@/core/session/UserStore';
import { useCurrentStore } from '@/hooks/useCurrentStore';

/**
 * Listens to scanners that type while no page hears them, so that the Enter after a code doesn't press the button that
 * has the focus. On a page that takes codes it offers to switch the handheld mode on.
 */
export const ScannerOffer = observer(function ScannerOffer() {
  const userStore = useCurrentStore(UserStore);
  const isAsking = useRef(false);
  const isAwaited = waitingScreens.get() > 0;
  if (!userStore.personal_setting || (userStore.isPDA && isAwaited)) return null;

  async function offer() {
    if (isAsking.current || !isAwaited) return;
    isAsking.current = true;
    const agrees = await askToConfirm(i18n.t('offerHandheldMode'));
    isAsking.current = false;
    if (agrees) await runWithLoading(() => userStore.setValueByCode('pda_mode', 1));
  }
  return <HandheldScanner ignoresTextFields onCode={offer} />;
});
