import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { mayReturnOverdue } from '../goods/mayReturnOverdue';
import { isReturnedQuantity } from '../goods/returnCheck';
import { kindOf } from '../kinds/allKinds';
import { type BillLine, getSkuKey } from '../lines/billLine';
import { piecesBySku } from '../lines/units';

/** The goods that the next save adds to what the customer has taken or returned already. */
function addedLines(store: CoreBillFormStore): BillLine[] {
  const { partnerItem, customerItemValue, isFromPending } = store;
  const bill = store.getModel();
  const isSameCustomer = sameId(fieldText(bill, partnerItem?.key ?? ''), customerItemValue);
  const saved = !isFromPending && isSameCustomer ? (bill.details ?? []) : [];
  const [before, now] = [saved, store.skus].map(piecesBySku);
  return store.skus.filter((line) => {
    const key = getSkuKey(line);
    return (now?.get(key) ?? 0) > (before?.get(key) ?? 0);
  });
}

/** Some goods are reserved for other customers in the area. */
async function mayTakeGoods({ customerItemValue, billType, matSvc }: CoreBillFormStore, added: BillLine[]) {
  if (!kindOf(billType)?.hasAreaControl) return true;
  const styleIds = new Set(added.map((line) => Number(line.mat_propdres_styleid)));
  return (await runWithLoading(() => matSvc.validateStyleSelection(Number(customerItemValue), [...styleIds])))
    .ok;
}

/** Goods that are returned too late are refused, or asked about once. A failed request lets them pass. */
async function mayReturnGoods(store: CoreBillFormStore, added: BillLine[]) {
  const { t } = i18n;
  const { billType, customerItemValue, salesBackExpire, matSvc } = store;
  const returned = added.filter(({ num }) => isReturnedQuantity(num, billType)).map((line) => ({ ...line }));
  if (!salesBackExpire || !returned.length) return true;
  const marked = await matSvc.handleSkusForBackExpire(returned, customerItemValue, salesBackExpire, {
    billType,
  });
  const overdue = marked.filter((line) => !matSvc.isOverdueAccepted(customerItemValue, line));
  if (!overdue.length) return true;
  const list = overdue
    .map((line) => {
      const sku = joinTexts([
        line.show_mat_propdres_styleid,
        line.show_mat_propdres_colorid,
        line.show_mat_propdres_sizeid,
      ]);
      return punctuate`${sku}（${t('overdueByDays', { count: line.beyondBackLimitDays })}）`;
    })
    .join('\n');
  return mayReturnOverdue(matSvc, customerItemValue, overdue, { title: t('goodsPastReturnPeriod'), list });
}

/**
 * What the goods pages check for the customer that they know, checked for the customer that the bill is saved with,
 * however its goods came into it.
 */
export async function checkGoodsRules(store: CoreBillFormStore): Promise<boolean> {
  if (!isIdSet(store.customerItemValue)) return true;
  const added = addedLines(store);
  return (await mayTakeGoods(store, added)) && mayReturnGoods(store, added);
}
