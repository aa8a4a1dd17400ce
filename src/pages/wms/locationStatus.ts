import { LocatStatusFilter } from '@client/contract/warehouse';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

export const DEFAULT_LOCAT_STATUS = LocatStatusFilter.normal;

/** The request parameter `delFlag` of a status; undefined asks for all locations. */
export function toDelFlagParam(status: LocatStatusFilter): 0 | 1 | undefined {
  if (status === LocatStatusFilter.normal) return 0;
  return status === LocatStatusFilter.disabled ? 1 : undefined;
}

export const isLocatDisabled = ({ delFlag }: { delFlag?: number | string }): boolean => Number(delFlag) === 1;

/** What is bound to a location, as a `LocationModel`; NaN if the parameter is not set. */
export const locationMode = (bizParams: BizParamsStore): number =>
  Number.parseInt(bizParams.locationMode() ?? '', 10);
