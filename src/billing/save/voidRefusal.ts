import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { BillState, PayState } from '@client/contract/bills';
import { CollectionApi } from '@/core/api/CollectionApi';
import type { SavedBill } from '../SavedBill';

/** The numbers of a bill's later payments. */
async function laterPayments(bizOrderId: string): Promise<string[]> {
  const api = container.resolve(CollectionApi);
  const { dataList = [] } = await api.fetchCollectBill({ bizOrderId, jsonparam: { bizOrderId } });
  return dataList.map(({ billno = '' }) => billno);
}

/**
 * Why the service would refuse to void a loaded bill, as far as the bill tells. It doesn't show goods that are being picked,
 * nor all deliveries of a company that delivers separately. The service then refuses after the question.
 */
export async function voidRefusal(bill: SavedBill): Promise<string | undefined> {
  const { t } = i18n;
  const { pk = '', billno: billNo = '', agencyReceiptNo, details = [] } = bill;
  if (sameId(bill.invalidflag, BillState.disabled)) return t('billVoided', { billNo });
  if (bill.finpay_paystat === PayState.paid) return t('refundBeforeVoid');
  if (agencyReceiptNo) return t('voidOthersFirst', { billNo: agencyReceiptNo });
  const isSettled = numberOf(bill.settledByOthers) !== 0;
  const payments = isSettled ? await laterPayments(pk) : [];
  if (payments.length) return t('voidOthersFirst', { billNo: payments.join(punctuate`、`) });
  // Only orders have an `unbilledsum`. The goods of other bills count as delivered from the start.
  const isDelivered =
    bill.unbilledsum !== undefined && details.some(({ deliverNum }) => numberOf(deliverNum) !== 0);
  return isSettled || isDelivered ? t('voidLaterBillsFirst') : undefined;
}
