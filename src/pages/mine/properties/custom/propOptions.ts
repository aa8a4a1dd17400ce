import type { Id } from '@client/contract/session';

/** The data types of one choice and of several choices. */
const CHOICE_TYPES = ['3', '4'];

export const hasOptions = (dataType: Id | undefined): boolean => CHOICE_TYPES.includes(String(dataType));

export interface PropOption {
  /** Absent until the option is stored. */
  id?: Id;
  name: string;
  parentid?: Id;
  delflag?: Id;
}

/** The options as a save sends them. It has to send all, since the service may delete those that are left out. */
export const optionsToSend = (options: readonly Partial<PropOption>[]): PropOption[] =>
  options.flatMap(({ id, name = '', parentid, delflag }) =>
    id || name.trim() ? { name, parentid, delflag, ...(id ? { id } : {}) } : [],
  );
