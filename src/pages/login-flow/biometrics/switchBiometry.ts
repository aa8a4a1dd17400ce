/*
 * Tells whether the device offers a known kind of biometry, and turns biometric login on or off
 * for the current user.
 */
import { container } from '@client/base/container/storeContainer';
import { BiometryTypes } from '@client/platform/biometrics/types';
import { UserStore } from '@/core/session/UserStore';
import { showNotiSettingPwdModal, showPwdComfirmModal } from './biometryDialogs';

/**
 * `biometryType` can also be undefined or a reason for unavailability; neither is among these
 * values, so both give false.
 */
export const isBiometryAvailable = ({ biometryInfo }: UserStore): boolean =>
  Object.values<string | undefined>(BiometryTypes).includes(biometryInfo.biometryType);

/** Biometric login sends the stored password, so switching it on asks for the password if none is stored. */
export function switchBiometry(isOn: boolean, onSwitched?: () => void): void {
  const userStore = container.resolve(UserStore);
  const { hasPwd, password } = userStore.biometryInfoConfigByUser;
  const apply = () => {
    userStore.setBiometryInfoConfigByUser({ isOpenBiometry: isOn });
    onSwitched?.();
  };
  // Switching off needs no password. When one is asked for, `apply` runs only after it is
  // confirmed, so cancelling changes nothing.
  if (isOn && !hasPwd) showNotiSettingPwdModal();
  else if (isOn && !password) showPwdComfirmModal({ onConfirmPwdSuccess: apply });
  else apply();
}
