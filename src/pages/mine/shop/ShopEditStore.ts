/*
 * Describes the form of a shop and turns it back into the fields of the request. The base class
 * loads the record through `fetchRecord` and keeps it as `model`; `setup` builds the form items
 * from it, and `save` merges the edited items through `fieldsToSend`. After a successful save
 * other pages hear of it through the event bus.
 */
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { QR_SLOTS, type Shop } from '@client/contract/shops';
import { makeObservable, override } from 'mobx';
import { DropDownType, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { RecordFormStore, typed } from '@/components/form-edit/RecordFormStore';
import { ShopApi } from '@/core/api/ShopApi';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';
import { addressFields, codesOfSlots, furtherAddressLines, shopTypeName, slotsOfCodes } from './shopRecord';

const { t } = i18n;

@injectable()
export class ShopEditStore extends RecordFormStore<Shop> {
  constructor(
    readonly api: ShopApi,
    readonly userStore: UserStore,
    docSvc: DocSvc,
  ) {
    super(docSvc);
    makeObservable(this);
  }

  /** Without the separate stores, which are saved on their own page, and without the display address of the logo. */
  protected override async fetchRecord(): Promise<Shop> {
    // The two fields are named only to leave them out of the rest. What stays in `shop` is the
    // record the form works on.
    const {
      subInvList: _,
      logoUrl: __,
      ...shop
    } = await this.api.getShopMessage({ pk: this.id, action: 'edit' });
    return shop;
  }

  /**
   * Also runs without a model, in which case the fields start empty and the type falls back to 0.
   * The drop-down holds the shown name in `value` and the code as a string in `paramValue`. The
   * address takes one row plus one for each further line, so two further lines give three rows.
   */
  @override override setup() {
    super.setup();
    const shop: Partial<Shop> = this.model ?? {};
    const subArr = furtherAddressLines(shop);
    this.addItems([
      { ...typed(t('name')), key: 'name', isRequired: true, ...sameValue(shop.name) },
      { ...typed(t('code')), key: 'code', placeholder: t('_org.autoCode'), ...sameValue(shop.code) },
      {
        groupName: 1,
        key: 'isWarehouse',
        type: FormItemType.dropDown,
        title: t('type'),
        dropDownType: DropDownType.custom,
        dropdownItems: ['0', '1'].map((id) => ({ id, name: shopTypeName({ isWarehouse: id }) })),
        noDel: true,
        value: shopTypeName(shop),
        paramValue: String(shop.isWarehouse ?? 0),
      },
      {
        ...typed(t('_customer.phone')),
        key: 'phone',
        keyboardType: 'phone-pad',
        ...sameValue(shop.phone),
      },
      {
        ...typed(t('addr')),
        key: 'addr',
        type: FormItemType.multiRowInput,
        mutiCellNum: 1 + subArr.length,
        subArr,
        ...sameValue(shop.addr),
      },
      {
        groupName: 2,
        key: 'logofileid',
        type: FormItemType.pictures,
        title: t('_org.logo'),
        maxNumber: 1,
        value: this.docSvc?.docURLThumbsFromFileIDs(shop.logofileid).join(','),
        paramValue: shop.logofileid ?? '',
      },
      {
        groupName: 2,
        key: 'qrcode',
        type: FormItemType.qrcodes,
        title: t('paymentCode'),
        maxNumber: QR_SLOTS.length,
        qrcodes: codesOfSlots(shop),
      },
    ]);
  }

  /**
   * These two items stand for several fields of the record: the address is split over its lines
   * and the payment codes over their slots. The helpers undo what `furtherAddressLines` and
   * `codesOfSlots` did in `setup`.
   */
  protected override fieldsToSend() {
    return this.recordToSend({
      addr: ({ paramValue, subArr }) => addressFields(String(paramValue), subArr),
      qrcode: ({ qrcodes }) => slotsOfCodes(qrcodes),
    });
  }

  @override override async save() {
    // The id is read before anything is sent, so the steps below still know whether this was a new
    // shop.
    const { id, userStore } = this;
    const jsonparam = await this.mergedFields();
    const response = await this.api.editShopMessage(this.requestFor(jsonparam));
    if (!id) this.setModel(null);
    // Reached only if the request succeeded. A new shop is announced with null, because listeners
    // have no id to compare it with.
    EventBus.emit(EventTypes.ShopDidChangedEvent, { pk: id || null });
    // Editing the shop the user works in makes the session's copy outdated. It is loaded again
    // without waiting, and a failure is only logged, since the shop itself is already saved.
    if (id === String(userStore.user?.invid)) {
      userStore.loadUserShopMessage().catch((error) => kwlog(`loadUserShopMessage: ${error.message}`));
    }
    return response;
  }
}
