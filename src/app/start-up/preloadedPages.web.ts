import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { AppStore } from '@/core/app/AppStore';
import { mainRoutes } from '../routes/mainRoutes';
import { tabRoutes } from '../routes/tabRoutes';

/** The searches need no network, so their code must not need it either. */
const OFFLINE_PAGES = [mainRoutes.AggregateSearch, mainRoutes.FastSearch, mainRoutes.GatherFunction];

/** The pages of a sale, in the order of its taps, then the tabs and lists that a shop opens most. */
const SHOP_PAGES = [
  mainRoutes.SaleBillForm,
  mainRoutes.CustomerSelect,
  mainRoutes.SelectMats,
  mainRoutes.SelectMatDetail,
  mainRoutes.BillSettlement,
  mainRoutes.BillSuccess,
  tabRoutes.InformationTab,
  tabRoutes.TaskTab,
  mainRoutes.GoodsList,
  mainRoutes.CustomerList,
  mainRoutes.SaleBillList,
];

const LONGEST_WAIT_MS = 2000;

/** Safari has no idle callbacks. */
const whenIdle = () =>
  new Promise<unknown>((resolve) => {
    if ('requestIdleCallback' in globalThis) requestIdleCallback(resolve);
    else setTimeout(resolve, LONGEST_WAIT_MS);
  });

/** Loads one page at a time, so that a tap waits for the code of one page at most. */
async function preloadPages() {
  const pages = container.resolve(AppStore).isVEK ? [...OFFLINE_PAGES, ...SHOP_PAGES] : OFFLINE_PAGES;
  for (const load of pages) {
    await whenIdle();
    await load().catch((error) => kwlog(`preloadedPages: ${error}`));
  }
}

EventBus.on(EventTypes.DBSyncFirstTimeFinished, preloadPages);
