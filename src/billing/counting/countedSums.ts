import { i18n } from '@client/base/i18n/i18n';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { transferOutKind } from '../kinds/transferOut';
import { moneyItem, type SumGroups, sumItem } from '../money/bottomSums';
import type { LineCounter } from './LineCounter';

/** The sums of a transfer or a delivery whose goods are counted. The amount is by default that of the whole bill. */
export function countedSums(
  store: CoreBillFormStore,
  { totalReceiveNum }: LineCounter,
  amount = store.totalsum,
): SumGroups {
  const { t } = i18n;
  const { bizParamStore: params } = store;
  const showsMoney = params.isShowMoney() && transferOutKind.moneyRight(params);
  return [
    [],
    [
      { ...sumItem(t('checkedQuantity'), totalReceiveNum), isMain: true },
      sumItem(t('totalNum'), store.totalnum),
      { ...moneyItem(t('totalSum'), amount), hide: !showsMoney },
    ],
  ];
}
