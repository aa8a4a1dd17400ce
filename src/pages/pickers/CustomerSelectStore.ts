import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import type { CustomerSelectParams } from '@/components/entity-picker/PickerParams';
import { namedRow, splitIds } from '@/components/entity-picker/pickerRow';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { CustomerDao, type CustomerFilter } from '@/core/database/dao/CustomerDao';
import type { Customer } from '@/core/database/entities/Customer';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { customerScope } from '@/core/params/userScopes';
import { UserStore } from '@/core/session/UserStore';
import { addButton } from './addButton';
import { PartnerSelectStore } from './PartnerSelectStore';

@injectable()
export class CustomerSelectStore extends PartnerSelectStore<CustomerSelectParams> {
  constructor(
    customerDao: CustomerDao,
    dbSyncSvc: DBSyncSvc,
    private readonly permissionSvc: PermissionSvc,
    private readonly bizParams: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super(customerDao, dbSyncSvc);
    this.reset();
  }

  reset(): void {
    super.reset();
    const { hiddenAdd, isFromBill } = this.routeParam;
    const mayAdd = this.permissionSvc.hasPermission(permissionMap.basicMessage.customer.add.id);
    this.configure({
      type: 'customer',
      title: i18n.t('selectTitle', { name: i18n.t('customer') }),
      searchConfig: {
        placeholder: i18n.t('picker.searchPartner'),
        autoFocus: isFromBill && this.userStore.isAutoShowKbdOnBilling,
      },
      navRightItems: [addButton('CustomerAdd', mayAdd && !hiddenAdd)],
    });
  }

  protected findPartners(filter: CustomerFilter, limit: number, offset: number) {
    const { superId, excludeIds } = this.routeParam;
    const scope = customerScope(this.userStore, this.bizParams);
    return this.customerDao.getCustomerItems(
      { ...filter, ...scope, superId, excludeIds: splitIds(excludeIds) },
      limit,
      offset,
    );
  }

  protected toRow(customer: Customer) {
    const phone = this.bizParams.seesCustomerPhones() && customer.phone;
    return { ...namedRow(customer), title: [customer.name, phone].filter(Boolean).join(',') };
  }
}
