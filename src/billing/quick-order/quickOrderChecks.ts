import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { SimilarGoods } from '@client/contract/pictureSearch';
import { BillType } from '../BillType';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { isShowToastReturnCountExceedSale } from '../goods/returnCheck';
import { idsOf, joinSkuKey } from '../lines/billLine';

/** A style of the quick order. `__number` applies to each of its SKUs and is negative for a return. */
export type OrderRecord = SimilarGoods & { __selected?: boolean; __number: number };

export type OrderedBill = Pick<CoreBillFormStore, 'bizParamStore' | 'customerItemValue' | 'matSvc' | 'skus'>;

const isReturn = ({ __number }: OrderRecord) => __number < 0;

const showFailure = (error: unknown) => alertHelper.alert(error instanceof Error ? error : undefined);

/** The returned records, each with what the customer bought of it. The request names all records. */
async function loadReturns(bill: OrderedBill, records: readonly OrderRecord[]) {
  const lines = records.map(({ id, colorids, sizeids, __number }) => ({
    mat_propdres_styleid: id,
    mat_propdres_colorid: colorids,
    mat_propdres_sizeid: sizeids,
    num: __number,
  }));
  const purchases = await bill.matSvc.loadPurchases(lines, bill.customerItemValue);
  return records.filter(isReturn).map((record) => ({
    record,
    bought: purchases.get(joinSkuKey(record.id, record.colorids, record.sizeids)),
  }));
}

/** Warns of returns that exceed what the customer bought. It blocks nothing and never rejects. */
export async function checkReturnGoods(bill: OrderedBill, records: readonly OrderRecord[]): Promise<void> {
  const { t } = i18n;
  const { customerItemValue: dwid, bizParamStore } = bill;
  const num = records.some(isReturn) ? -1 : 1;
  // Intended: returns are checked like those of a sales bill, whatever the bill's own kind.
  if (!isShowToastReturnCountExceedSale({ dwid, num, billType: BillType.Sale, bizParamStore })) return;
  try {
    const warnings = (await loadReturns(bill, records)).flatMap(({ record, bought }) => {
      const boughtNum = numberOf(bought?.totalBuyNum);
      if (decimalMath.plus(boughtNum, record.__number) >= 0) return [];
      const figures = [
        t('labelValue', { label: t('boughtQuantity'), value: boughtNum }),
        t('labelValue', { label: t('returningNow'), value: record.__number }),
      ];
      return joinTexts([record.name, ...figures]);
    });
    if (warnings.length) toast.show(warnings.join('\n'), 3);
  } catch (error) {
    showFailure(error);
  }
}

/** Resolves with whether the order may go on despite the return period. A failed request stops it. */
export async function checkSaleReturnExpire(
  bill: OrderedBill,
  records: readonly OrderRecord[],
): Promise<boolean> {
  const { t } = i18n;
  const { salesBackExpire: limit, backExpireAllow } = bill.matSvc;
  if (!isIdSet(bill.customerItemValue) || !limit) return true;
  try {
    const overdue = (await loadReturns(bill, records)).flatMap(({ record, bought }) => {
      const days = dateUtil.daysDiff(bought?.firstBuyDate, dateUtil.currentDate());
      if (!bought?.firstBuyDate || days < limit) return [];
      return punctuate`${record.name} ${t('pastReturnPeriod')}，${t('itHasBeenPrefix')}${days}${t('daysSuffix', { count: days })}，${limit}${t('daysAllowedSuffix', { count: limit })}`;
    });
    if (!overdue.length) return true;
    const message = overdue.join('\n');
    if (backExpireAllow)
      return await askToConfirm(message, { confirmTitle: t('returnAnyway'), cancleTitle: t('cancelButton') });
    alertHelper.alert(message);
  } catch (error) {
    showFailure(error);
  }
  return false;
}

/** Whether the bill has a line of one of the records' SKUs. */
export const repeatsBillLine = ({ skus }: OrderedBill, records: readonly OrderRecord[]): boolean =>
  records.some(({ id, colorids, sizeids }) =>
    skus.some(
      (line) =>
        sameId(line.mat_propdres_styleid, id) &&
        idsOf(colorids).includes(String(line.mat_propdres_colorid)) &&
        idsOf(sizeids).includes(String(line.mat_propdres_sizeid)),
    ),
  );
