import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { biometrics } from '@client/platform/biometrics';
import { UserStore } from '@/core/session/UserStore';
import { LogInApi, loginFields } from '../LogInApi';

const { t } = i18n;

/** Says that no fingerprint or face is enrolled on this device, and offers to open the settings. */
export const notConfigBiometry = (): void =>
  alertHelper.alertConfirm(t('_login.noneEnrolled'), biometrics.goToBiometrySetting, undefined, {
    confirmTitle: t('_login.openSettings'),
  });

/** Offers login by fingerprint or face. */
export const showAuthBiometriModal = ({ onOpenBiometry }: { onOpenBiometry(): void }): void =>
  alertHelper.alertConfirm(t('_login.offerBiometry'), onOpenBiometry, undefined, {
    confirmTitle: t('_login.turnOn'),
    cancleTitle: t('_login.notNow'),
  });

/** Biometric login sends the stored password, so the account must have one. */
export const showNotiSettingPwdModal = (): void => alertHelper.alert(t('_login.noPassword'));

/** Asks for the login password, which later biometric logins will send. */
export function showPwdComfirmModal({ onConfirmPwdSuccess }: { onConfirmPwdSuccess(): void }): void {
  const keep = async (password: string) => {
    const userStore = container.resolve(UserStore);
    const { ok } = await runWithLoading(async () => {
      await container
        .resolve(LogInApi)
        .loginByPwd({ jsonParam: { ...loginFields(userStore.user?.mobile ?? ''), pwd: password } });
      userStore.setBiometryInfoConfigByUser({ hasPwd: true, password });
    });
    if (ok) onConfirmPwdSuccess();
  };
  alertHelper.alertInput({
    title: t('_login.confirmPassword'),
    placeholder: t('_login.password'),
    secureTextEntry: true,
    confirmHandler: keep,
  });
}
