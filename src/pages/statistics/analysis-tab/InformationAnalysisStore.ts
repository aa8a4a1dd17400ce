/*
 * Holds the two tabs and the index of the chosen one as observable state.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable } from 'mobx';

const { t } = i18n;

/** The tabs of the analysis page. */
@injectable()
export class InformationAnalysisStore {
  /**
   * The titles are translated once, when the store is created.
   */
  readonly tabItems = [
    { key: 'statement', item: { title: t('reports') } },
    { key: 'credit', item: { title: t('_statistics.accounts') } },
  ];
  @observable activeIndex = 0;

  /**
   * MobX needs this call to put the decorators below into effect.
   */
  constructor() {
    makeObservable(this);
  }

  @action setActiveIndex(index: number): void {
    this.activeIndex = index;
  }
}
