/*
 * Sets up the tabs of the customer detail page according to the user's permissions, and carries
 * the edit and statement stores that the page works with.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { TabsViewPageStore } from '@/components/tabs-view-page/TabsViewPageStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { CustomerEditStore } from '../customer-edit/CustomerEditStore';
import { StatementsStoreClassic } from '../statements/StatementsStoreClassic';

@injectable()
export class CustomerDetailStore extends TabsViewPageStore {
  constructor(
    readonly customerEditStore: CustomerEditStore,
    readonly statementsStore: StatementsStoreClassic,
    readonly permissionSvc: PermissionSvc,
  ) {
    super();
    const { detail, sum } = permissionMap.basicMessage.customer;
    // Each pair is a title and whether the user has the right to that tab. The titles are
    // translated once, when the store is created.
    this.setTabs(
      [i18n.t('detail'), permissionSvc.hasPermission(detail.id)],
      [i18n.t('more'), permissionSvc.hasPermission(sum.id)],
    );
  }
}
