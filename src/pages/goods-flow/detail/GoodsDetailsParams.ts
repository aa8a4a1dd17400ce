import type { Id } from '@client/contract/session';
import type { GoodsFormParams } from '@/billing/goods/pickingParams';
import type { StatisticTabName } from '../statistics/GoodsStatisticStore';

export type DetailTabKey = 'detail' | 'statistic';

export interface GoodsDetailsParams
  extends Pick<GoodsFormParams, 'isFormSelectMats' | 'backToSelectMatsHandler'> {
  id: Id;
  /** Limits the tabs to these. */
  showTab?: readonly DetailTabKey[];
  initPage?: { topTab?: DetailTabKey; statisticTab?: StatisticTabName };
  /** Called when the form has enabled or disabled the style. */
  enableStateChangeHandler?(id: Id): void;
}
