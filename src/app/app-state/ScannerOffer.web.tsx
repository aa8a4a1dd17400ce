import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { HandheldScanner } from '@client/platform/handheld-scanner';
import { waitingScreens } from '@client/vek-component/scan/scanChannel';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { UserStore } from '@/core/session/UserStore';
import { useCurrentStore } from '@/hooks/useCurrentStore';

/** Offers to switch the handheld mode on when a scanner types a code on a page that takes codes only in that mode. */
export const ScannerOffer = observer(function ScannerOffer() {
  const userStore = useCurrentStore(UserStore);
  const isAsking = useRef(false);
  if (!userStore.personal_setting || userStore.isPDA || waitingScreens.get() === 0) return null;

  async function offer() {
    if (isAsking.current) return;
    isAsking.current = true;
    const agrees = await askToConfirm(i18n.t('offerHandheldMode'));
    isAsking.current = false;
    if (agrees) await runWithLoading(() => userStore.setValueByCode('pda_mode', 1));
  }
  return <HandheldScanner ignoresTextFields onCode={offer} />;
});
