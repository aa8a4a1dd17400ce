import type { ConfirmOptions } from '@client/base/dialogs/alertHelper';
import type { ReactNode } from 'react';
import type { ScannerSource } from '@/hooks/useScannerCodes';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { BillFormItem } from '../items/billFormItem';
import type { ItemForm, ItemPicker } from '../items/itemPickers';
import type { PaneOptions } from '../landscape/PaneOptions';
import type { BillFormBottomBarProps } from '../widgets/BillFormBottomBar';
import type { BillFormEditViewProps } from '../widgets/form/BillFormEditView';
import type { BillGoodsAddViewProps } from '../widgets/goods/BillGoodsAddView';
import type { GoodsRowOptions } from '../widgets/goods/SkuListCell';
import type { BillPayWayBlockProps } from '../widgets/pay/BillPayWayBlock';

/** What a form adds to its items. Typed text, dates, switches and pictures are stored without it. */
export interface ItemActions extends Pick<BillFormEditViewProps, 'renderChooseExtra'> {
  /** Renders a `diy` item, which like a picker writes through the form that it is given. */
  renderDiyItem?(item: BillFormItem, form: ItemForm): ReactNode;
  /**
   * What a press on a `choose` or `tag` item does, by the item's key. An item's own `handler` comes first.
   * A picker writes the item through the form that it is given, which on a pad is a working copy.
   */
  pickers?: Partial<Record<string, ItemPicker>>;
  /** An input or a text area lost the focus. */
  onItemBlur?(item: BillFormItem): void;
  /** The bill discount has a new valid value. Default: the lines are re-priced and the pay items refilled. */
  onDiscountChange?(): void;
}

/** What sets one bill screen apart. It may be a new object on every render. */
export interface BillFormConfig extends ItemActions {
  /** Stands below the header. */
  notice?: ReactNode;
  /** Stands in front of the "more" button. */
  headerRight?: ReactNode;
  /** Without it there is no "more" button. */
  onMore?(): void;
  moreTestID?: string;
  /** The buttons of the question on leaving. */
  leaveTexts?: ConfirmOptions;
  /** Opens another page when the form is left. Default: back to the page that opened the form. */
  onLeave?(): void;
  /** Shows the row of staff member and price type. */
  onPriceTypePress?(): void;
  /** Applied over the frame's own settings. Without it there is no goods bar. */
  goodsBar?: BillGoodsAddViewProps;
  /** Stands above the goods rows. */
  goodsHead?: ReactNode;
  rows?: GoodsRowOptions;
  /** A code of a hardware scanner. Default: its goods are added to the bill. */
  onScannerCode?(code: string, source: ScannerSource): void;
  /** Handles a code of a hardware scanner while a dialog or sheet covers the form. Returns false for one to refuse. */
  takeCoveredCode?(code: string): boolean;
  /** Shows the pay-way block; applied over the frame's own settings, so `{}` is enough. */
  payment?: Partial<BillPayWayBlockProps> | false;
  /** With it a pad in landscape shows the bill in two panes. */
  panes?: PaneOptions;
  /** Applied over the store's sums and `showConfirm`. */
  bottomBar: BillFormBottomBarProps;
}

export interface BillFormProps {
  store: CoreBillFormStore;
  config: BillFormConfig;
}
