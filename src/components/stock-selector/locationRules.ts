import { decimalMath } from '@client/base/math/decimalMath';
import type { Id } from '@client/contract/session';

export enum StyleFlagEnum {
  ENABLE = '0',
  DISABLE = '1',
}

interface LocationContext {
  isWmsMode: boolean;
  /** A `LocationModel` value as a string. */
  locationMode?: string;
  hasSetLocationPermission: boolean;
}

const canSetInModes =
  (...modes: string[]) =>
  ({ isWmsMode, locationMode = '', hasSetLocationPermission }: LocationContext) =>
    !isWmsMode && hasSetLocationPermission && modes.includes(locationMode);

/** Locations are set for a whole style. */
export const canClickStyleLocationTag = canSetInModes('0', '1');

/** Locations are set per colour or per SKU. */
export const canSetSkuLocation = canSetInModes('2', '3');

/** The record that the caller already has, else the first fetched one. */
export async function resolveInitialData<Info extends object>(source: {
  propsInfo?: Info;
  fetchDetail(): Promise<{ data?: { rows?: Info[] } }>;
}): Promise<Partial<Info>> {
  return source.propsInfo ?? (await source.fetchDetail()).data?.rows?.[0] ?? {};
}

interface LockedStock {
  auditingNum?: Id;
  lockNum?: Id;
}

export const getDisplayAuditingNum = ({ auditingNum }: LockedStock): number => Number(auditingNum ?? 0);

/** The locked quantity includes what awaits an audit, unless that has a column of its own. */
export const getDisplayLockNum = (row: LockedStock, withAuditing: boolean): number =>
  decimalMath.minus(row.lockNum ?? 0, withAuditing ? getDisplayAuditingNum(row) : 0);

export const getWmsNumericColumnKeys = (withAuditing: boolean) =>
  withAuditing ? (['invNum', 'auditingNum', 'lockNum'] as const) : (['invNum', 'lockNum'] as const);
