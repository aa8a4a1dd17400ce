import type { CoreBillFormStore } from '../../CoreBillFormStore';
import type { GoodsRowOptions } from '../../widgets/goods/SkuListCell';
import type { LineEditOptions } from '../PaneOptions';

/** What all rows of the line area share. It keeps its identity while the bill is edited. */
export interface LineArea {
  store: CoreBillFormStore;
  rows: GoodsRowOptions;
  edits: LineEditOptions;
  /** The optional columns. */
  columns: { picture: boolean; money: boolean; discount: boolean };
}
