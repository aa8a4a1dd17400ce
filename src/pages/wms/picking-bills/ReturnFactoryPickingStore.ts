/*
 * Enters goods to pick that go back to a provider, from a shop that the user can change. The
 * provider item is built for everyone but filtered on reading, so the form adapts once the user's
 * rights arrive. A save sends the body of the base class, with no additions but extra.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { PickingBillType } from '@client/contract/warehouse';
import type { LoadedBill } from '@/billing/billRecord';
import { BillFormSectionType } from '@/billing/items/billFormItem';
import { choiceItem, providerItem } from '@/billing/items/itemMakers';
import { pickShop } from '@/billing/items/itemPickers';
import { returnFactoryPickingKind } from '@/billing/kinds/returnFactoryPicking';
import { providerPicker } from '@/billing/purchase/providerPicker';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { ManualPickingApi } from './ManualPickingApi';
import { ManualPickingStore, type SavedPicking } from './ManualPickingStore';

/** Goods to pick that go back to a provider. Users who may not see providers name none. */
@injectable()
export class ReturnFactoryPickingStore extends ManualPickingStore {
  readonly pickers = { receiverId: providerPicker(this), shopId: pickShop };

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    // The partner key names the item that holds the provider, the same key as in pickers,
    // buildItems and the filter of basicItems.
    this.configureAs(returnFactoryPickingKind, 'receiverId');
  }

  /** Right after the start of the app, the form opens before the right to see providers is known. */
  get basicItems() {
    // Filters on each read instead of in buildItems, which would fix the answer at the time the
    // form opens. The item itself is kept, so it appears as soon as the right is known.
    const items = super.basicItems;
    return this.bizParamStore.isSensitiveProvide() ? items : items.filter(({ key }) => key !== 'receiverId');
  }

  protected buildItems(bill?: LoadedBill) {
    const { t } = i18n;
    const { bindInvId: id, bindInvName: name } = this.usertStore;
    const shop = {
      key: 'shopId',
      title: t('supplierReturnShop'),
      placeholder: t('selectShopReturningGoods'),
    };
    // The provider is required, yet users from whom basicItems hides it can still save, and their
    // body has no receiverId.
    return [
      providerItem(bill, { key: 'receiverId', isRequired: true }),
      choiceItem(bill, { ...shop, groupName: BillFormSectionType.basic }, { id, name }),
      this.ownRemarkItem(bill),
    ];
  }

  protected async sendBill(extra: SaveExtra): Promise<SavedPicking> {
    // An empty required item or an empty list of lines throws here, before the request.
    const body = this.pickingBody(PickingBillType.ReturnFactory, { requiredText: 'stockFieldEmptySuffix' });
    const { data } = await ManualPickingApi.createManualBuiltPickingBill({
      jsonParam: { ...body, ...extra },
    });
    return data ?? {};
  }
}
