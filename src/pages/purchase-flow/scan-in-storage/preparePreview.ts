import { dateUtil } from '@client/base/date/dateUtil';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import type { PreviewBill, PreviewStyle } from '@client/contract/scanInStorage';
import { type DataSyncItem, syncSpuFields } from './dataSync';
import type { ScanBill, ScanSpu } from './ScanSpu';
import { recalculateSPUTotal } from './spuLines';

interface Preparation {
  isQuickBillMode: boolean;
  asynData: readonly DataSyncItem[];
}

/** The own style, the partner's, or its style number. */
function keyOf({ styleId, styleOrigId, providerStyleCode }: PreviewStyle): string {
  const key = String(styleId ?? '').length > 1 ? styleId : styleOrigId;
  return isIdSet(key) ? String(key) : providerStyleCode;
}

/** The prices keep all of their decimals, also if own prices have fewer: the bill must cost what the partner asks. */
function withPlainPrices(line: PreviewStyle): PreviewStyle {
  const colorSizeDetails = (line.colorSizeDetails ?? []).map((sku) => {
    const price = decimalMath.toText(numberOf(sku.price));
    return { ...sku, price, total: decimalMath.toText(decimalMath.times(price, numberOf(sku.num))) };
  });
  return { ...line, marketdate: line.marketdate || dateUtil.currentDate(), colorSizeDetails };
}

/** Turns a received bill into one that the user can decide on. Two styles may stand for the same own one. */
export function preparePreview(bill: PreviewBill, { isQuickBillMode, asynData }: Preparation): ScanBill {
  const used = new Map<string, number>();
  const uniqueKey = (line: PreviewStyle) => {
    const key = keyOf(line);
    const times = used.get(key) ?? 0;
    used.set(key, times + 1);
    return times ? `${key}#${times + 1}` : key;
  };
  const details = bill.details.map((received): ScanSpu => {
    const original = withPlainPrices(received);
    const spu: ScanSpu = {
      ...original,
      _originalData: original,
      key: uniqueKey(received),
      year1: original.year2 || '',
      errTip: '',
      isExpand: true,
      normalColorSize: isQuickBillMode,
      priceEditFlag: false,
      nameFromMaker: original.styleName,
      colorSizeDetails: original.colorSizeDetails.map((sku) => ({
        ...sku,
        checked: true,
        showColorSizeEdit: true,
      })),
    };
    return recalculateSPUTotal(syncSpuFields(spu, asynData));
  });
  return { ...bill, details };
}
