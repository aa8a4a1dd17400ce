import type { Id } from '@client/contract/session';

export interface LocationItem {
  /** Compared as text. */
  id: Id;
  name: string;
  /** 1: disabled. */
  delFlag?: Id;
  /** Only for shipping spaces: the record's own id, while `id` holds the record's `sid`. */
  sid?: Id;
  capacity?: Id;
}

/** One section of the location picker. */
export interface AreaGroup {
  areaCode: string;
  /** The locations that are shown. */
  data: LocationItem[];
  /** The locations as the service sends them. */
  locats: LocationItem[];
}

export const REMOVED_SPECIAL_LOC_IDS = [-2, -3];

export const SINGLE_PAGE_SIZE = 100;

export const filterOutSpecialLoc = <Item extends { id: Id }>(list: readonly Item[] = []): Item[] =>
  list.filter(({ id }) => !REMOVED_SPECIAL_LOC_IDS.includes(Number(id)));

export const isEnabled = ({ delFlag }: LocationItem) => Number(delFlag) !== 1;

/** Drops disabled locations, and the groups that have none left. */
export function removeDisabledFromGroups(groups: AreaGroup[], isRemoveDisabled: boolean): AreaGroup[] {
  if (!isRemoveDisabled) return groups;
  return groups
    .map((group) => ({
      ...group,
      data: group.data.filter(isEnabled),
      locats: group.locats.filter(isEnabled),
    }))
    .filter(({ data, locats }) => data.length > 0 || locats.length > 0);
}

interface LocationSearch {
  searchKey: string;
  isRemoveDisabled?: boolean;
}

export const buildQueryLocationParams = (query: LocationSearch & { page: number; pageSize: number }) => ({
  pageNo: query.page,
  pageSize: query.pageSize,
  onlyEmpty: 0 as const,
  searchKey: query.searchKey,
  ...(query.isRemoveDisabled && { delFlag: 0 as const }),
});

export const buildShippingSpaceParams = ({ searchKey, isRemoveDisabled }: LocationSearch) => ({
  curpageno: 1,
  pagesize: SINGLE_PAGE_SIZE,
  jsonparam: { name: searchKey, ...(isRemoveDisabled && { delflag: '0' }) },
});
