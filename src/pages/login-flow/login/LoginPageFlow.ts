/*
 * Connects the buttons of the login page to the store's login methods. Each handler passes
 * `withConsent`, counts a usage event and gives its request to the inherited `run`, which deals
 * with account choices, device authorisation and errors. The carrier button depends on
 * `prepareCarrierLogin`, which has to run first and decides whether it is shown. A chat app login
 * that has no mobile number yet goes on in a sheet, where an SMS code completes it.
 */
import { getNetworkConfigParams, getSyAppKey } from '@client/base/config/networkConfig';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { carrierLogin } from '@client/platform/carrier-login';
import { CARRIER_SUCCESS, type CarrierAnswer } from '@client/platform/carrier-login/types';
import { chatApp } from '@client/platform/chat-app';
import { CHAT_APP_SUCCESS, type ChatAppAnswer } from '@client/platform/chat-app/types';
import { Keyboard } from 'react-native';
import { setUpChatApp } from '@/core/share/setUpChatApp';
import { UserEvent, UserEventType } from '@/core/usage/UserEventStatisticsSvc';
import { showBindChatApp } from './BindChatApp';
import { askConsent } from './consentDialog';
import { LoginFlow } from './LoginFlow';

/** A number lookup slower than this counts as a failure. */
const SLOW_CARRIER = 1500;

const { t } = i18n;

/** The login methods of the login page. Each asks for consent first. */
export class LoginPageFlow extends LoginFlow {
  private isCarrierAsked = false;

  private get events() {
    return this.store.userEventStatisticsSvc;
  }

  /** Runs the step now, or as soon as the user has agreed. */
  private withConsent(step: () => void) {
    if (this.store.agreeLoginContract) {
      step();
      return;
    }
    askConsent({
      navigation: this.navigation,
      onAgree: () => {
        this.store.setAgreeLoginContract(true);
        step();
      },
    });
  }

  /**
   * An arrow property, because the page passes it on as a bare callback and `this` has to survive
   * that.
   */
  readonly onLogin = () => {
    Keyboard.dismiss();
    this.withConsent(() => {
      const { usePasswordLogin } = this.store;
      this.events.onEventWithLabel(
        usePasswordLogin ? UserEvent.Login_Mode_PassWord : UserEvent.Login_Mode_VertifyCode,
      );
      this.run(() => this.store.onLogIn());
    });
  };

  /** Biometric recognition succeeded: fills in the stored password. */
  readonly onRecognized = (password: string) => {
    // Has to precede `onLogin`, which takes both the login mode and the password from the store.
    this.store.enterPassword(password);
    this.onLogin();
    this.store.userStore.buryingPointSvc.sendBuyingPointMessage({ key: 'loginByBiomentry' });
  };

  // Carrier login

  /** Checks, once per page, whether the carrier knows this device's number. */
  async prepareCarrierLogin(themeColor: string): Promise<void> {
    if (this.isCarrierAsked || !carrierLogin.isAvailable()) return;
    // Set before the first await, so a second call during the set-up returns at once. It stays set
    // after a failure, so the carrier is not asked again by this instance.
    this.isCarrierAsked = true;
    const started = Date.now();
    const { privacyPolicyUrl, serviceContractUrl } = getNetworkConfigParams();
    const ready = await carrierLogin.setUp(getSyAppKey(), {
      themeColor,
      logoImg: '',
      firstAgreement: t('_setting.PrivacyPolicy'),
      firstUrl: privacyPolicyUrl,
      secondAgreement: t('_setting.serviceContract'),
      secondUrl: serviceContractUrl,
    });
    log(ready);
    if (ready.code !== CARRIER_SUCCESS) {
      this.countCarrierFailure(ready);
      return;
    }
    const known = await carrierLogin.prePhoneNum();
    // Covers the set-up as well as the lookup: 900 ms plus 700 ms gives 1600, which reaches
    // `SLOW_CARRIER` and is counted as a failure. The button is still offered then, since it
    // depends on the answer's code alone.
    const time = Date.now() - started;
    log(known);
    log(time);
    this.store.setShowOneKeyLogin(known.code === CARRIER_SUCCESS);
    if (known.code !== CARRIER_SUCCESS) this.countCarrierFailure(known);
    else if (time >= SLOW_CARRIER)
      this.countCarrierFailure({ code: '-', mes: t('gettingMobileNumberTimedOut') });
  }

  private countCarrierFailure({ code, mes = '' }: CarrierAnswer) {
    this.events.onEventWithLabel(UserEvent.Flash_Login_Failed);
    this.events.onEventWithParam(UserEventType.FlashLoginFailed, { message: mes, code });
  }

  readonly onOneKeyLoginClick = () => {
    this.withConsent(async () => {
      const { code, data: token } = await carrierLogin.authorise();
      if (code !== CARRIER_SUCCESS || !token) {
        this.events.onEventWithLabel(UserEvent.Flash_Login_Exit);
      } else {
        this.events.onEventWithLabel(UserEvent.Login_Mode_FlashLogin);
        // `dismiss` is passed along to close the carrier's screen once the token is accepted,
        // before a list of account sets or a QR code may have to appear.
        await this.run(() => this.store.onFlashLogIn(token, carrierLogin.dismiss));
      }
      // Covers the ways on which the token was never accepted: cancelled, refused, or turned away
      // by `run`. After an accepted token this is the second call.
      carrierLogin.dismiss();
    });
  };

  // Chat app login

  readonly onWxClick = () => {
    this.withConsent(async () => {
      this.events.onEvent(UserEventType.ClickWXLogin);
      setUpChatApp();
      await this.onGetWxResp(await chatApp.authorise());
    });
  };

  private async onGetWxResp({ code, user, message }: ChatAppAnswer) {
    if (code !== CHAT_APP_SUCCESS || !user) {
      const label = message || t('failure');
      this.events.onEventWithLabel({ eventId: UserEventType.WxLoginFail, label });
      toast.show(label);
      return;
    }
    await this.run(async () => {
      // False is not an error: `run` then skips `logInFinished`, and the login is completed from
      // the sheet instead.
      const isBound = await this.store.wechatLogin(user);
      if (isBound) this.events.onEventWithLabel(UserEvent.Login_Mode_Wx);
      else this.bindChatApp();
      return isBound;
    });
  }

  private bindChatApp() {
    // Empties the number and the code for the sheet and selects code login. The chat identity is
    // not part of the reset, and `combineWechatAndLogin` still needs it.
    this.store.resetData();
    const sheet = showBindChatApp(this.store, async () => {
      this.events.onEventWithLabel(UserEvent.Login_Mode_Wx);
      // Errors go to an alert instead of the page's own message, and the sheet stays open for
      // another try. It also closes when `run` has opened a list or a QR code, because that
      // resolves to true as well.
      if (await this.run(() => this.store.combineWechatAndLogin(), alertHelper.alert)) sheet.hide();
    });
  }
}

function log(entry: CarrierAnswer | number) {
  loganLogger.log(LogTypeEnum.MessagePushLog, JSON.stringify(entry));
}
