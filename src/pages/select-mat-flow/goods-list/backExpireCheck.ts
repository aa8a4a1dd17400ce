import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { BillType } from '@/billing/BillType';
import { isReturnedQuantity } from '@/billing/goods/returnCheck';
import { cutList } from '../cutList';
import type { SelectMatsStore } from '../list/SelectMatsStore';

/** Whether the picked lines hold a return that the account's return period applies to. */
export function hasLimitedReturns({ navigateParam, salesBackExpire, checkedSkus }: SelectMatsStore): boolean {
  const { billType, dwid } = navigateParam;
  return (
    (billType === BillType.Sale || billType === BillType.SaleReturnNoti) &&
    isIdSet(dwid) &&
    salesBackExpire !== 0 &&
    checkedSkus.some(({ num }) => isReturnedQuantity(num, billType))
  );
}

/**
 * Resolves with whether the picked lines may go to the bill. Overdue returns that the user may not or will not bill
 * are removed. A failed request lets the lines pass.
 */
export async function backExpireCheck(store: SelectMatsStore): Promise<boolean> {
  const { t } = i18n;
  const { dwid } = store.navigateParam;
  if (!isIdSet(dwid) || !hasLimitedReturns(store)) return true;
  // The check marks the lines in place.
  const lines = store.checkedSkus.map((line) => ({ ...line }));
  const overdue = await store.matSvc.handleSkusForBackExpire(lines, dwid, store.salesBackExpire, {
    billType: store.navigateParam.billType,
    singleLineStylesOnly: true,
  });
  if (!overdue.length) return true;

  const entries = overdue.map(
    (line) =>
      `[${line.mat_propdres_style_name ?? ''}(${t('overdueByPrefix')}${line.beyondBackLimitDays}${t('daysSuffix', { count: line.beyondBackLimitDays })})]`,
  );
  const list = cutList(entries.join(punctuate`、`));
  if (store.backExpireAllow) {
    const options = { title: t('goodsPastReturnPeriod'), confirmTitle: t('continueOverdueReturn') };
    if (await askToConfirm(punctuate`${list}\n${t('confirmReturnAnyway')}？`, options)) {
      store.matSvc.acceptOverdue(dwid, overdue);
      return true;
    }
  } else {
    await new Promise<void>((done) =>
      alertHelper.alert(punctuate`${list}\n${t('pastReturnPeriod')}，${t('cannotAddToBillSuffix')}`, done),
    );
  }
  store.deleteExpireSkusForBack(overdue);
  return false;
}
