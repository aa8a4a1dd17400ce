/*
 * Sets up the filter rows for brand, customer, class and season, where a placeholder written after
 * a spread row replaces the row's own.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { brandRow, classRow, customerRow, seasonRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';

@injectable()
export class DataStatisticsFilterStore extends SlideFilterStore {
  /**
   * Customer is the one row that keeps the placeholder of its maker.
   */
  setUpFilterSearchData(): void {
    const { t } = i18n;
    this.setFilterRows([
      { ...brandRow('brandid'), placeholder: t('selectBrand') },
      customerRow('dwid'),
      { ...classRow('classid'), placeholder: t('pleaseSelectClass') },
      { ...seasonRow('season'), placeholder: t('selectSeason') },
    ]);
  }
}
