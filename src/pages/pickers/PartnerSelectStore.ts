import { i18n } from '@client/base/i18n/i18n';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import type { PickerParams } from '@/components/entity-picker/PickerParams';
import { NONE_ROW } from '@/components/entity-picker/pickerRow';
import type { DBSyncSvc } from '@/core/database/DBSyncSvc';
import type { CustomerDao, CustomerFilter } from '@/core/database/dao/CustomerDao';
import type { Customer } from '@/core/database/entities/Customer';
import { EmptySearch } from '@/core/database/newRecords';

/** What the customer and provider pickers share: both page through the local partner table. */
export abstract class PartnerSelectStore<
  Params extends PickerParams<Customer> = PickerParams<Customer>,
> extends EntitysSelectBaseStore<Customer, Params> {
  protected readonly emptySearch = new EmptySearch('partners');

  constructor(
    protected readonly customerDao: CustomerDao,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {
    super();
  }

  protected abstract findPartners(filter: CustomerFilter, limit: number, offset: number): Promise<Customer[]>;

  reset(): void {
    this.configure({
      noneRow: NONE_ROW,
      hasFastAdd: true,
      defaultSortItems: sortItemsOf([
        [DEFAULT_SORT, i18n.t('default')],
        ['namepy', i18n.t('name')],
      ]),
    });
  }

  protected async fetchPage(query: PickerQuery) {
    const partners = await this.readPage(query);
    const isEmptyTable = !partners.length && query.pageNo === 1 && !query.searchText;
    // Right after the first login the table is still being loaded.
    if (!isEmptyTable || !(await this.dbSyncSvc.hasUnsyncedTables())) return partners;
    await this.refreshSource();
    return this.readPage(query);
  }

  private readPage({ pageNo, pageSize, searchText, sortItem }: PickerQuery) {
    const sort = sortItem &&
      sortItem.key !== DEFAULT_SORT && { sortBy: sortItem.key, sortMode: sortItem.sortMode };
    return this.findPartners({ filterStr: searchText, ...sort }, pageSize, (pageNo - 1) * pageSize);
  }

  protected findPreselected(ids: string[]) {
    return Promise.all(ids.map((id) => this.customerDao.getCustomerWithID(id)));
  }

  protected refreshSource() {
    return this.dbSyncSvc.syncDataWithTypes(['sc_dwxx']);
  }
}
