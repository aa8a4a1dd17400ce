import { injectable } from '@client/base/container/storeContainer';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { billTable, financeTable, inventoryTable, summaryTable } from './groupTables';
import { HomeFuncGroupPageBaseStore } from './HomeFuncGroupPageBaseStore';

@injectable()
export class HomeSumGroupStore extends HomeFuncGroupPageBaseStore {
  constructor(permissionSvc: PermissionSvc) {
    super(summaryTable, permissionSvc);
  }
}

@injectable()
export class HomeInvGroupStore extends HomeFuncGroupPageBaseStore {
  constructor(permissionSvc: PermissionSvc) {
    super(inventoryTable, permissionSvc);
  }
}

@injectable()
export class HomeBillGroupStore extends HomeFuncGroupPageBaseStore {
  constructor(permissionSvc: PermissionSvc) {
    super(billTable, permissionSvc);
  }
}

@injectable()
export class FinanceGroupStore extends HomeFuncGroupPageBaseStore {
  constructor(permissionSvc: PermissionSvc) {
    super(financeTable, permissionSvc);
  }
}
