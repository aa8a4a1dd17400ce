import type { Id } from '@client/contract/session';
import type { GoodsFormParams as PickingParams } from '@/billing/goods/pickingParams';
import type { GoodsFormItem } from './items/goodsFormItem';
import type { SelvoGoodsSaveResult, SelvoPrefill } from './selvoGoodsRules';

/** The parameters of the route "GoodsForm". Without `id` and `ids` it creates a style. */
export interface GoodsFormParams extends PickingParams {
  id?: Id;
  /** Ids of the styles that are edited together, joined by ",". */
  ids?: string;
  /** The items that a new style starts from; see `GoodsItemBuilder.copyRowsOf`. */
  rows?: readonly GoodsFormItem[];
  selvoPrefill?: SelvoPrefill;
  enableStateChangeHandler?(styleId: string): void;
  /** With a prefill it receives the new style at once; without one it is called when the local tables have it. */
  onSaveSuccess?(result?: SelvoGoodsSaveResult): void;
}
