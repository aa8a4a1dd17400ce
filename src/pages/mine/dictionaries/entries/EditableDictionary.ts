import type { Id } from '@client/contract/session';
import type { FormItem } from '@/components/form-edit/formItem';

export interface DictEntry {
  id: Id;
  name: string;
  /** 1: disabled. */
  delflag?: Id;
}

/** The values of an edit page, by the keys of its items. A new entry has no `id`. */
export type EntryValues<Entry extends DictEntry = DictEntry> = Partial<Entry> & { name: string };

export const isDisabled = ({ delflag }: Pick<DictEntry, 'delflag'>) => Number(delflag) === 1;

/** What the shared edit page needs of a dictionary. */
export interface EditableDictionary<Entry extends DictEntry = DictEntry> {
  readonly title: string;
  /** The message for an empty name, if it is not the usual one. */
  readonly emptyNameText?: string;
  /** The form's items after the name. */
  formItems?(): Partial<FormItem>[];
  /** For dictionaries whose edit page is opened with an id. */
  loadEntry?(id: string): Promise<Entry>;
  /** Stores the entry, then updates the device's copy and the open pickers. */
  saveEntry(values: EntryValues<Entry>): Promise<void>;
  /** Enables a disabled entry and disables an enabled one. */
  toggleEntry?(entry: Entry): Promise<void>;
}

export interface EntryEditParams {
  /** The entry to change, or its id. With neither, the page adds one. */
  entry?: DictEntry;
  id?: Id;
  /** The name that a new entry starts with. */
  name?: string;
  /** What else a new entry starts with, by the keys of the form's items. */
  values?: Record<string, string>;
  /** Called after the server has stored a change. */
  completeHanlder?(): void;
}
