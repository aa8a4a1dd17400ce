import {
  byInterface,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type RecordResult,
  type SaveResult,
} from './operation';
import type { Id } from './session';

/** The `typeid` of a settlement account. */
export enum AccountType {
  /** Cash. */
  ZERO = '0',
  /** A bank account, for cards and bank transfers. */
  ONE = '1',
  /** Money that logistics companies collect. */
  TWO = '2',
  /** Chat app pay. */
  THREE = '3',
  FOUR = '4',
  /** Payments by scanned code. */
  FIVE = '5',
}

/** A settlement account as the lists show it. The fields ending in "Val" are the codes of the words beside them. */
export interface AccountRow {
  id: string;
  name: string;
  nameshort: string;
  typeid: string;
  typeidVal?: string;
  invid: string;
  invname: string;
  isdefault: string;
  isdefaultVal?: string;
  /** The word for "No" while the account is in use. */
  invalidflag: string;
  invalidflagVal?: string;
  balance?: string;
}

/** A settlement account as its form edits it. */
export interface AccountForm {
  name: string;
  nameshort: string;
  typeid: string;
  /** Assumed field. */
  show_typeid?: string;
  /** The business it serves: 0 both sides, 1 sale, 2 purchase. */
  busitypeid: string;
  invid: string;
  show_invid: string;
  isdefault: string;
}

export const accountOps = {
  /** Sorts by balance when the sort field is "code". */
  list: byInterface<ListParams<{ invid: Id }>, ListResult<AccountRow>>('ql-1531'),
  load: byInterface<FormLoad, RecordResult<AccountForm>>('qf-1531-4'),
  save: byInterface<FormSave<Partial<AccountForm>>, SaveResult>('sf-1531-4'),
  disable: byInterface<{ pk: string }>('cs-1531-5'),
  enable: byInterface<{ pk: string }>('cs-1531-6'),
  balances: byInterface<ListParams<{ invid: Id }>, ListResult<AccountRow>>('ql-1351'),
};
