/*
 * Decides which tabs a provider's detail page offers and carries the stores behind them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { TabsViewPageStore } from '@/components/tabs-view-page/TabsViewPageStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ProviderEditStore } from '../provider-edit/ProviderEditStore';
import { StatementsStoreClassic } from '../statements/StatementsStoreClassic';

@injectable()
export class ProviderDetailStore extends TabsViewPageStore {
  constructor(
    readonly editStore: ProviderEditStore,
    readonly statementsStore: StatementsStoreClassic,
    readonly permissionSvc: PermissionSvc,
  ) {
    super();
    const { detail, statement } = permissionMap.basicMessage.provider;
    // Each pair is a title and whether the user may see that tab. The rights are read once, at
    // construction, so a later change of rights does not alter these tabs.
    this.setTabs(
      [i18n.t('detail'), permissionSvc.hasPermission(detail.id)],
      [i18n.t('_table.accountChecking'), permissionSvc.hasPermission(statement.id)],
    );
  }
}
