/*
 * Maps each figure of an order report to the label and number format it is shown with, and names
 * two ordered selections of those figures by key.
 */
import { quantity, type ReportField, salesMoney } from '@/components/report/reportFields';

type OrderFigure =
  | 'invnum'
  | 'availStockNum'
  | 'totalnumsum'
  | 'delivernumsum'
  | 'restnumsum'
  | 'cancelnum'
  | 'restsum'
  | 'totalsum';

/** How far orders have been delivered. */
export const orderFields: Record<OrderFigure, ReportField> = {
  invnum: quantity('stock'),
  availStockNum: quantity('availableStockQuantity'),
  totalnumsum: quantity('orderNum'),
  delivernumsum: quantity('hasDeliverNum'),
  restnumsum: quantity('unDeliverNum'),
  cancelnum: quantity('endedQuantity'),
  restsum: salesMoney('amountToDeliver'),
  totalsum: salesMoney('orderAmount'),
};

/**
 * Leaves out the two stock figures, invnum and availStockNum.
 */
export const ORDER_FIGURES = [
  'totalnumsum',
  'delivernumsum',
  'restnumsum',
  'cancelnum',
  'restsum',
  'totalsum',
] as const;

/**
 * The same order as above without cancelnum.
 */
export const ORDER_SUMS = ['totalnumsum', 'delivernumsum', 'restnumsum', 'restsum', 'totalsum'] as const;
