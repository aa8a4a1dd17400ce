import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { CustomerDao, type CustomerFilter } from '@/core/database/dao/CustomerDao';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { addButton } from './addButton';
import { PartnerSelectStore } from './PartnerSelectStore';

@injectable()
export class ProviderSelectStore extends PartnerSelectStore {
  constructor(
    customerDao: CustomerDao,
    dbSyncSvc: DBSyncSvc,
    private readonly permissionSvc: PermissionSvc,
  ) {
    super(customerDao, dbSyncSvc);
    this.reset();
  }

  reset(): void {
    super.reset();
    const mayAdd = this.permissionSvc.hasPermission(permissionMap.basicMessage.provider.add.id);
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t('provider') }),
      searchConfig: { placeholder: i18n.t('picker.searchPartner') },
      navRightItems: [addButton('ProviderAdd', mayAdd)],
    });
  }

  protected findPartners(filter: CustomerFilter, limit: number, offset: number) {
    return this.customerDao.getProviderItems(filter, limit, offset);
  }
}
