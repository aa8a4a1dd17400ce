import { container } from '@client/base/container/storeContainer';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { canGotoGoodsDetail, getRowStyleId } from '../data-tab/goodsDetail';

/** Opens the style of a row, for users who may see it. */
export function goodsDetailsLink(record: { styleid?: string }): RouteLink | undefined {
  const id = getRowStyleId({ originData: record });
  const mayOpen = id !== '' && canGotoGoodsDetail(container.resolve(PermissionSvc));
  return mayOpen ? { screen: 'GoodsDetails', payLoad: { id } } : undefined;
}
