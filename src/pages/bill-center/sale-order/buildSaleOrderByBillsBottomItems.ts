/*
 * Turns the sums of a sale order list into its bottom items. A missing number of pieces or of
 * delivered pieces shows as '0'.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

export function buildSaleOrderByBillsBottomItems(
  { num, totalsum, recvnum, diffnum, paysum }: Partial<SaleOrderRow>,
  count: number | undefined,
  params: BizParamsStore,
) {
  // Amounts are flagged, not removed, so each item keeps its position in the array.
  const hide = !params.isShowMoney();
  return [
    { title: t('totalNum'), titleValue: num || '0' },
    { title: t('totalSum'), titleValue: params.moneyText(totalsum), hide },
    { title: t('hasDeliverNum'), titleValue: recvnum || '0' },
    { title: t('orderToDeliver'), titleValue: diffnum },
    { title: t('_billing.payWayTotal'), titleValue: params.moneyText(paysum), hide },
    { title: t('billCount'), titleValue: count },
  ];
}
