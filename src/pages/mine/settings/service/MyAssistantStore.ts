/*
 * Holds the state behind the customer service page: whether the assistant is on, the movement of
 * its button and the address of the web page. The switch is kept in local storage and as a device
 * parameter; loading reads both, either one turns the assistant on, and toggling writes both and
 * also calls the database API. The page address is computed from the user's dictionary and, for
 * the help centre, from a sales contact that getSaller has to fetch first.
 */
import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { Animated } from 'react-native';
import { UserApi } from '@/core/api/UserApi';
import { DBApi } from '@/core/database/DBApi';
import { DeviceParamDao } from '@/core/database/dao/DeviceParamDao';
import { FileSvc } from '@/core/documents/FileSvc';
import { MessageSvc } from '@/core/push/MessageSvc';
import { UserStore } from '@/core/session/UserStore';

const STORAGE_KEY = 'assistantOpen';
const DEVICE_PARAM = 'open_assistant';

const ignore = () => {};

/** The customer service page and the assistant's switch. */
@injectable()
export class MyAssistantStore {
  /**
   * Comes from the device parameter, while _assistantOpen comes from local storage.
   */
  @observable private _serverAssistantOpen = false;
  @observable private _assistantOpen = false;
  @observable assistantAnimating = false;
  readonly floatAnimatedValue = new Animated.Value(0);
  @observable.ref private _saller?: { name?: string; phone?: string; fullFiles?: string };

  constructor(
    private readonly userStore: UserStore,
    private readonly deviceParamDao: DeviceParamDao,
    private readonly messageSvc: MessageSvc,
    private readonly dbApi: DBApi,
    private readonly userApi: UserApi,
    private readonly fileSvc: FileSvc,
  ) {
    makeObservable(this);
    // Not awaited, so both flags are false until the load ends.
    void this.loadSwitch();
  }

  /** Reads the switch again, which another page may have changed. */
  async loadSwitch(): Promise<void> {
    const [isOpen, param] = await Promise.all([
      loadStored(STORAGE_KEY, isFlag),
      this.deviceParamDao.getParam(DEVICE_PARAM).catch(ignore),
    ]);
    // Without a stored flag the present one stays, whereas a missing or unreadable parameter
    // counts as off.
    runInAction(() => {
      this._assistantOpen = isOpen ?? this._assistantOpen;
      this._serverAssistantOpen = param?.val === '1';
    });
  }

  @computed get showAssistant(): boolean {
    // A check account does not see the assistant, whatever the two flags say.
    return (this._assistantOpen || this._serverAssistantOpen) && !this.userStore.isCheckAccount;
  }

  get assistantOpen(): boolean {
    return this._assistantOpen;
  }

  /** The AI service page, or the help centre with the sales contact. Empty until that contact is known. */
  @computed get webUrl(): string {
    const { basicDictModel, user } = this.userStore;
    const { enableAiCustomerService, helpDocCenterUrl } = basicDictModel;
    // Number('1') is 1 and Number('0') is 0, but Number('true') is NaN, so the word needs its own
    // test.
    if (Number(enableAiCustomerService) || enableAiCustomerService === 'true') {
      return `${getNetworkConfigParams().assistantServerUrl}/vekWeb?sn=${user?.sn ?? ''}&product_type=vekSp&hiddenNav=1`;
    }
    if (!this._saller || !helpDocCenterUrl) return '';
    const { name = '', phone = '', fullFiles = '' } = this._saller;
    // The parameters are joined on with &, so helpDocCenterUrl has to bring a query of its own.
    return `${helpDocCenterUrl}&name=${encodeURIComponent(name)}&phone=${phone}&qrcodeUrl=${fullFiles}&appName=AltimoVek&showCs=true`;
  }

  @action toggleAssistantSwitch(open: boolean) {
    const val = open ? '1' : '0';
    // Has to read _assistantOpen before it is overwritten below. Only a change from closed to open
    // leaves the animation alone.
    if (this._assistantOpen || !open) this.stopAnimation();
    this._assistantOpen = open;
    // Both flags change together. If only the first were cleared, a device parameter of '1' would
    // keep showAssistant true after switching off.
    this._serverAssistantOpen = open;
    // None of the three writes is awaited and a failed one is ignored, so the change holds in
    // memory even then.
    localStorage.save({ key: STORAGE_KEY, data: open }).catch(ignore);
    this.deviceParamDao.setParam(DEVICE_PARAM, val).catch(ignore);
    this.dbApi.updateDeviceParams(DEVICE_PARAM, val).catch(ignore);
  }

  /** Lets the button rise once after its guide was closed, to show where it stays. */
  @action readonly handleAssistantGuideClick = (): void => {
    this.assistantAnimating = true;
    const move = (toValue: number) =>
      Animated.timing(this.floatAnimatedValue, { toValue, duration: 250, useNativeDriver: false });
    // Moves to 1 in 250 ms and back to 0 in another 250 ms. The callback also runs when
    // stopAnimation interrupts the sequence, so assistantAnimating is reset either way. It runs
    // after the method has returned and therefore needs an action of its own.
    Animated.sequence([move(1), move(0)]).start(
      action(() => {
        this.assistantAnimating = false;
      }),
    );
  };

  /**
   * Stopping alone would leave the value where it was, so it is put back to 0 afterwards.
   */
  private stopAnimation() {
    this.floatAnimatedValue.stopAnimation();
    this.floatAnimatedValue.setValue(0);
  }

  /** A failure leaves the contact as it was. */
  readonly getSaller = async (): Promise<void> => {
    const response = await this.userApi
      .fetchSallers({ sn: String(this.userStore.user?.sn ?? '') })
      .catch(ignore);
    const rows = response?.data?.rows;
    // An empty list passes this check and clears the contact, which leaves the help centre without
    // an address.
    if (!rows) return;
    runInAction(() => {
      this._saller = rows[0];
    });
  };

  gotoChatScreen() {
    this.messageSvc.showChatScreen();
  }

  /** Rejects with a message for the user. */
  async saveImage(image: unknown): Promise<void> {
    // The text 'undefined' is refused as well, since a missing value turned into text would
    // otherwise pass for an image.
    if (typeof image !== 'string' || !image || image === 'undefined') throw new Error(i18n.t('imageEmpty'));
    await this.fileSvc.saveImage(image);
    toast.show(i18n.t('savedToPhotos'));
  }
}
