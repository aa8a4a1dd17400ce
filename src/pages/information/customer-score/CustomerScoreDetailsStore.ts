/*
 * Reads the history through `fetchDetails` and attaches the date filter, leaving the customer, the
 * current points and the page requests to ScoreListStore.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ScoreApi } from '@/core/api/ScoreApi';
import { CustomerScoreDetailsFilterStore } from './CustomerScoreDetailsFilterStore';
import { ScoreListStore } from './ScoreListStore';

@injectable()
export class CustomerScoreDetailsStore extends ScoreListStore {
  protected readonly fetchRows = this.api.fetchDetails;

  constructor(api: ScoreApi, filterStore: CustomerScoreDetailsFilterStore) {
    super(api);
    this.filterStore = filterStore;
  }
}
