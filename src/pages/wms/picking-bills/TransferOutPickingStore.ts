/*
 * Enters goods to pick that move to another shop. The receiving shop is a plain required item and
 * not the partner of the bill, so the constructor passes no partner key. Before a save,
 * confirmSave asks the user if the goods would stay where they are; only then does sendBill build
 * the body and send it.
 */
import { injectable } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import { PickingBillType } from '@client/contract/warehouse';
import type { LoadedBill } from '@/billing/billRecord';
import { choiceItem, payWayItems } from '@/billing/items/itemMakers';
import { type ItemPicker, intoItem } from '@/billing/items/itemPickers';
import { transferOutPickingKind } from '@/billing/kinds/transferOutPicking';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { ManualPickingApi } from './ManualPickingApi';
import { ManualPickingStore, type SavedPicking } from './ManualPickingStore';

/**
 * Offers all shops, since the receiver need not be one of the user's own. The chosen shop is
 * written into the pressed item of the form.
 */
const pickAnyShop: ItemPicker = (item, form) =>
  openEntityPicker(master_navigate, 'ShopSelect', {
    isShowAllInv: true,
    completeHanlder: intoItem(item, form),
  });

/** Goods to pick that go to another shop. */
@injectable()
export class TransferOutPickingStore extends ManualPickingStore {
  readonly pickers = { receiverId: pickAnyShop };

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configureAs(transferOutPickingKind);
  }

  protected buildItems(bill?: LoadedBill) {
    const { t } = i18n;
    return [
      choiceItem(bill, {
        key: 'receiverId',
        title: t('transferReceivingShop'),
        placeholder: t('selectShopReceivingGoods'),
        isRequired: true,
      }),
      this.ownRemarkItem(bill),
      ...payWayItems(bill, this.accountBanksSvc),
    ];
  }

  /**
   * Returns true at once for a different shop, and otherwise a promise of the user's answer, so
   * callers must await it. Either of the user's two shop ids counts as staying: with both at 1,
   * receiver 2 is saved without a question, while receiver 1 opens the dialog.
   */
  override confirmSave() {
    const { user, bindInvId } = this.usertStore;
    const receiverId = this.items.get('receiverId')?.paramValue;
    const staysHere = [user?.invid, bindInvId].some((id) => sameId(id, receiverId));
    return !staysHere || askToConfirm(i18n.t('saveTransferWithinShop'));
  }

  protected async sendBill(extra: SaveExtra): Promise<SavedPicking> {
    // The required receiver is checked here, thus after the question of confirmSave.
    const body = this.pickingBody(PickingBillType.Transfer, { requiredText: 'stockFieldEmptySuffix' });
    const { data } = await ManualPickingApi.createManualBuiltPickingBill({
      jsonParam: { ...body, ...extra },
    });
    return data ?? {};
  }
}
