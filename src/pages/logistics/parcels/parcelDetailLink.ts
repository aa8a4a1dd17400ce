import { container } from '@client/base/container/storeContainer';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { ParcelDetailParams } from './parcelDetailScreens';

/** The page of a delivery with its parcel, or of a sales bill where the two are one bill. */
export function parcelDetailLink(payLoad: ParcelDetailParams): RouteLink {
  const isSeparate = container.resolve(BizParamsStore).getUseSaleSeparate();
  return { screen: isSeparate ? 'PackageTrackDeliveryDetail' : 'PackageTrackSaleBillDetail', payLoad };
}
