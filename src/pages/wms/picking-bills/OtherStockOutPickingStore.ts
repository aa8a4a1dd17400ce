/*
 * Enters a new bill of goods that leave the warehouse with no receiver to name, so its form has
 * only a remark and the pay ways. The kind set in the constructor configures the inherited form,
 * and a save runs through pickingBody, which throws if there are no lines, before anything is
 * sent.
 */
import { injectable } from '@client/base/container/storeContainer';
import { PickingBillType } from '@client/contract/warehouse';
import type { LoadedBill } from '@/billing/billRecord';
import { payWayItems } from '@/billing/items/itemMakers';
import { otherStockOutPickingKind } from '@/billing/kinds/otherStockOutPicking';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { AppStore } from '@/core/app/AppStore';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { ManualPickingApi } from './ManualPickingApi';
import { ManualPickingStore, type SavedPicking } from './ManualPickingStore';

/** Goods to pick that leave the warehouse for any other reason. */
@injectable()
export class OtherStockOutPickingStore extends ManualPickingStore {
  readonly pickers = {};

  constructor(dao: ColorSizeDao, params: BizParamsStore, app: AppStore, scan: ScanDataSvc) {
    super(dao, params, app, scan);
    this.configureAs(otherStockOutPickingKind);
  }

  get confirmTitle(): string {
    return this.settlementTitle;
  }

  protected buildItems(bill?: LoadedBill) {
    return [this.ownRemarkItem(bill), ...payWayItems(bill, this.accountBanksSvc)];
  }

  protected async sendBill(extra: SaveExtra): Promise<SavedPicking> {
    // No item of this form names a shop, so the user's own one is sent. Without a user it is
    // undefined.
    const { invid: shopid } = this.usertStore.user ?? {};
    const body = this.pickingBody(PickingBillType.Other);
    // The order of the spreads matters: action and pk from the body of a saved bill replace 'add',
    // and extra wins over both.
    const { data } = await ManualPickingApi.createManualBuiltPickingBill({
      jsonParam: { shopid, action: 'add', ...body, ...extra },
    });
    return data ?? {};
  }
}
