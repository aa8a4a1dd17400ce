/*
 * Holds what the list of deliveries and its details share: the columns, the head of a style, the
 * totals, and the copying of the period.
 */
import type { DeliveredRecord } from '@client/contract/deliveryAnalysis';
import type { ReportView } from '@/components/report/ReportDefinition';
import { quantity, salesMoney, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { colorName, sizeName } from './owedRows';

export const deliveredFields: ReportView<DeliveredRecord>['fields'] = {
  colorName: text(colorName),
  sizeName: text(sizeName),
  deliverNum: quantity('sendNum'),
  deliverMoney: salesMoney('sendSum'),
};

const head = goods<DeliveredRecord>('styleCode', 'styleName', 'fileId');
/**
 * Adds the row's `fileUrl` to the common head of goods.
 */
export const deliveredStyleHead = (row: DeliveredRecord) => ({ ...head(row), docUrls: row.fileUrl });

export const deliveredSums = [
  { field: 'deliverNum', title: 'sendNum' },
  { field: 'deliverMoney', title: 'sendSum' },
] as const;

/** Intended: the service gets a closed period under a second name, too. */
export const withSecondPeriod = (params: Record<string, unknown>): Record<string, unknown> => {
  // Both ends must be set: with `prodate1` alone the parameters come back unchanged. The argument
  // itself is not modified.
  const { prodate1: proDateGte, prodate2: proDateLte } = params;
  return { ...params, ...(Boolean(proDateGte && proDateLte) && { proDateGte, proDateLte }) };
};
