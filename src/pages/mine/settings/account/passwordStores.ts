/*
 * Changes a password on the server, either the user's own or a staff member's, and then brings the
 * copies on this device in line. Both stores send the request first, so a refused change leaves
 * the kept passwords untouched.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { lastLogin } from '@/core/session/lastLogin';
import { UserStore } from '@/core/session/UserStore';
import { SettingApi } from '../SettingApi';

export interface PasswordSellerParams {
  code: string;
  name: string;
  /**
   * Identifies the login: it is compared with the user's own mobile, sent with the request and
   * used as the key of the kept passwords.
   */
  phone: string;
  userId: string;
}

/** Updates the passwords that this device keeps for an account. */
async function updateKeptPasswords(userStore: UserStore, mobile: string, password: string) {
  const config = userStore.biometryInfo.configByUser[mobile];
  // An account without an entry gets none here. For an existing entry `hasPwd` becomes true, but
  // the password is replaced only if one was kept already, so a change never starts storing it.
  if (config)
    userStore.setBiometryInfoConfigByUser({ hasPwd: true, ...(config.password && { password }) }, mobile);
  await lastLogin.replacePassword(mobile, password);
}

@injectable()
export class PasswordModifyStore {
  constructor(
    private readonly userStore: UserStore,
    private readonly api: SettingApi,
  ) {}

  /** An account that has only logged in by SMS code has no password yet. */
  get hasPassword(): boolean {
    // Without an entry for this mobile the answer is true, and the form asks for the old password.
    const { biometryInfo, user } = this.userStore;
    return biometryInfo.configByUser[user?.mobile ?? '']?.hasPwd ?? true;
  }

  async change(newPwd: string, oldPwd: string): Promise<void> {
    await this.api.changeOwnPassword({ jsonParam: { oldPwd, newPwd } });
    await updateKeptPasswords(this.userStore, this.userStore.user?.mobile ?? '', newPwd);
  }
}

@injectable()
export class PasswordModifySeller {
  constructor(
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly api: SettingApi,
  ) {}

  /**
   * With no user signed in the mobile is undefined and matches no phone, so the result is false.
   */
  isOwnLogin({ phone }: PasswordSellerParams): boolean {
    return phone === this.userStore.user?.mobile;
  }

  async change({ userId, phone }: PasswordSellerParams, newPwd: string): Promise<void> {
    // The right is checked again at the moment of saving, before anything is sent.
    if (!this.permissionSvc.hasPermission(permissionMap.basicMessage.staff.edit.id))
      throw new Error(i18n.t('noOperationPermission'));
    await this.api.changeStaffPassword({ jsonParam: { userId, mobile: phone, newPwd } });
    await updateKeptPasswords(this.userStore, phone, newPwd);
  }
}
