/*
 * Describes a staff form that covers the various item kinds, and maps it to and from a staff
 * record. The base store holds the items; setup fills them in four groups from the loaded model,
 * and saving turns them back into record properties. Several items hold a display value and a
 * separate value to send, or pack two properties into one, so what setup unpacks fieldsToSend has
 * to pack again in the same format. A change to an item's key or format therefore needs both
 * places changed together.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { formatPhone } from '@client/base/util/appUtils';
import type { StaffRecord } from '@client/contract/staff';
import { makeObservable, override } from 'mobx';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import {
  ChooseItemType,
  DropDownType,
  type FormContact,
  type FormItem,
  FormItemType,
  type FormQRCode,
  sameValue,
} from '@/components/form-edit/formItem';
import { namedValue } from '@/components/form-edit/namedValue';
import { SellerApi } from '@/core/api/SellerApi';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';

const { t } = i18n;

/** Fields that only this form has. The local service stores whatever it is given. */
interface DemoStaff extends StaffRecord {
  discount: string;
  birthday: string;
  invalid: string;
  rem: string;
  addr: string;
  /**
   * Further address lines in one string, separated by ']]'.
   */
  addr2: string;
  fileids: string;
  /**
   * The two identity card pictures are separate properties here but share one form item, as
   * paramValue and paramValue1.
   */
  idCardFiled1: string;
  idCardFiled2: string;
  contacts: FormContact[];
  qrcodes: FormQRCode[];
}

/** A staff record with an item of every kind. */
@injectable()
export class StaffFormStore extends FormEditStore<DemoStaff> {
  constructor(
    private readonly api: SellerApi,
    private readonly userStore: UserStore,
    docSvc: DocSvc,
  ) {
    // The document service goes to the base class, and setup reads it back from there as
    // this.docSvc.
    super(docSvc);
    // MobX needs this call in the constructor of the class that carries the decorators; without it
    // the overrides below would not be registered.
    makeObservable(this);
  }

  /**
   * The cast converts nothing. Properties that only the demo has can be missing at run time, hence
   * the fallbacks in setup.
   */
  protected override fetchRecord() {
    return this.api.getSellerRecord(this.id) as Promise<DemoStaff>;
  }

