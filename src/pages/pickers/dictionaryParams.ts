import type { PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';

/** Asks the service for one page of a dictionary's enabled entries. */
export const dictionaryParams = ({ pageNo, pageSize, searchText }: PickerQuery) => ({
  curpageno: pageNo,
  pagesize: pageSize,
  delflag: 0 as const,
  ...(searchText && { name: searchText }),
});
