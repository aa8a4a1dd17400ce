/*
 * Collects the export templates of all areas and finds one by its id. The areas contribute either
 * a single template or a list, and the combined list is indexed once, when the module loads. An id
 * that occurs twice stops the loading, while an id that a request names in vain is a refusal with
 * a bilingual message. A new template can be found only after it has been added to the list.
 */
import { balanceExports } from '../areas/balances/balanceExports';
import { accountFlowExport } from '../areas/finance/accountMovements';
import { galleryExport } from '../areas/gallery';
import { partnerReportExports } from '../areas/partners/partnerReports';
import { purchaseExports, purchaseSumExports } from '../areas/purchases/purchaseExports';
import { saleReturnExports } from '../areas/reports/saleReturns';
import { saleSumExports } from '../areas/reports/saleSumExports';
import { deliveryAnalysisExports } from '../areas/sales/deliveryAnalysisExports';
import { saleExports } from '../areas/sales/saleExports';
import { sampleLendingExport } from '../areas/sampleLendings/sampleLendingExport';
import { statementExports } from '../areas/statements/statementExports';
import { stockExports } from '../areas/stock/stockExports';
import { transferExports } from '../areas/transfers/transferExports';
import { Refusal } from '../core/Refusal';
import type { ExportTarget } from './ExportTarget';

/** The export templates of all areas. */
const exportTargets: readonly ExportTarget[] = [
  accountFlowExport,
  galleryExport,
  ...balanceExports,
  ...partnerReportExports,
  ...purchaseExports,
  ...purchaseSumExports,
  ...deliveryAnalysisExports,
  ...saleExports,
  ...saleReturnExports,
  ...saleSumExports,
  sampleLendingExport,
  ...statementExports,
  ...stockExports,
  ...transferExports,
];

/**
 * A Map keeps only the last entry of a key, so two targets with one id make it smaller than the
 * list.
 */
const byId = new Map(exportTargets.map((target) => [target.id, target]));
if (byId.size < exportTargets.length)
  throw new Error('The local service has two export targets with one id.');

export function exportTarget(id: unknown): ExportTarget {
  const target = byId.get(String(id));
  if (!target) throw new Refusal([`导出模板不存在（${id}）`, `There is no such export template (${id}).`]);
  return target;
}
