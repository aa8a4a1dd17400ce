import { goodsOps } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { barcode, skus, styles } from '../../seed/goods';
import { stylesOf, unlistEverywhere } from './cloudBill';

const setDisabled =
  (delflag: '0' | '1') =>
  ({ pk }: { pk: string }, call: Call) => {
    requireRight(call, permissionMap.goodsManage.edit);
    for (const { id } of stylesOf(call.set, pk)) {
      call.set.table(styles).change(id, { delflag });
      if (delflag === '1') unlistEverywhere(call.set, id);
    }
    return {};
  };

function resetBarcodes(styleIds: string, call: Call) {
  const { set } = call;
  requireRight(call);
  const ids = new Set(stylesOf(set, styleIds).map(({ id }) => id));
  const all = set.table(skus).all();
  const used = new Set(all.map((sku) => sku.barcode));
  // A withdrawn code is never given out again: old labels must not scan as other goods.
  let serial = all.reduce((last, sku) => Math.max(last, serialOf(sku.barcode)), all.length);
  for (const { id } of all.filter(({ styleid }) => ids.has(styleid))) {
    do serial += 1;
    while (used.has(barcode(serial)));
    set.table(skus).change(id, { barcode: barcode(serial) });
  }
  for (const id of ids) set.table(styles).change(id, {});
  return {};
}

/** 0 for a code that the service did not generate. */
const serialOf = (code: string) => (/^690000\d{7}$/.test(code) ? Number(code.slice(3, 12)) : 0);

export const styleActionAnswers = [
  answer(goodsOps.enable, setDisabled('0')),
  answer(goodsOps.disable, setDisabled('1')),
  answer(goodsOps.resetBarcodes, ({ jsonParam }, call) => resetBarcodes(jsonParam.styleIds, call)),
  answer(goodsOps.resetBarcode, ({ styleid }, call) => resetBarcodes(styleid, call)),

  // There is no local micro mall, so only the time of the change is kept.
  answer(goodsOps.syncToMicroMall, ({ pk }, call) => {
    requireRight(call);
    if (call.set.param('mall_open') !== '1') {
      throw new Refusal(['尚未开通微商城', 'The online store is not open.']);
    }
    for (const { id } of stylesOf(call.set, pk)) call.set.table(styles).change(id, {});
    return {};
  }),
];
