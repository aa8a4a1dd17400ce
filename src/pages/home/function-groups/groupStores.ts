/*
 * Gives each board an injectable store class by binding one table to the shared base class. The
 * container supplies `BizParamsStore`, and the constructors add the table, which is a plain
 * constant and no injectable class.
 */
import { injectable } from '@client/base/container/storeContainer';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { billTable, financeTable, inventoryTable, partnerTable, summaryTable } from './groupTables';
import { HomeFuncGroupPageBaseStore } from './HomeFuncGroupPageBaseStore';

@injectable()
export class HomeSumGroupStore extends HomeFuncGroupPageBaseStore {
  /**
   * Takes only what the container can resolve; a table among the parameters would have to be
   * registered there first.
   */
  constructor(params: BizParamsStore) {
    super(summaryTable, params);
  }
}

@injectable()
export class HomeInvGroupStore extends HomeFuncGroupPageBaseStore {
  constructor(params: BizParamsStore) {
    super(inventoryTable, params);
  }
}

@injectable()
export class HomeBillGroupStore extends HomeFuncGroupPageBaseStore {
  constructor(params: BizParamsStore) {
    super(billTable, params);
  }
}

@injectable()
export class FinanceGroupStore extends HomeFuncGroupPageBaseStore {
  constructor(params: BizParamsStore) {
    super(financeTable, params);
  }
}

@injectable()
export class BusinessDistrictMenuStore extends HomeFuncGroupPageBaseStore {
  constructor(params: BizParamsStore) {
    super(partnerTable, params);
  }
}
