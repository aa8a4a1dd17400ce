import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { CustomerCategory } from '@client/contract/customers';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import { namedRow } from '@/components/entity-picker/pickerRow';
import { CustomerApi } from '@/core/api/CustomerApi';
import { dictionaryParams } from './dictionaryParams';

@injectable()
export class CustomerCateSelectStore extends EntitysSelectBaseStore<CustomerCategory> {
  constructor(private readonly api: CustomerApi) {
    super();
    this.reset();
  }

  reset(): void {
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t('_customer.customerClass') }),
      searchConfig: { placeholder: i18n.t('inputClassOrNameSearch') },
    });
  }

  protected async fetchPage(query: PickerQuery) {
    return (await this.api.fetchCustomerCate(dictionaryParams(query))).dataList ?? [];
  }

  protected toRow(category: CustomerCategory) {
    return { ...namedRow(category), subTitle: category.extra1 === '1' ? 'VIP' : '' };
  }
}
