import type { BillPartner } from '../billRecord';
import type { SelectMatsParams } from '../goods/pickingParams';
import type { QuantityLimits } from '../line-editor/editorRules';
import type { BillLine } from '../lines/billLine';

export interface LineEditOptions extends QuantityLimits {
  /** Receives a changed copy of the line at `index` of its style. */
  skuDidChanged(line: BillLine, changedLine: BillLine, index: number): void;
  /** Narrows `rows.canEditPrice`. */
  canEditPriceOf?(line: BillLine): boolean;
}

export interface HeaderOptions {
  hiddenCustomer?: boolean;
  hiddenCustomerCornerMark?: boolean;
  hiddenDetailInfo?: boolean;
  hiddenDetailCornerMark?: boolean;
  /** Offers the customers in a popover; `undefined` is "None". Without it a press opens the partner item's picker. */
  onCustomerChange?(customer: BillPartner | undefined): void;
  /** Without it there is no owed-goods tag. */
  onOweEditorBtnClick?(): void;
}

/** What the two panes need beyond the rest of a `BillFormConfig`. */
export interface PaneOptions extends LineEditOptions, HeaderOptions {
  /** The parameters of the goods list, read in an observer. Without it there is no right pane. */
  getPickerParams?(): SelectMatsParams;
  /** The form's `payment` stands below the lines, since there is no settlement. */
  showsPayment?: boolean;
}
