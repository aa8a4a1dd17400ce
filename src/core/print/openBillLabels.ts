import { i18n } from '@client/base/i18n/i18n';
import { askToSetUp } from './askToSetUp';
import type { PrintSvc } from './PrintSvc';
import type { PrintNavigation } from './printRequest';

type Id = string | number;

/** One style of a bill. */
export interface LabelSection {
  overData: { styleName?: string; styleCode?: string; count?: Id; styleId: Id; fileId?: string };
  /** `num` is negative on a line that returns goods. */
  data: readonly { colorName?: string; sizeName?: string; colorId: Id; sizeId: Id; num: number }[];
}

export interface BillLabelsParams {
  skus: readonly LabelSection[];
  /** A `BillType`. The return lines of a purchase or a purchase order get no labels. */
  billType?: number;
}

/**
 * Opens the label page for a bill's goods, or offers the printer settings if there is no barcode printer. Reports a failed
 * load of the printers, and never rejects.
 */
export async function openBillLabels(
  printSvc: PrintSvc,
  navigation: PrintNavigation,
  params: BillLabelsParams,
): Promise<void> {
  if (!(await printSvc.requirePrintConfig())) return;
  if (printSvc.getBarCodePrintConfig()) navigation.navigate('BatchPrintBarCode', params);
  else askToSetUp(i18n.t('printBarcodeTip'), undefined, navigation);
}
