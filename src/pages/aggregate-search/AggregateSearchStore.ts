import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable } from 'mobx';
import { UserEventStatisticsSvc, UserEventType } from '@/core/usage/UserEventStatisticsSvc';
import { AggrregateType, type Hit, type HitKind, LocalSearch } from './LocalSearch';
import { PRICE_SEARCH, SearchStore } from './SearchStore';

const { t } = i18n;
const { All, Goods, Dwxx, Provider, Params } = AggrregateType;
const KINDS: HitKind[] = [Goods, Dwxx, Provider, AggrregateType.Function, Params];
const MOST_SUGGESTIONS = 5;

@injectable()
export class AggregateSearchStore extends SearchStore {
  constructor(
    engine: LocalSearch,
    private readonly events: UserEventStatisticsSvc,
  ) {
    super(engine, {
      historyKey: 'AggregateSearchHistoryList',
      historyLength: 12,
      overviewSize: 10,
      skipsShared: true,
    });
    makeObservable(this);
  }

  get kinds() {
    return KINDS.filter((kind) => this.engine.isGranted(kind));
  }

  /** A search by price would reveal a price that the role may not see. */
  get searchTypeOptions(): string[] {
    return this.type === Goods && this.engine.showsPrice ? [t('styleName'), t('price')] : [];
  }

  get searchPlaceHolder(): string {
    if (this.searchTypeIndex !== PRICE_SEARCH) return t('inputHintStyleAndName');
    return `${t('input')}${t('price')}${t('toSearchSuffix')}`;
  }

  get associateSearchList(): Hit[] {
    const hits = this.type === All ? [...this.searchResultMap.values()].flat() : this.currentTabList;
    return hits.slice(0, MOST_SUGGESTIONS);
  }

  @action changeSearchType(index: number) {
    this.searchTypeIndex = index;
    this.setSearchText('');
  }

  override async submit(): Promise<void> {
    if (!this.text) return;
    const label = `${t('homeSearch')}-${t('keyword')}`;
    this.events.onEventWithLabel({ eventId: UserEventType.HomeSearchKeyword, label });
    await super.submit();
  }
}
