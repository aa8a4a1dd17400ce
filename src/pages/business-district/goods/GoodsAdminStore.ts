/*
 * Adds a visible filter to the partner goods list, offering all goods or just those not linked.
 * Its key, onlyNoBind, is one that the parent's query presets to 0.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { choiceRow, option } from '@/components/list-filter/rowMakers';
import { PartnerGoodsStore } from './PartnerGoodsStore';

@injectable()
export class GoodsAdminStore extends PartnerGoodsStore {
  constructor() {
    super();
    this.updateSearchConfig({ filterHidden: false });
  }

  setUpFilterSearchData() {
    const { t } = i18n;
    this.setFilterRows([
      choiceRow('onlyNoBind', t('link'), option(t('all'), '0', true), option(t('notLinked'), '1')),
    ]);
  }
}
