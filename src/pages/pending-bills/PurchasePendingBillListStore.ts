/*
 * Sets up the pending list for purchases, where the partner is a provider. That choice makes the
 * base class check the business parameters before it shows names and amounts or offers sharing.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { sharePurchaseBill } from '@/pages/bill-detail-view/share/sharePurchaseBill';
import { PendingBillListStore } from './PendingBillListStore';

const rights = permissionMap.purchase;

@injectable()
export class PurchasePendingBillListStore extends PendingBillListStore {
  constructor(api: PurchaseFlowApi, permissionSvc: PermissionSvc, bizParamsStore: BizParamsStore) {
    // The API functions are handed over detached and called later as members of `kind`, so they
    // must not rely on `api` being `this`. The print right is named `printer` in the map and is
    // renamed to fit the action key.
    super(
      {
        fetchList: api.fetchPendingList,
        disable: api.cancelPurchaseBill,
        rights: { ...rights, print: rights.printer },
        partner: 'provider',
        sumTitles: { num: 'takeNum', money: 'takeSum' },
      },
      permissionSvc,
      bizParamsStore,
    );
  }

  share(pk: string): Promise<void> {
    return sharePurchaseBill(pk, i18n.t('allShops'));
  }
}
