import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { SearchType } from '@/components/list-filter/filterRow';
import { choiceRow, dateRow, option } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';

@injectable()
export class BillVertifyListFilterStore extends SlideFilterStore<undefined> {
  /** A provider has no child units to filter by. Set it before the rows are read. */
  isOfProvider = false;

  constructor(bizParamsStore: BizParamsStore, userStore: UserStore) {
    super(bizParamsStore, userStore, undefined);
  }

  setUpFilterSearchData() {
    this.setFilterRows([
      dateRow(),
      choiceRow(
        'balancetype',
        i18n.t('balanceType'),
        option(i18n.t('debt'), '0'),
        option(i18n.t('balance'), '1'),
      ),
      // The screen opens this row's picker, since it offers only the customer's own sub-customers.
      ...(this.isOfProvider
        ? []
        : [
            {
              key: 'dwid',
              type: SearchType.SearchTypeSearch,
              title: i18n.t('subCustomers'),
              value: '',
              paramValue: '',
              placeholder: i18n.t('selectOne', { name: i18n.t('customer') }),
            },
          ]),
    ]);
  }
}
