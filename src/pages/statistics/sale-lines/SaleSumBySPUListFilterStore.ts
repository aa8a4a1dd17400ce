/*
 * Sets up three filter rows, for the launch date, shops and style, that SaleSumByStyleCodeStore
 * uses as its own filter.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { marketDateRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';

const { t } = i18n;

/** The filter of the sales by style code. */
@injectable()
export class SaleSumBySPUListFilterStore extends SlideFilterStore {
  /**
   * Each row maker is spread first, so that the texts after it win.
   */
  setUpFilterSearchData(): void {
    this.setFilterRows([
      { ...marketDateRow(), title: t('launchDateInSales') },
      { ...shopRow('shopids'), placeholder: t('selectShop') },
      { ...styleRow('styleid'), title: t('styleName'), placeholder: t('selectStyle') },
    ]);
  }
}
