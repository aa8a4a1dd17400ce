import { permissionMap } from '@client/contract/permissions';

/** The right to add and change staff. */
export const STAFF_EDIT = permissionMap.basicMessage.staff.edit.id;
