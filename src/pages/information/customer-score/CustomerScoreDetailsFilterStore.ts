/*
 * Offers a single filter for the score history: a date range under the key `prodate`, with both
 * ends empty at first. The title is translated when the rows are set up, not when the module
 * loads.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { SearchType } from '@/components/list-filter/filterRow';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';

@injectable()
export class CustomerScoreDetailsFilterStore extends SlideFilterStore {
  constructor(bizParamsStore: BizParamsStore, userStore: UserStore) {
    super(bizParamsStore, userStore, undefined);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([
      { key: 'prodate', type: SearchType.SearchTypeDate, title: i18n.t('date'), start: '', end: '' },
    ]);
  }
}
