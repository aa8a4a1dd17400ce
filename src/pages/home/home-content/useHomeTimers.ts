import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { action } from 'mobx';
import { useEffect } from 'react';
import type { UserStore } from '@/core/session/UserStore';
import { showAuthBiometriModal } from '@/pages/login-flow/biometrics/biometryDialogs';
import { isBiometryAvailable, switchBiometry } from '@/pages/login-flow/biometrics/switchBiometry';

const OFFER_DELAY = 2000;
const CODE_ERROR_TIME = 60_000;

/** Offers biometric login shortly after a login, where it can work. Returns a function that cancels the offer. */
export function checkBiomentry(userStore: UserStore): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isCancelled = false;
  userStore.getIsAuthAvailable().then(() => {
    const { notiTimes, isOpenBiometry } = userStore.biometryInfoConfigByUser;
    const isDue = userStore.loginType === 'login' && notiTimes > 0 && !isOpenBiometry;
    if (isCancelled || !isDue || !isBiometryAvailable(userStore)) return;
    timer = setTimeout(() => {
      showAuthBiometriModal({
        onOpenBiometry: () => switchBiometry(true, () => toast.success(i18n.t('faceOrFingerprintLoginOn'))),
      });
      userStore.setBiometryInfoConfigByUser({ notiTimes: notiTimes - 1 });
    }, OFFER_DELAY);
  });
  return () => {
    isCancelled = true;
    clearTimeout(timer);
  };
}

/** The biometric offer, and the end of `showCodeError` after a minute. The caller must be an observer. */
export function useHomeTimers(userStore: UserStore): void {
  useEffect(() => checkBiomentry(userStore), [userStore]);

  const { showCodeError } = userStore;
  useEffect(() => {
    if (!showCodeError) return;
    const end = action(() => {
      userStore.showCodeError = false;
    });
    const timer = setTimeout(end, CODE_ERROR_TIME);
    return () => clearTimeout(timer);
  }, [userStore, showCodeError]);
}
