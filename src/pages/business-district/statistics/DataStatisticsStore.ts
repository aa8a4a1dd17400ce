import { singleton } from '@client/base/container/storeContainer';
import { DataStatisticsFilterStore } from './DataStatisticsFilterStore';

/** Keeps the filter of the statistics until the session ends. */
@singleton()
export class DataStatisticsStore {
  constructor(readonly filterStore: DataStatisticsFilterStore) {}
}
