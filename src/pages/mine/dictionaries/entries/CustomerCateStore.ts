/*
 * Backs both the list and the edit page of customer categories, with one endpoint for reading and
 * one for saving. The list asks for pages that match its filter, while the edit page gets an id
 * and loads its category through loadEntry. Names, the VIP flag and the disabled state all go
 * through the same save call, which differs only in the fields it carries.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { CustomerCategory } from '@client/contract/customers';
import { FormItemType, sameValue } from '@/components/form-edit/formItem';
import { CustomerApi } from '@/core/api/CustomerApi';
import { DictionaryStore, type EntryFilter } from './DictionaryStore';
import { type EntryValues, isDisabled } from './EditableDictionary';

@injectable()
export class CustomerCateStore extends DictionaryStore<CustomerCategory> {
  constructor(private readonly api: CustomerApi) {
    super(i18n.t('_customer.customerClass'), i18n.t('_dictionary.customerCategories'));
  }

  protected fetchEntries(filter: EntryFilter) {
    return this.api.fetchCustomerCate({ ...this.paging, ...filter });
  }

  protected tagsOf({ extra1 }: CustomerCategory) {
    // The tag is hidden unless extra1 is exactly the string '1', so a missing value counts as not
    // VIP.
    return [{ title: 'VIP', hide: extra1 !== '1', style: { color: this.theme.colors.navKeyInfoColor } }];
  }

  formItems() {
    return [{ key: 'extra1', title: 'VIP', type: FormItemType.switch, ...sameValue('0') }];
  }

  async loadEntry(id: string) {
    // The category is looked up in the list answer. No delflag is sent, so the request does not
    // ask for enabled categories only, and a missing dataList ends in the same error as an unknown
    // id.
    const { dataList = [] } = await this.api.fetchCustomerCate({ pagesize: 0 });
    const category = dataList.find((one) => sameId(one.id, id));
    if (!category) throw new Error(i18n.t('loadFailedRetry'));
    return category;
  }

  async saveEntry({ id, name, extra1 }: EntryValues<CustomerCategory>) {
    await this.api.saveCustomerCate({ pk: id, jsonparam: { name, extra1 } });
  }

  async toggleEntry(category: CustomerCategory) {
    // Sends delflag alone, without the name or the VIP flag.
    await this.api.saveCustomerCate({
      pk: category.id,
      jsonparam: { delflag: isDisabled(category) ? '0' : '1' },
    });
  }
}
