import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { homeRoutes } from '../routes/homeRoutes';

const { AggregateSearch, FastSearch, GatherFunction } = homeRoutes;

// The searches need no network, so their code is fetched as soon as their data is there.
EventBus.on(EventTypes.DBSyncFirstTimeFinished, () => {
  for (const load of [AggregateSearch, FastSearch, GatherFunction])
    load().catch((error) => kwlog(`offlinePages: ${error}`));
});
