/*
 * Drives the form in which a staff member is added or changed. setup turns the loaded record, or a
 * set of starting values when there is none, into form items, and the two pickers write their
 * choices back into those items. An item keeps what is shown in value and what is sent in
 * paramValue, so both have to be updated together. save gathers the merged fields, sends them and
 * announces the change; after an addition it empties the form for the next person and carries over
 * only the department.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { formatPhone } from '@client/base/util/appUtils';
import { mergeRequiredIds } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import type { StaffRecord } from '@client/contract/staff';
import { AppMode } from '@client/contract/values';
import { action, computed, makeObservable, observable, override } from 'mobx';
import { DropDownType, FormItemType, optionId, sameValue } from '@/components/form-edit/formItem';
import { RecordFormStore, typed } from '@/components/form-edit/RecordFormStore';
import { showMutiSelectModal } from '@/components/form-edit/showMutiSelectModal';
import { SellerApi } from '@/core/api/SellerApi';
import { AppModeList } from '@/core/app/AppModeList';
import { AppStore } from '@/core/app/AppStore';
import { DBSvc } from '@/core/database/DBSvc';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';
import { announceStaffChange } from './staffChanges';
import { codesOfStaff, fieldsOfCodes, idsOf, mobileToSave, modeTitles, rolesWithIds } from './staffRecord';

const { t } = i18n;

@injectable()
export class SellerEditStore extends RecordFormStore<StaffRecord> {
  /** The loaded staff member has a mobile number, and so may have a login password. */
  @observable hasMobile = false;
  /** The record as it was last saved. */
  jsonparam: Partial<StaffRecord> = {};
  protected override readonly merges = { roleids: mergeRequiredIds };
  /** What a new staff member starts with. */
  defaults: { name?: string; depid?: string } = {};

  constructor(
    private readonly api: SellerApi,
    private readonly userStore: UserStore,
    docSvc: DocSvc,
    private readonly dbSvc: DBSvc,
    private readonly appStore: AppStore,
  ) {
    super(docSvc);
    makeObservable(this);
  }

  get sellerModel(): StaffRecord | null {
    return this.model ?? null;
  }

  @computed get navRightItems(): { key: 'editPwd'; title: string }[] {
    return this.hasMobile ? [{ key: 'editPwd', title: t('editPwd') }] : [];
  }

  /** What the item with this key would send. */
  paramOf(key: string): string {
    // An unknown key and an item without a value both give an empty string.
    return String(this.rowsMap.get(key)?.paramValue ?? '');
  }

  protected override fetchRecord() {
    return this.api.getSellerRecord(this.id);
  }

  @override override setup() {
    super.setup();
    const staff = this.sellerModel ?? this.newStaff();
    const chosen = (title: string) => ({ groupName: 2, title, placeholder: t('selectOne', { name: title }) });
    // Follows the loaded record and not the mobile item, so the password entry does not appear
    // while a number is still being typed.
    this.hasMobile = Boolean(staff.mobile);
    // The mobile item shows a formatted number but sends the stored one, so an untouched field
    // goes back unchanged. The shop's title falls back to show_depid when the dictionary has no
    // such department.
    this.addItems([
      { ...typed(t('_login.personName')), key: 'name', isRequired: true, ...sameValue(staff.name) },
      {
        ...typed(t('staffCode')),
        key: 'code',
        placeholder: t('_org.autoCode'),
        ...sameValue(staff.code),
      },
      {
        ...typed(t('_login.mobile')),
        key: 'mobile',
        keyboardType: 'phone-pad',
        value: formatPhone(staff.mobile),
        paramValue: staff.mobile ?? '',
      },
      {
        ...chosen(t('shop')),
        key: 'depid',
        type: FormItemType.dropDown,
        dropDownType: DropDownType.dep,
        isRequired: true,
        noDel: true,
        value: this.findDepartment(staff.depid)?.name ?? staff.show_depid ?? '',
        paramValue: String(staff.depid ?? ''),
      },
      {
        ...chosen(t('jobRole')),
        key: 'roleids',
        type: FormItemType.click,
        isRequired: true,
        handler: () => this.handleClickRowid(),
      },
      {
        ...chosen(t('_org.loginModes')),
        key: 'loginMode',
        type: FormItemType.click,
        value: modeTitles(this.appStore.appModeServiceToClient(staff.loginMode)).join(','),
        paramValue: staff.loginMode ?? '',
        handler: () => this.handleClickLoginModeCell(),
      },
      {
        groupName: 3,
        key: 'qrcode',
        type: FormItemType.qrcodes,
        title: t('paymentCode'),
        maxNumber: 1,
        qrcodes: codesOfStaff(staff),
      },
    ]);
    // Must come after addItems, because it fills in the roleids item and hides or shows loginMode,
    // and both have to exist by then.
    this.setRoles(idsOf(staff.roleids));
  }

  /**
   * The picker starts from the item's paramValue and not from the loaded record, so opening it
   * again shows the latest choice.
   */
  handleClickRowid(): void {
    showMutiSelectModal({
      title: t('chooseJobRoles'),
      options: this.userStore.basicDictModel.role_list ?? [],
      mapKey: { title: 'name', value: 'id' },
      value: idsOf(this.paramOf('roleids')),
      onChange: (ids) => {
        kwlog(`val = ${JSON.stringify(ids)}`);
        this.setRoles(ids);
      },
    });
  }

  handleClickLoginModeCell(): void {
    showMutiSelectModal({
      title: t('chooseLoginModes'),
      options: AppModeList,
      mapKey: { title: 'title', value: 'appMode' },
      value: this.appStore.appModeServiceToClient(this.paramOf('loginMode')),
      // Filtering AppModeList by the picked values, and not the other way round, gives the modes
      // in the list's order whatever the order of picking. It also turns the picker's strings back
      // into AppMode values.
      onChange: (values) =>
        this.setLoginModes(
          AppModeList.map(({ appMode }) => appMode).filter((mode) => values.includes(String(mode))),
        ),
    });
  }

  /** A general manager has no choice of login modes. The hidden item is still sent. */
  @action setRoles(ids: readonly string[]): void {
    // The names come from the dictionary, but paramValue comes from the ids themselves, so ids 4
    // and 3 are sent as "4,3" in the order given. One role of type gm among several is enough to
    // hide the login modes, and taking it away shows them again.
    const roles = rolesWithIds(ids, this.userStore.basicDictModel.role_list);
    this.updateItemPropsForKey('roleids', {
      value: roles.map(({ name }) => name).join(','),
      paramValue: ids.join(','),
    });
    this.updateItemPropsForKey('loginMode', { hidden: roles.some(({ typename }) => typename === 'gm') });
  }

  setLoginModes(modes: readonly AppMode[]): void {
    this.updateItemPropsForKey('loginMode', {
      value: modeTitles(modes).join(','),
      paramValue: this.appStore.appModeClientToService(modes),
    });
  }

  /**
   * These two items do not map straight onto one field. The mobile number is worked out with the
   * stored number at hand, so that an unchanged foreign number can pass. The list of codes becomes
   * several fields, which are sent empty once the code has been removed.
   */
  protected override fieldsToSend() {
    return this.recordToSend({
      mobile: ({ paramValue }) => ({ mobile: mobileToSave(paramValue, this.model?.mobile) }),
      qrcode: ({ qrcodes }) => fieldsOfCodes(qrcodes),
    });
  }

  @override override async save() {
    // A failure in merging or sending throws before anything below runs, so the defaults and the
    // form are not reset and nothing is announced.
    const jsonparam = await this.mergedFields();
    const response = await this.api.editSellerMessage(this.requestFor(jsonparam));
    if (this.model) this.renameUser(jsonparam);
    else {
      // Set before the model is cleared, because newStaff reads the defaults when the form is
      // built again. A series of people for one shop can thus be entered without choosing it each
      // time.
      this.defaults = { depid: jsonparam.depid };
      this.setModel(null);
    }
    await this.handleSaveSuccess();
    // Assigned last, so that it holds only the fields of a save that went through.
    this.jsonparam = jsonparam;
    return response;
  }

  handleSaveSuccess(): Promise<void> {
    // A new staff member has an empty id here, which is announced as null; an edited one is
    // announced by id.
    return announceStaffChange(this.dbSvc, this.id || null);
  }

  private newStaff(): Partial<StaffRecord> {
    // The department of the last person added comes first, then that of the session's user. If the
    // dictionary has neither list nor match, depid stays undefined and the required field starts
    // out empty.
    const department = this.findDepartment(this.defaults.depid ?? this.userStore.user?.depid);
    return {
      name: this.defaults.name,
      depid: department && optionId(department),
      loginMode: this.appStore.appModeClientToService([AppMode.VEK]),
    };
  }

  /**
   * Compares as strings, since an id may be a number or a string: 1 and "1" find the same
   * department.
   */
  private findDepartment(depid: string | number | undefined) {
    return this.userStore.basicDictModel.dep_list?.find(
      (department) => optionId(department) === String(depid),
    );
  }

  /** Users who change their own name see it at once. */
  @action private renameUser({ pk, name }: Partial<StaffRecord>): void {
    const { user } = this.userStore;
    // Puts a new user object in place of the old one. A save without a name, with the same name or
    // for another person leaves the session alone.
    if (name && sameId(pk, user?.id) && name !== user?.name) this.userStore.user = { ...user, name };
  }
}
