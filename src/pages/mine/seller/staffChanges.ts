import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { SellerApi } from '@/core/api/SellerApi';
import type { DBSvc } from '@/core/database/DBSvc';
import type { Operation } from '../organization/enabling';

/** Updates the local staff table and tells the pickers. Never rejects, because the change is saved. */
export async function announceStaffChange(dbSvc: DBSvc, pk: string | null): Promise<void> {
  await dbSvc.syncDataWithTypes(['hr_staff']).catch((error) => kwlog(`handleSaveSuccess:${error.message}`));
  EventBus.emit(EventTypes.SellerDidChangedEvent, { pk });
}

/** Enables or disables a staff member, and returns the new `delflag`. */
export async function operateSeller(api: SellerApi, dbSvc: DBSvc, pk: string, operation: Operation) {
  await (operation === 'enable' ? api.enableSeller({ pk }) : api.disableSeller({ pk }));
  await announceStaffChange(dbSvc, pk);
  return operation === 'enable' ? '0' : '1';
}
