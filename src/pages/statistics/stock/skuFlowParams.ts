import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { ShopStockRow } from '@client/contract/goodsStatistics';
import { permissionMap } from '@client/contract/permissions';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { PermissionSvc } from '@/core/params/PermissionSvc';

/**
 * The parameters of the page with the stock flow of a colour and size. Without the right to see it, returns undefined
 * and tells the user.
 */
export function skuFlowParams(
  row: Omit<ShopStockRow, 'invname'> & { stylefileid?: string },
): RouteParams<'CurrentInventoryFlow'> | undefined {
  if (!container.resolve(PermissionSvc).hasPermission(permissionMap.inv.invFlow.id)) {
    toast.show(i18n.t('noPermission'));
    return undefined;
  }
  return {
    id: String(row.matid),
    invid: String(row.invid),
    code: row.propdresStyleCode,
    name: row.propdresStyleName,
    fileid: row.stylefileid,
    thumbUrl: row.stylefileidSigned,
    color: row.propdresColorName,
    size: row.propdresSizeName,
  };
}
