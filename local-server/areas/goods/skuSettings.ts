/*
 * Answers the requests that save the barcodes of a style's SKUs and that read or save stock limits
 * per shop. Both saves check the user's right before they touch a table. A barcode save gathers
 * its rows, tests the codes that would result for duplicates and only then writes, whereas limits
 * are written row by row. The limits have a table of their own, which starts with rows derived
 * from the seeded styles and SKUs.
 */
import { goodsOps } from '@client/contract/goods';
import { defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { skus, styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';
import { refuseUsedBarcode } from './saveStyle';

type LimitField = 'id' | 'shopid' | 'styleid' | 'colorid' | 'sizeid' | 'maxstock' | 'minstock';

/** The stock limits of a SKU in a shop. "0" means no limit. A few styles start with limits in the first shop. */
export const stockLimits = defineTable<Record<LimitField, string>>('stockLimits', (set) => {
  const shopid = set.table(shops).all()[0]!.id;
  // The index counts disabled styles too, so the candidates are the positions 6, 13, 20 and so on
  // up to 55. A disabled style there is skipped, not replaced by the next one.
  const limited = set
    .table(styles)
    .all()
    .filter(({ delflag }, index) => index % 7 === 6 && index < 56 && delflag === '0');
  return set
    .table(skus)
    .all()
    .filter(({ styleid }) => limited.some(({ id }) => id === styleid))
    .map(({ styleid, colorid, sizeid }) => ({
      id: [shopid, styleid, colorid, sizeid].join('_'),
      ...{ shopid, styleid, colorid, sizeid },
      maxstock: '12',
      minstock: '2',
    }));
});

export const skuSettingAnswers = [
  answer(goodsOps.saveBarcodes, ({ jsonparam }, call) => {
    requireRight(call);
    const table = call.set.table(skus);
    const codes = new Map<string, string>();
    // The rows arrive as flat numbered fields: a details_maxidx of 2 reads details_id_0 and
    // details_id_1.
    for (let index = 0; index < Number(jsonparam.details_maxidx); index += 1) {
      const { id, styleid } = table.get(jsonparam[`details_id_${index}`]);
      if (styleid !== String(jsonparam.styleid)) {
        throw new Refusal(['条码不属于该商品', 'The barcode row belongs to another style.']);
      }
      codes.set(id, String(jsonparam[`details_barcode_${index}`]));
    }
    // Checked against the result, so that two SKUs can swap their codes.
    const kept = [...table.all().filter(({ id }) => !codes.has(id)), ...call.set.table(styles).all()];
    // Codes of styles count as used too, not just those of the other SKUs.
    const used = new Set(kept.map(({ barcode }) => barcode));
    for (const code of codes.values()) {
      if (used.has(code)) refuseUsedBarcode(code);
      // Catches a code that occurs twice within the same request.
      used.add(code);
    }
    for (const [id, barcode] of codes) table.change(id, { barcode });
    return {};
  }),

  answer(goodsOps.stockLimits, ({ styleid, shopid }, { set }) => ({
    details: set
      .table(stockLimits)
      .all()
      .filter((limit) => limit.styleid === styleid && limit.shopid === shopid),
  })),

  answer(goodsOps.saveStockLimits, ({ jsonparam: { details } }, call) => {
    requireRight(call);
    for (const { shopid, styleid, colorid, sizeid, maxstock, minstock } of details) {
      // The id is built as for the initial rows, so a shop and SKU have the same id in both.
      call.set.table(stockLimits).add({
        id: [shopid, styleid, colorid, sizeid].join('_'),
        shopid: String(shopid),
        styleid: call.set.table(styles).get(String(styleid)).id,
        colorid: String(colorid),
        sizeid: String(sizeid),
        maxstock: String(maxstock),
        minstock: String(minstock),
      });
    }
    return {};
  }),
];