  @override setup() {
    // The base setup runs first, before this class adds its items.
    super.setup();
    // Without a loaded model an empty record stands in, so each staff property below reads as
    // undefined and the form starts blank.
    const staff: Partial<DemoStaff> = this.model ?? {};
    // Adds a batch of items under one group name. The item is spread last, so a groupName of its
    // own would win over the group's.
    const group = (groupName: string, items: Partial<FormItem>[]) =>
      this.addItems(items.map((item) => ({ groupName, ...item })));
    const roles = this.userStore.basicDictModel.role_list ?? [];

    // Text items mostly use the same value for display and sending. The phone is the exception: it
    // shows the formatted number but keeps the raw mobile in paramValue, so the formatting never
    // reaches the record.
    group('1', [
      {
        key: 'name',
        title: t('name'),
        isRequired: true,
        placeholder: t('inputHintPrefix'),
        ...sameValue(staff.name),
      },
      {
        key: 'code',
        title: t('rowNo'),
        keyboardType: 'numeric',
        needCopy: true,
        subTitle: t('copy'),
        ...sameValue(staff.code),
      },
      {
        key: 'phone',
        title: t('_customer.phone'),
        keyboardType: 'phone-pad',
        subTitle: '+86',
        value: formatPhone(staff.mobile),
        paramValue: staff.mobile ?? '',
      },
      { key: 'discount', title: t('discount'), keyboardType: 'decimal-pad', ...sameValue(staff.discount) },
    ]);

    // Choices have a name to show and an id to send, which namedValue takes from the record by
    // key. The switch falls back to '0' only when invalid is null or undefined.
    group('2', [
      {
        key: 'depid',
        type: FormItemType.dropDown,
        dropDownType: DropDownType.inv,
        title: t('shop'),
        placeholder: t('selectedHintPrefix'),
        ...namedValue(staff, 'depid'),
      },
      {
        key: 'roleids',
        type: FormItemType.multiSelectDropDown,
        dropdownItems: roles,
        title: t('chooseJobRoles'),
        placeholder: t('selectedHintPrefix'),
        ...namedValue(staff, 'roleids'),
      },
      {
        key: 'account',
        type: FormItemType.choose,
        chooseType: ChooseItemType.account,
        title: t('_shop.bank'),
        placeholder: t('selectedHintPrefix'),
      },
      { key: 'birthday', type: FormItemType.date, title: t('date'), ...sameValue(staff.birthday) },
      {
        key: 'invalid',
        type: FormItemType.switch,
        title: t('disableStop'),
        ...sameValue(staff.invalid ?? '0'),
      },
      {
        key: 'rule',
        type: FormItemType.staffCommissionRule,
        title: t('staffCommission.ruleType'),
        placeholder: t('selectedHintPrefix'),
      },
    ]);

    // The address cell counts its main line plus the extra ones: an addr2 of 'x]]y' gives subArr
    // ['x', 'y'] and a cell count of 3. The emptiness check matters because splitting an empty
    // string yields one empty entry, which would show as an extra blank line.
    group('3', [
      {
        key: 'addr',
        type: FormItemType.multiRowInput,
        title: t('addr'),
        placeholder: t('inputHintPrefix'),
        mutiCellNum: 1 + (staff.addr2 ? staff.addr2.split(']]').length : 0),
        subArr: staff.addr2 ? staff.addr2.split(']]') : [],
        ...sameValue(staff.addr),
      },
      {
        key: 'contacts',
        type: FormItemType.contacts,
        extraItems: staff.contacts,
        dropdownItems: CONTACT_ROLES,
      },
      { key: 'rem', type: FormItemType.textarea, title: t('remark'), ...sameValue(staff.rem) },
    ]);

    // Pictures show thumbnail addresses but send the file ids. The sample code appears only when
    // the record has no qrcodes at all; an empty list stays empty.
    group('4', [
      {
        key: 'fileids',
        type: FormItemType.pictures,
        title: t('picture'),
        maxNumber: 6,
        value: this.docSvc?.docURLThumbsFromFileIDs(staff.fileids).join(',') ?? '',
        paramValue: staff.fileids ?? '',
      },
      {
        key: 'qrcode',
        type: FormItemType.qrcodes,
        title: t('qrCode'),
        qrcodes: staff.qrcodes ?? [SAMPLE_CODE],
      },
      {
        key: 'idCardFiled',
        type: FormItemType.idCard,
        title: t('idCardFront'),
        paramValue: staff.idCardFiled1 ?? '',
        paramValue1: staff.idCardFiled2 ?? '',
      },
    ]);
  }

  /**
   * Each function is keyed by an item's key and returns the record properties for that item, which
   * need not share its name: phone becomes mobile.
   */
  protected override fieldsToSend() {
    return this.recordToSend({
      phone: ({ paramValue }) => ({ mobile: paramValue }),
      // Reverses the split in setup: ['x', 'y'] becomes 'x]]y', and no extra lines become an empty
      // string.
      addr: ({ paramValue, subArr = [] }) => ({ addr: paramValue, addr2: subArr.join(']]') }),
      contacts: ({ extraItems }) => ({ contacts: extraItems }),
      qrcode: ({ qrcodes }) => ({ qrcodes }),
      idCardFiled: ({ paramValue, paramValue1 }) => ({ idCardFiled1: paramValue, idCardFiled2: paramValue1 }),
    });
  }

  @override async save() {
    // Awaited before the request, so if merging fails nothing is sent and the caller receives the
    // rejection.
    const jsonparam = await this.mergedFields();
    // Spreading a falsy id adds no property, so pk is sent only for an existing record.
    return this.api.editSellerMessage({ ...(this.id && { pk: this.id }), jsonparam });
  }
}

/**
 * Declared after the class, which works because setup reads it only when called, after the module
 * has loaded.
 */
const CONTACT_ROLES = [
  { title: 'Manager', roleType: '1' },
  { title: 'Buyer', roleType: '2' },
];

const SAMPLE_CODE: FormQRCode = { qrContent: 'https://example.com/pay/101', rem: 'pay' };
