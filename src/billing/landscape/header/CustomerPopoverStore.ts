/*
 * Finds at most 50 customers for a search text in the local database, and repeats the query when
 * newly fetched records may add to the answer. Each `search` registers with `LatestRequest` first,
 * and writes its text and rows only while no later search has started. `mayFindMore` decides on
 * the second query, after the first rows are already shown.
 */
import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { searchTermOf } from '@client/base/util/appUtils';
import { permissionMap } from '@client/contract/permissions';
import { makeObservable, observable, runInAction } from 'mobx';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import type { Customer } from '@/core/database/entities/Customer';
import { EmptySearch, fetchNewRecords } from '@/core/database/newRecords';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { customerScope } from '@/core/params/userScopes';
import { UserStore } from '@/core/session/UserStore';

/** Further customers are found by searching. */
const MOST_ROWS = 50;

/** The customers that the header's popover offers, from the local database. */
@injectable()
export class CustomerPopoverStore {
  /** The text that `customers` were found for. */
  @observable searchText = '';
  /**
   * By reference, so observers react only to a new array. Changing the array in place would not
   * redraw the rows.
   */
  @observable.ref customers: Customer[] = [];
  private readonly requests = new LatestRequest();
  private readonly emptySearch = new EmptySearch('partners');

  constructor(
    private readonly customerDao: CustomerDao,
    private readonly userStore: UserStore,
    private readonly bizParams: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {
    makeObservable(this);
  }

  get mayAdd(): boolean {
    return this.permissionSvc.hasPermission(permissionMap.basicMessage.customer.add.id);
  }

  get opensKeyboard(): boolean {
    return this.userStore.isAutoShowKbdOnBilling;
  }

  find(id: string): Promise<Customer | undefined> {
    return this.customerDao.getCustomerWithID(id);
  }

  /** Shows what the device has at once. A customer whom another device has just added follows. */
  async search(text: string): Promise<void> {
    // Taken before the first await, so that the order of the calls counts and not the order in
    // which the database answers.
    const isNewest = this.requests.start();
    const filter = { filterStr: searchTermOf(text), ...customerScope(this.userStore, this.bizParams) };
    const show = async () => {
      const customers = await this.customerDao.getCustomerItems(filter, MOST_ROWS, 0);
      // An overtaken search leaves both fields alone. Its empty result does not pass for "nothing
      // found", because the caller asks `isNewest` again before using it.
      if (!isNewest()) return [];
      // Both fields change in one action, so no observer sees the new text with the old rows.
      runInAction(() => {
        this.searchText = filter.filterStr;
        this.customers = customers;
      });
      return customers;
    };
    const customers = await show();
    if (isNewest() && (await this.mayFindMore(filter.filterStr, customers))) await show();
  }

  private async mayFindMore(text: string, found: readonly Customer[]): Promise<boolean> {
    // Only an empty text without a single row goes on to the sync check below, since an unfiltered
    // list is normally not empty.
    if (text || found.length) return this.emptySearch.mayFindMore(text, found);
    // Right after the first login the table is still being loaded.
    return (await this.dbSyncSvc.hasUnsyncedTables()) && fetchNewRecords('partners');
  }
}
