/*
 * Adapts logistics companies, whose name is stored as nameshort, to the shared dictionary pages,
 * which expect name. Records get a name on the way in, both from the list and from the detail
 * request, and saving maps it back. This list also has a sort bar, which can be hidden.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { LogisCompany } from '@client/contract/logisCompanies';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable } from 'mobx';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { DictionaryStore, type EntryFilter } from './DictionaryStore';
import { type EntryValues, isDisabled } from './EditableDictionary';
import { LogisCompanyApi } from './LogisCompanyApi';

const { t } = i18n;

export type LogisEntry = LogisCompany & { name: string };

/**
 * The original field is kept: { nameshort: 'Fast' } becomes { nameshort: 'Fast', name: 'Fast' }.
 */
const withName = (company: LogisCompany): LogisEntry => ({ ...company, name: company.nameshort });

@injectable()
export class logisListStore extends DictionaryStore<LogisEntry> {
  constructor(private readonly api: LogisCompanyApi) {
    super(t('logisticsProvider'), t('_dictionary.logisticsCompanies'));
    // The base constructor makes its own call, but this class adds an action with a decorator and
    // so needs one too.
    makeObservable(this);
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['nameshort', t('name')],
    ]);
  }

  @action hideSortBar(): void {
    this.sortItems = [];
  }

  protected async fetchEntries(filter: EntryFilter, sort: ListQuestion['sort']) {
    // The filter is spread last, so it would win over paging or sort fields with the same key.
    const { dataList, data } = await this.api.fetchLogisList({ ...this.paging, ...sort, ...filter });
    // Rows may arrive in dataList or in data.rows. If both are missing, dataList stays undefined.
    return { dataList: (dataList ?? data?.rows)?.map(withName) };
  }

  formItems() {
    return [
      { key: 'linkman', title: t('contactName') },
      { key: 'tel', title: t('_customer.phone'), keyboardType: 'phone-pad' as const },
      { key: 'rem', title: t('expressRemark') },
    ];
  }

  async loadEntry(pk: string) {
    return withName(await this.api.fetchLogisDetail({ pk }));
  }

  async saveEntry({ id, name, linkman, tel, rem }: EntryValues<LogisEntry>) {
    // The typed name goes back as nameshort, and the payload is limited to the four fields of the
    // form.
    await this.api.saveLogisDetail({ pk: id, jsonparam: { nameshort: name, linkman, tel, rem } });
  }

  async toggleEntry(company: LogisEntry) {
    await this.api.saveLogisDetail({
      pk: company.id,
      jsonparam: { delflag: isDisabled(company) ? '0' : '1' },
    });
  }
}
