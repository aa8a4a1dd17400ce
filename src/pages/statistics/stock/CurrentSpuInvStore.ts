/*
 * Joins the two stock reports as tabs of one screen, by goods first and by colour and size second.
 * Only the first tab declares exports and details.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { ReportTabsStore } from '@/components/report/ReportTabsStore';
import { reportTabsScreen } from '@/components/report/reportTabsScreen';
import { term } from '@/core/params/term';
import { CurrentSPUInvByDetailScreen } from './CurrentSPUInvByDetailStore';
import { CurrentSPUInvListScreen } from './CurrentSPUInvListStore';
import { currentStockExports } from './currentStockExports';

/** The current stock, by style or by colour and size. */
@injectable()
export class CurrentSpuInvStore extends ReportTabsStore {
  constructor() {
    super({
      title: '_list._inv.currentInv',
      exportEvent: 'CurrentStockExport',
      tabs: [
        {
          key: 'byGoods',
          // A function, so the term for goods is read when the title is asked for. The other tab
          // passes a plain text key.
          title: () => i18n.t('by', { name: term.byGoodsName }),
          Screen: CurrentSPUInvListScreen,
          exports: currentStockExports(),
          hasDetails: true,
        },
        { key: 'byDetail', title: '_stock.bySku', Screen: CurrentSPUInvByDetailScreen },
      ],
    });
  }
}

/**
 * Turns the tabs store into the screen that navigation can show.
 */
export const CurrentSpuInvScreen = reportTabsScreen(CurrentSpuInvStore);
