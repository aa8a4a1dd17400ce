import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { useEffect } from 'react';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { BillToolAlertStore } from './BillToolAlertStore';

/** Opens a bill in the size-header layout that its user chose, as long as they can still switch it off. */
export function useStoredSizeHeader(store: CoreBillFormStore): void {
  useEffect(() => {
    const settings = container.resolve(BillToolAlertStore);
    const hasTools = container.resolve(PermissionSvc).hasPermission(permissionMap.sale.billTools.id);
    void settings.setSaleBillStore(store).then(() => {
      if (settings.isSizeHeader && settings.canShowTakeSelectCount && hasTools) store.setSizeHeader(true);
    });
  }, [store]);
}
