import { container } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/** Opens the package tracking of a delivery, or of a sales bill where the two are one bill. */
export function openPackageDetail(request: { billId: Id; isAutoOpenPackActionsheet?: boolean }): void {
  const { billId, isAutoOpenPackActionsheet = false } = request;
  const isSeparate = container.resolve(BizParamsStore).getUseSaleSeparate();
  master_navigate(isSeparate ? 'PackageTrackDeliveryDetail' : 'PackageTrackSaleBillDetail', {
    id: billId,
    isAutoOpenPackActionsheet,
  });
}
