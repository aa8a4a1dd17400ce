/*
 * Adds the choice of an account set to linking a mobile number with a staff member. Choosing an
 * account set decides whose staff is loaded and clears the staff picked before. Loading the list
 * chooses for the user when there is just one account set. Saving goes through the inherited
 * request, with another auth type.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isPhoneNumber } from '@client/base/util/appUtils';
import { AuthType } from '@client/contract/values';
import { action, computed, makeObservable, observable, override, runInAction } from 'mobx';
import { UserStore } from '@/core/session/UserStore';
import { AuthCodeApi } from './AuthCodeApi';
import { BindStaffStore, type ChosenItem } from './BindStaffStore';

interface AccountSetOption {
  id: string;
  name: string;
}

/** The variant for the professional edition, where the user chooses the account set. */
@injectable()
export class BindStaffProStore extends BindStaffStore {
  @observable.ref accountList: AccountSetOption[] = [];
  @observable.ref accountItem?: ChosenItem;

  /**
   * The base constructor runs first, then makeObservable is called again for the members this
   * class declares or overrides.
   */
  constructor(api: AuthCodeApi, userStore: UserStore) {
    super(api, userStore);
    makeObservable(this);
  }

  @computed get accountListName(): string[] {
    return this.accountList.map(({ name }) => name);
  }

  @override override get canEdit(): boolean {
    return Boolean(this.accountItem && this.staffItem && this.mobile);
  }

  override async loadAccountList(): Promise<void> {
    const { data } = await this.api.getAccessableAccountSetList({ sn: this.sn });
    const accountSets = data?.dataList ?? [];
    if (!accountSets.length) return;
    runInAction(() => {
      this.accountList = accountSets;
    });
    // With several account sets nothing is chosen here, and the user has to pick one.
    if (accountSets.length === 1) this.chooseAccount(accountSets[0]!);
  }

  /** Staff chosen for the previous account set does not apply to this one. */
  @action chooseAccount({ id, name }: AccountSetOption) {
    this.accountItem = { value: name, paramValue: id };
    this.epid = id;
    // Emptied here because loadStaffOf ignores an answer without rows, so the former account set's
    // staff would otherwise stay on offer.
    this.staffList = [];
    this.staffItem = undefined;
  }

  override async loadStaffList(): Promise<void> {
    if (this.epid) await this.loadStaffOf({ epid: this.epid, sn: this.sn });
  }

  async checkBeforeBind(): Promise<void> {
    if (!isPhoneNumber(this.mobile)) throw new Error(i18n.t('enterValidMobile'));
  }

  /**
   * An invalid number throws before any request is sent, and the page shows the message.
   */
  override async save(): Promise<void> {
    await this.checkBeforeBind();
    await this.bind(AuthType.ProAuthType);
  }
}
