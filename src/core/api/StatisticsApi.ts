import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { statisticsOps } from '@client/contract/statistics';

/** The figures of the statistics pages. */
@singleton()
export class StatisticsApi {
  readonly fetchtSaffDetailStatistics = sender(statisticsOps.staff);
}
