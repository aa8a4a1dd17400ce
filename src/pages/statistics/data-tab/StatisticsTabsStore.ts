/*
 * Holds the sections with their order and the index of the open one, which the screen reads and
 * changes through setActiveIndex. It also carries the store of the ranking of sellers.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable } from 'mobx';
import { SellerListSumStore } from './SellerListSumStore';

export interface SectionItem {
  key: 'customers' | 'goods' | 'business' | 'sellers' | 'purchases';
  title: string;
}

const { t } = i18n;

/** The sections of the statistics tab. */
@injectable()
export class StatisticsTabsStore {
  /**
   * The position in this list is the value of activeIndex, so the first entry is the section shown
   * at the start. The titles are looked up once per store.
   */
  readonly sectionItems: readonly SectionItem[] = [
    { key: 'business', title: t('_statistics.business') },
    { key: 'goods', title: t('goods') },
    { key: 'customers', title: t('customerListTitle') },
    { key: 'sellers', title: t('staff') },
    { key: 'purchases', title: t('_table.purchase') },
  ];
  @observable activeIndex = 0;

  constructor(readonly sellerStore: SellerListSumStore) {
    makeObservable(this);
  }

  @action setActiveIndex(index: number): void {
    this.activeIndex = index;
  }
}
