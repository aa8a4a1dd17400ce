/*
 * Types the record of a logistics company and ties its list, load and save operations to their
 * interface codes. A save takes a partial record, so the type requires no particular field.
 */
import {
  byInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
} from './operation';

export interface LogisCompany {
  id: string;
  nameshort: string;
  /** The contact person, phone number and note. */
  linkman?: string;
  tel?: string;
  rem?: string;
  /** "1": disabled. */
  delflag: string;
}

export const logisCompanyOps = {
  list: byInterface<ListParams<NameFilter>, ListResult<LogisCompany>>('qd-2310'),
  load: byInterface<FormLoad, RecordResult<LogisCompany>>('qf-2310'),
  save: byInterface<FormSave<Partial<LogisCompany>>, SaveResult>('sf-2310'),
};
