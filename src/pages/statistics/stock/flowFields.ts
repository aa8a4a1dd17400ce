import { joinTexts } from '@client/base/i18n/joinTexts';
import type { SkuFlowRow } from '@client/contract/stock';
import type { ReportField } from '@/components/report/reportFields';
import { quantity, text } from '@/components/report/reportFields';

/** Goods that came in, in the accent colour, and goods that left, in green. */
const change = (): ReportField => ({
  ...quantity('num'),
  colorOf: (value, colors) => (Number(value) > 0 ? colors.navKeyInfoColor : colors.greenColor),
});

/** A change of the stock, as the reports show it. */
export const flowFields = () =>
  ({
    num: change(),
    afterChangeNum: quantity('stockAfterChange'),
    opName: text('opPerson'),
    optime: text('opTimeDate'),
    invName: text('shop'),
  }) satisfies Partial<Record<keyof SkuFlowRow, ReportField>>;

export const flowSums = [
  { field: 'afterChangeNum', title: 'stock', serverName: 'invNum' },
  { field: 'afterChangeNum', title: 'totalStockIn', serverName: 'inNum' },
  { field: 'afterChangeNum', title: 'totalStockOut', serverName: 'outNum' },
] as const;

export const flowTitle = ({ billTypeName, billNo }: SkuFlowRow): string =>
  joinTexts([billTypeName, `#${billNo}`]);
