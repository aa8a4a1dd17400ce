import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { HandheldScanner } from '@client/platform/handheld-scanner';
import { tellScan, waitingScreens } from '@client/vek-component/scan/scanChannel';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { UserStore } from '@/core/session/UserStore';
import { useCurrentStore } from '@/hooks/useCurrentStore';

/**
 * Listens to scanners that type while the handheld mode is off, so that the Enter after a code doesn't press the button
 * that has the focus. On a page that takes codes it offers to switch the mode on, and then hands over the code.
 */
export const ScannerOffer = observer(function ScannerOffer() {
  const userStore = useCurrentStore(UserStore);
  const { isPDA } = userStore;
  const codeInQuestion = useRef<string>(undefined);
  const isAwaited = waitingScreens.get() > 0;

  // An effect, because the page takes codes only once the kit has the new mode.
  useEffect(() => {
    const code = codeInQuestion.current;
    if (!isPDA || !code) return;
    codeInQuestion.current = undefined;
    tellScan(code);
  }, [isPDA]);

  if (!userStore.personal_setting || isPDA) return null;

  async function offer(code: string) {
    if (!isAwaited) return;
    if (codeInQuestion.current) return scanFeedback.covered();
    codeInQuestion.current = code;
    const agrees = await askToConfirm(i18n.t('offerHandheldMode'));
    // The mode is on before the service has saved it. Behind a loading toast, pages would refuse the code.
    if (agrees) userStore.setValueByCode('pda_mode', 1).catch(alertHelper.alert);
    else codeInQuestion.current = undefined;
  }
  return <HandheldScanner ignoresTextFields={!isAwaited} onCode={offer} />;
});
