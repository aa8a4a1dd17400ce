import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import type { SpecialGoods } from '@client/contract/specialGoods';
import type { SaleFlowApi } from '@/core/api/SaleFlowApi';

/** A kind as it is stored now. The service lists all kinds only together. */
export async function loadChargeKind(api: SaleFlowApi, id: Id): Promise<SpecialGoods> {
  const { dataList = [] } = await api.fetchSpecialGoods({});
  const kind = dataList.find((one) => sameId(one.id, id));
  if (!kind) throw new Error(i18n.t('loadFailedRetry'));
  return kind;
}
