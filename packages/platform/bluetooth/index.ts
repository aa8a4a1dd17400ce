/*
 * Joins the permission, classic and LE modules into one `Bluetooth` object, marked as available.
 */
import { androidClassic } from './androidClassic';
import { androidLe } from './androidLe';
import { androidPermissions } from './androidPermissions';
import type { Bluetooth } from './types';

export const bluetooth: Bluetooth = {
  isAvailable: true,
  permissions: androidPermissions,
  classic: androidClassic,
  le: androidLe,
};
