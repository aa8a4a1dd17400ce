/*
 * Turns the sum row into the three figures below the list; a missing quantity or total becomes
 * '0', while a missing received amount is left to moneyText.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { SaleBillRow } from '@client/contract/saleBills';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

export const saleBillSums = (
  { totalnum = '0', totalmoney = '0', actualpay }: Partial<SaleBillRow>,
  params: BizParamsStore,
) => [
  { title: t('saleNum'), titleValue: totalnum },
  { title: t('saleSum'), titleValue: params.moneyText(totalmoney) },
  { title: t('realReceive'), titleValue: params.moneyText(actualpay) },
];
