import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import type { GoodsRow } from '@client/contract/selectMats';
import { type NumberChange, quantityAfterChange } from '@client/vek-component/number-input/numberChange';
import { BillType } from '@/billing/BillType';
import { GoodsRecords } from '@/billing/goods/GoodsRecords';
import { takesReturns } from '@/billing/line-editor/typedReturns';
import {
  type BillLine,
  deliversOwedGoods,
  hasUniqueCode,
  idsOf,
  isSingleSkuMat,
} from '@/billing/lines/billLine';
import { restAfter } from '@/billing/lines/restQuantity';
import { inBaseUnit } from '@/billing/lines/units';
import { lineAmount } from '@/billing/money/lineAmount';
import { configSku } from '@/billing/scan/configSku';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { roundingOf } from '../goods-list/billEvents';
import type { GoodsListItem, SelectMatsStore } from '../list/SelectMatsStore';

/** The style has one SKU and at most one plain line, so that one number is its whole entry. */
export const takesQuantityInRow = (entry: GoodsListItem): boolean =>
  isSingleSkuMat(entry) &&
  entry.details.length <= 1 &&
  !entry.details.some((line) => deliversOwedGoods(line) || hasUniqueCode(line));

/**
 * A line of the style's only SKU, without a quantity, but priced for a sale or a return. Rejects when the style may not be
 * sold.
 */
async function emptyLineOf(store: SelectMatsStore, row: GoodsRow, isReturn: boolean): Promise<BillLine> {
  const { billType = BillType.Sale, dwid, priceTypeSid, maindiscount } = store.navigateParam;
  const dao = container.resolve(ColorSizeDao);
  const isSale = billType === BillType.Sale || billType === BillType.SaleOrder;
  const [matModel, [color], [size]] = await Promise.all([
    container.resolve(GoodsRecords).read(row.id),
    dao.getColorItemsWithSids(idsOf(row.colorids)),
    dao.getSizeItemsWithSids(idsOf(row.sizeids)),
    isSale && store.matSvc.validateStyleSelection(numberOf(dwid), [Number(row.id)]),
  ]);
  if (!matModel || !color || !size) throw new Error(i18n.t('goodsList.notSynchronised'));
  const customer = store.dwxx ?? (isIdSet(dwid) ? { id: dwid } : undefined);
  const pricing = { billType, customer, priceTypeSid, maindiscount, rounding: roundingOf(store) };
  const line = await configSku({ matModel, color, size }, pricing, { isReturn });
  return { ...line, num: 0, isSingleSkuMat: true };
}

function withQuantity(store: SelectMatsStore, line: BillLine, num: number): BillLine {
  const perGroup = numberOf(line.numberOfGroup);
  return {
    ...line,
    num,
    total: lineAmount({ ...line, num }, roundingOf(store).skuPriceRound),
    ...(store.navigateParam.isChgRestNum && { restNum: restAfter(line, num) }),
    ...(store.isSaleGroup && { groupnum: perGroup ? Math.trunc(num / perGroup) : 0 }),
  };
}

/**
 * Applies a row's plus, minus or typed number to the picked line of its style; 0 removes the line, unless it was typed in
 * a stock count. In group mode a step is one hand. Resolves with whether the quantity changed.
 */
export async function changeQuickQuantity(
  store: SelectMatsStore,
  row: GoodsRow,
  change: NumberChange,
): Promise<boolean> {
  const { goToSelectMatsPrevCheck, noBeNegative, isOnlyReturnGoods } = store.navigateParam;
  const isCountedAsZero =
    store.takesZero && change.opType === 'replace' && change.val === 0 && !change.isEmptied;
  let [line] = store.pickedLinesOf(row.id);
  const isNew = !line;
  if (!line) {
    if ((change.val === 0 && !isCountedAsZero) || goToSelectMatsPrevCheck?.() === false) return false;
    const empty = await emptyLineOf(store, row, quantityAfterChange(0, change) < 0);
    // The bill may have got a line of the style meanwhile.
    [line = empty] = store.pickedLinesOf(row.id);
  }
  // The row shows pieces, and has no choice of units.
  line = inBaseUnit(line);
  const step = (store.isSaleGroup && numberOf(line.numberOfGroup)) || 1;
  const isReturn = change.opType === 'replace' && change.val > 0 && takesReturns(line, { noBeNegative });
  const num = isReturn ? -change.val : quantityAfterChange(numberOf(line.num), change, step);
  if (num > 0 && isOnlyReturnGoods) {
    toast.show(i18n.t('billForReturnsOnly'));
    return false;
  }
  const isKept = num !== 0 || isCountedAsZero;
  const isUnchanged = num === numberOf(line.num) && isKept !== isNew;
  if (isUnchanged || (num < 0 && noBeNegative)) return false;

  const changed = withQuantity(store, line, num);
  store.setDetailsForSpu(row.id, [...(isKept ? [changed] : []), ...store.pickedLinesOf(row.id).slice(1)]);
  store.checkReturnNum(changed).then(
    (warning) => warning && toast.show(warning, 3),
    // The warning is only advice, and the service has logged the failure.
    () => {},
  );
  return true;
}
