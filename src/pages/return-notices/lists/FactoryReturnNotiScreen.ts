/*
 * Puts the two lists of provider notices, by bill and by goods line, on one screen with tabs.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { FactoryReturnNotiByBillsView } from './FactoryReturnNotiByBillsView';
import { FactoryReturnNotiByDetailsView } from './FactoryReturnNotiByDetailsStore';

/**
 * The class is not exported; the screen below is the way to reach it.
 */
@injectable()
class FactoryReturnNotiStore extends ReportTabsStore {
  constructor() {
    // Only the tab with the goods lines sets `hasDetails`; its store defines the `details` fields.
    super({
      title: 'providerReturnNotices',
      tabs: [
        { key: 'byBill', title: '_list._filter.byBill', Screen: FactoryReturnNotiByBillsView },
        { key: 'byDetails', title: 'detailsTab', Screen: FactoryReturnNotiByDetailsView, hasDetails: true },
      ],
    });
  }
}

/** The return notices to providers. */
export const FactoryReturnNotiScreen = reportTabsScreen(FactoryReturnNotiStore);
