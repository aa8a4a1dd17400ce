/*
 * Describes the exports of the delivery analyses by style, customer, provider and SKU. Each target
 * loads all rows of the operation that the page shows, and a single placeholder column is expanded
 * into the owed or the delivered figures once the request tells which of them is wanted.
 */
import { DeliveryTarget, deliveryAnalysisOps } from '@client/contract/deliveryAnalysis';
import type { Operation } from '@client/contract/operation';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';

/** Stands for the figures of the analysis that is exported. */
const FIGURES = 'figures';

const owedFigures: ExportTarget['columns'] = [
  ['totalNum', ['销售数', 'Sold'], 'number'],
  ['deliverNum', ['已发货数', 'Delivered'], 'number'],
  ['restNum', ['欠货数', 'Owed'], 'number'],
];
const deliveredFigures: ExportTarget['columns'] = [
  ['deliverNum', ['发货数量', 'Delivered quantity'], 'number'],
  ['deliverMoney', ['发货金额', 'Delivered amount'], 'number'],
];

const SEARCH_TEXTS = ['stylename', 'styleName', 'dwname', 'providerName'];

/** Some pages encode their search texts. A text that is not encoded may have a "%", too. */
function decoded(text: string): string {
  // `decodeURIComponent` throws on a malformed escape: "100%25" becomes "100%", while a plain
  // "100%" is caught and kept as typed.
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Deliveries are exported by style and by customer only. */
const load =
  (owed: Operation, delivered?: Operation): ExportTarget['load'] =>
  async ({ isDelivered, providername: _, ...params }, call) => {
    // Empty or absent texts are left out, or else `String` would turn a missing one into a search
    // for "undefined".
    const texts = SEARCH_TEXTS.filter((name) => params[name]).map((name) => [
      name,
      decoded(String(params[name])),
    ]);
    const deliveries = isDelivered ? delivered : undefined;
    // The decoded texts are spread last so that they replace their encoded originals.
    const content = await allRowsOf(deliveries ?? owed)({ ...params, ...Object.fromEntries(texts) }, call);
    return { ...content, expanded: { [FIGURES]: deliveries ? deliveredFigures : owedFigures } };
  };

const styleColumns: ExportTarget['columns'] = [
  ['styleCode', ['款号', 'Style no.']],
  ['styleName', ['名称', 'Name']],
];
/**
 * Its key has to be the one under which `load` returns the expanded columns.
 */
const figures: ExportTarget['columns'][number] = [FIGURES, ['数量', 'Figures'], 'number'];

const ops = deliveryAnalysisOps as Record<keyof typeof deliveryAnalysisOps, Operation>;

export const deliveryAnalysisExports: ExportTarget[] = [
  {
    id: DeliveryTarget.byStyle,
    title: ['按款', 'By style'],
    columns: [...styleColumns, figures],
    load: load(ops.owedByStyle, ops.deliveredByStyle),
  },
  {
    id: DeliveryTarget.byCustomer,
    title: ['按客户', 'By customer'],
    columns: [['dwName', ['客户', 'Customer']], figures],
    load: load(ops.owedByCustomer, ops.deliveredByCustomer),
  },
  {
    id: DeliveryTarget.byProvider,
    title: ['按厂商', 'By provider'],
    columns: [['providerName', ['厂商', 'Provider']], figures],
    load: load(ops.owedByProvider),
  },
  {
    id: DeliveryTarget.bySku,
    title: ['按款明细', 'By colour and size'],
    columns: [...styleColumns, ['color', ['颜色', 'Colour']], ['size', ['尺码', 'Size']], figures],
    load: load(ops.owedBySku),
  },
];
