/*
 * Supplies the fields of the staff form and saves them, either as a change to an existing record
 * or as a new staff member of an account set. The base class handles the form; this class tells it
 * which record to fetch, which fields to show and how to send them. The page must set routeParams
 * before saving, and reads jsonparam afterwards to learn what was stored.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { StaffRecord } from '@client/contract/staff';
import { makeObservable, override } from 'mobx';
import { DropDownType, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { namedValue } from '@/components/form-edit/namedValue';
import { RecordFormStore } from '@/components/form-edit/RecordFormStore';
import { SellerApi } from '@/core/api/SellerApi';
import { DBSvc } from '@/core/database/DBSvc';
import { DocSvc } from '@/core/documents/DocSvc';
import { announceStaffChange } from '@/pages/mine/seller/staffChanges';
import { mobileToSave } from '@/pages/mine/seller/staffRecord';

export interface SellerAuthParams {
  /** The staff member to change; absent for a new one. */
  id?: string;
  /** The staff member's account set. */
  epid: string;
  /**
   * Called by the page after a successful save, before it goes back.
   */
  completeHandler?(staff: { id: string; name: string; mobile: string }): void;
}

const { t } = i18n;

/** A staff member for whom a mobile number is to be authorised. */
@injectable()
export class SellerAuthEditStore extends RecordFormStore<StaffRecord> {
  routeParams?: SellerAuthParams;
  /** The record as it was last saved. */
  jsonparam: Partial<StaffRecord> = {};

  constructor(
    private readonly sellerApi: SellerApi,
    docSvc: DocSvc,
    private readonly dbSvc: DBSvc,
  ) {
    // The base class receives docSvc, which is why it is not kept as a property here, unlike the
    // other two services.
    super(docSvc);
    makeObservable(this);
  }

  protected override fetchRecord() {
    return this.sellerApi.getSellerRecord(this.id);
  }

  @override override setup() {
    super.setup();
    // Without a loaded record, as for a new staff member, the fields are built from an empty
    // object and have no initial values.
    const staff: Partial<StaffRecord> = this.model ?? {};
    // The base setup has to run before the items are added. The two drop-downs use the _Auth
    // types, whose choices belong to the account set being edited and are loaded by the page.
    this.addItems([
      {
        key: 'name',
        title: t('_login.personName'),
        isRequired: true,
        placeholder: t('inputHintPrefix'),
        ...sameValue(staff.name),
      },
      {
        key: 'mobile',
        title: t('_login.mobile'),
        keyboardType: 'phone-pad',
        placeholder: t('inputHintPrefix'),
        ...sameValue(staff.mobile),
      },
      {
        key: 'depid',
        type: FormItemType.dropDown,
        dropDownType: DropDownType.dep_Auth,
        title: t('shop'),
        placeholder: t('selectedHintPrefix'),
        ...namedValue(staff, 'depid'),
      },
      {
        key: 'roleids',
        type: FormItemType.dropDown,
        dropDownType: DropDownType.role_list_Auth,
        title: t('jobRole'),
        placeholder: t('selectedHintPrefix'),
        ...namedValue(staff, 'roleids'),
      },
    ]);
  }

  protected override fieldsToSend() {
    return this.recordToSend({
      // The mobile number gets its own conversion, which is given both the form's value and the
      // number in the loaded record.
      mobile: ({ paramValue }) => ({ mobile: mobileToSave(paramValue, this.model?.mobile) }),
    });
  }

  @override override async save() {
    const jsonparam = await this.mergedFields();
    const { epid = '' } = this.routeParams ?? {};
    // An id means the record exists and is edited. Otherwise a new one is added, and just this
    // request carries the epid.
    const result = await (this.id
      ? this.sellerApi.editSellerMessage(this.requestFor(jsonparam))
      : this.sellerApi.addAuthSeller({ jsonParam: { ...jsonparam, epid } }));
    // Assigned after the request, so a failed save leaves the previous values in place.
    this.jsonparam = jsonparam;
    // Announced with the id of the changed staff member, or null for a new one. The page's handler
    // runs after this has finished.
    await announceStaffChange(this.dbSvc, this.id || null);
    return result;
  }
}
