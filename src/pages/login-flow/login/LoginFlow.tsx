/*
 * Runs a login and turns the errors that stand for an unfinished step into prompts, so a caller
 * supplies only the login call. `run` lets `logInFinished` follow a login that returned true and
 * hands whatever is thrown to `onRefusal`, which opens a QR code, a list or another page, or else
 * reports the message. A choice from a list continues in `enter`, outside `run`, because
 * `switchAccount` finishes the login itself.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import type { LayerHandle } from '@client/base/dialogs/layers';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import type { AccountSet } from '@client/contract/accountSets';
import type { Navigation } from '@/core/navigation/Navigation';
import { DeviceAuthError } from '@/core/session/DeviceAuthError';
import { PopListViewType, PoplistView } from '../account-set/PoplistView';
import { showEplistView } from '../account-set/showEplistView';
import { showTenantSelectModal } from '../account-set/TenantSelectModal';
import { showAuthDeviceQrCode } from '../device-auth/showAuthDeviceQrCode';
import { LoginError, LoginErrorCode } from '../LoginError';
import type { LoginStore } from './LoginStore';

type Tell = (message: string) => void;

export type LoginNavigation = Pick<Navigation, 'navigate'>;

/** Takes a login through its remaining steps: choosing a company and authorising the device. */
export class LoginFlow {
  constructor(
    protected readonly store: LoginStore,
    protected readonly navigation: LoginNavigation,
    private readonly tell: Tell,
  ) {}

  /**
   * Runs one login at a time and prompts for any remaining steps. `login` returns false if there is nothing
   * to complete. Resolves to false if an error was shown to the user.
   */
  async run(login: () => Promise<boolean>, tell = this.tell): Promise<boolean> {
    const { store } = this;
    // A call made during another one resolves to false silently and leaves the running login's
    // flag and message alone.
    if (store.isLoggingIn) return false;
    store.setLoggingIn(true);
    store.setFault('');
    try {
      if (await login()) await store.logInFinished();
      return true;
    } catch (error) {
      return this.onRefusal(error as Error, tell);
    } finally {
      // Also runs after a refusal, so the flag is down by the time the user answers the prompt;
      // otherwise `resume` would be turned away by the check at the top.
      store.setLoggingIn(false);
    }
  }

  private onRefusal(error: Error, tell: Tell): boolean {
    if (error instanceof DeviceAuthError) {
      // Goes through `run` again, so a choice of account set that comes up after the authorisation
      // is prompted for as well.
      const resume = () => this.run(() => this.store.resumeLogin());
      showAuthDeviceQrCode({ data: error.deviceVerifyData, onAuthSuccess: resume });
      return true;
    }
    const { code, allErpItems, demoItems } = error instanceof LoginError ? error : new LoginError('');
    const { epList } = this.store;
    switch (code) {
      case LoginErrorCode.chooseDemoAccountSet:
        this.chooseFrom((callback) => showEplistView({ epList, callback, demoFlag: true }), true);
        break;
      case LoginErrorCode.chooseAccountSet:
        this.chooseFrom(
          (callback) =>
            modalPortal.show(
              <PoplistView data={epList} callback={callback} type={PopListViewType.PopListViewTypeEp} />,
              { maskClosable: false, animation: false },
            ),
          false,
        );
        break;
      case LoginErrorCode.chooseTenant: {
        const groups = allErpItems ?? demoItems ?? [];
        // Only a missing `allErpItems` marks the choice as a demo account; an empty array there
        // would still count as a real company.
        this.chooseFrom((callback) => showTenantSelectModal({ groups, callback }), !allErpItems);
        break;
      }
      case LoginErrorCode.mobileNotAuthorised:
        this.navigation.navigate('AuthcodeManager', { isFirstBind: true });
        break;
      default:
        tell(error.message);
        return false;
    }
    return true;
  }

  /** The list stays open until the chosen account set has been entered. */
  private chooseFrom(
    showList: (callback: (accountSet: AccountSet) => Promise<void>) => LayerHandle,
    isDemoAccount: boolean,
  ) {
    // `list` is read when the user chooses, after this assignment. A `showList` that called back
    // at once would fail on the uninitialised constant.
    const list = showList((accountSet) => this.enter(accountSet, isDemoAccount, list));
  }

  private async enter(accountSet: AccountSet, isDemoAccount: boolean, list: LayerHandle) {
    toast.loading();
    try {
      await this.store.switchAccount(accountSet, { isDemoAccount, selectedAccount: accountSet });
      list.hide();
    } catch (error) {
      if (error instanceof DeviceAuthError) {
        // Repeats the whole switch with the same list, which is still open because `hide` was not
        // reached.
        const again = () => this.enter(accountSet, isDemoAccount, list);
        showAuthDeviceQrCode({ data: error.deviceVerifyData, onAuthSuccess: again });
      } else {
        alertHelper.alert(error as Error);
      }
    } finally {
      toast.dismiss();
    }
  }
}
