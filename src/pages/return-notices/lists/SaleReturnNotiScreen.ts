/*
 * Puts the two lists of customer notices, by bill and by goods line, on one screen with tabs.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { SaleReturnNotiByBillsView } from './SaleReturnNotiByBillsView';
import { SaleReturnNotiByDetailsView } from './SaleReturnNotiByDetailsStore';

@injectable()
class SaleReturnNotiStore extends ReportTabsStore {
  constructor() {
    // The tabs stand in the order of this list. `hasDetails` is set for the goods lines only,
    // whose store has a `details` list.
    super({
      title: 'customerReturnNotices',
      tabs: [
        { key: 'byBill', title: '_list._filter.byBill', Screen: SaleReturnNotiByBillsView },
        { key: 'byDetails', title: 'detailsTab', Screen: SaleReturnNotiByDetailsView, hasDetails: true },
      ],
    });
  }
}

/** The return notices from customers. */
export const SaleReturnNotiScreen = reportTabsScreen(SaleReturnNotiStore);
