/*
 * Holds the form state for linking a mobile number to a staff member and sends the link. The
 * account set comes first, because its epid is used both to load the staff and to save. The
 * loading, checking and request steps are separate methods, so that the professional variant can
 * replace some and reuse the rest. A saved link is announced on the event bus.
 */
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isPhoneNumber } from '@client/base/util/appUtils';
import { AuthType } from '@client/contract/values';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { UserStore } from '@/core/session/UserStore';
import { AuthCodeApi } from './AuthCodeApi';

export interface AuthorisedStaff {
  id: string;
  name: string;
  mobile?: string;
}

/** A choice as a form shows and sends it. */
export interface ChosenItem {
  value: string;
  paramValue: string;
}

/** Lets a mobile number log in as a staff member of the tenant's default account set. */
@injectable()
export class BindStaffStore {
  @observable.ref staffList: AuthorisedStaff[] = [];
  @observable.ref staffItem?: ChosenItem;
  @observable mobile = '';
  /** The account set whose staff is offered. */
  @observable epid = '';
  /**
   * Shared by all staff requests of this store, so that an answer overtaken by a newer request is
   * dropped.
   */
  protected readonly staffLists = new LatestRequest();

  constructor(
    protected readonly api: AuthCodeApi,
    protected readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  @computed get staffListName(): string[] {
    return this.staffList.map(({ name }) => name);
  }

  @computed get canEdit(): boolean {
    return Boolean(this.staffItem && this.mobile);
  }

  /**
   * The account set is left out, because loading can set it without the user having done anything.
   */
  get hasChanges(): boolean {
    return Boolean(this.staffItem || this.mobile);
  }

  protected get sn() {
    return String(this.userStore.user?.sn ?? '');
  }

  @action setMobile(mobile: string) {
    this.mobile = mobile;
  }

  @action chooseStaff({ id, name }: Pick<AuthorisedStaff, 'id' | 'name'>) {
    this.staffItem = { value: name, paramValue: id };
  }

  /** A staff member that was added for this mobile number. */
  @action onStaffAdded(staff: AuthorisedStaff) {
    this.staffList = [...this.staffList, staff];
    this.chooseStaff(staff);
    // A number the user has already typed wins over the one of the new staff member.
    if (!this.mobile) this.mobile = staff.mobile ?? '';
  }

  async loadAccountList(): Promise<void> {
    const { data } = await this.api.getAccessableAccountSetList({ sn: this.sn });
    const accountSets = data?.dataList ?? [];
    // An empty answer leaves the current epid as it is.
    if (!accountSets.length) return;
    // A single account set is used whether or not it is marked as default. Among several, the last
    // one with isDefault 1 counts: for flags 1, 0, 1 that is the third.
    const used =
      accountSets.length === 1 ? accountSets[0] : accountSets.findLast((one) => one.isDefault === 1);
    runInAction(() => {
      this.epid = used?.id ?? '';
    });
  }

  async loadStaffList(): Promise<void> {
    await this.loadStaffOf({ epid: this.epid });
  }

  protected async loadStaffOf(asked: { epid: string; sn?: string }) {
    const isLatest = this.staffLists.start();
    const { data } = await this.api.findAuthStaff(asked);
    const staff = data?.rows ?? [];
    // An answer without rows is ignored too, so the list shown before stays. A caller that
    // switches account sets must empty it first.
    if (!isLatest() || !staff.length) return;
    runInAction(() => {
      this.staffList = staff;
    });
  }

  async save(): Promise<void> {
    // canEdit just asks for some input, so the format is checked here before anything is sent.
    if (!isPhoneNumber(this.mobile)) throw new Error(i18n.t('enterValidMobileToLink'));
    await this.bind(AuthType.AuthTypeMain);
  }

  protected async bind(authType: AuthType) {
    // Whitespace is removed from the number, so "123 4567 8901" is sent as "12345678901".
    await this.api.addAuth({
      jsonParam: {
        mobile: this.mobile.replace(/\s/g, ''),
        epid: this.epid,
        vekUserId: this.staffItem?.paramValue ?? '',
        authType,
      },
    });
    // Reached only if the request succeeded, so a failed link does not trigger a reload.
    EventBus.emit(EventTypes.AuthCodeChangedEvent);
  }
}
