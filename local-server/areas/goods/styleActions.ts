/*
 * Answers the actions on one or more chosen styles: enabling, disabling, issuing new barcodes and
 * syncing to the online store. The handlers check the user's right first, then resolve the
 * request's ids through stylesOf and change the rows found.
 */
import { goodsOps } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { skus, styles } from '../../seed/goods';
import { barcodeIssuer } from './barcodeIssuer';
import { stylesOf, unlistEverywhere } from './cloudBill';

/**
 * Builds the handler for either state, so that enabling and disabling differ only in the flag.
 * Disabling also unlists the style everywhere; enabling does not list it again.
 */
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
  // One issuer serves the whole run, across all the styles of the request.
  const issueBarcode = barcodeIssuer(set);
  for (const { id, styleid } of set.table(skus).all()) {
    if (ids.has(styleid)) set.table(skus).change(id, { barcode: issueBarcode() });
  }
  // The SKUs hold the new codes, so the styles change in no field; the empty change only records
  // its time.
  for (const id of ids) set.table(styles).change(id, {});
  return {};
}

export const styleActionAnswers = [
  answer(goodsOps.enable, setDisabled('0')),
  answer(goodsOps.disable, setDisabled('1')),
  answer(goodsOps.resetBarcodes, ({ jsonParam }, call) => resetBarcodes(jsonParam.styleIds, call)),
  answer(goodsOps.resetBarcode, ({ styleid }, call) => resetBarcodes(styleid, call)),

  // There is no local micro mall, so only the time of the change is kept.
  answer(goodsOps.syncToMicroMall, ({ pk }, call) => {
    requireRight(call);
    // Tested before the loop, so a refusal leaves the styles as they were.
    if (call.set.param('mall_open') !== '1') {
      throw new Refusal(['尚未开通微商城', 'The online store is not open.']);
    }
    for (const { id } of stylesOf(call.set, pk)) call.set.table(styles).change(id, {});
    return {};
  }),
];
