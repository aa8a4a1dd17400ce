import type { Id } from '@client/contract/session';
import type { TableDefinition } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { storedFields } from '../../core/recordAnswers';
import { type Right, requireRight } from '../../core/rights';
import { searchKey } from '../../core/searchKey';

interface Named {
  id: string;
  name: string;
  delflag: string;
}

interface Saving<Row> {
  /** Absent for a new entry. */
  id?: Id;
  fields: object;
  right?: Right;
  /** What a new entry has besides the fields that were sent. */
  defaults?: Partial<Row>;
  /** Limits the rule of unique names to some entries. */
  isSibling?(other: Row, entry: Row): boolean;
}

/** Adds or changes a dictionary entry, whose name must be given and unique. */
export function saveNamed<Row extends Named>(
  call: Call,
  definition: TableDefinition<Row>,
  saving: Saving<Row>,
) {
  requireRight(call, saving.right);
  const table = call.set.table(definition);
  const blank = { name: '', delflag: '0', epid: call.set.profile.epid, optime: '', ...saving.defaults };
  const sent = Object.fromEntries(Object.entries(saving.fields).filter(([, value]) => value !== undefined));
  const merged = { ...(saving.id ? table.get(String(saving.id)) : blank), ...storedFields(sent) } as Row;
  const name = merged.name.trim();
  const entry = { ...merged, name, namepy: searchKey(name) };
  if (!name) throw new Refusal(['名称不能为空', 'The name must not be empty']);
  const isRival = (other: Row) => other.id !== entry.id && (saving.isSibling?.(other, entry) ?? true);
  if (table.all().some((other) => other.name === name && isRival(other))) {
    throw new Refusal(['该名称已存在', 'This name already exists']);
  }
  const { id } = saving.id ? table.change(entry.id, entry) : table.add(entry);
  const sid = 'sid' in entry ? String(entry.sid) : id;
  table.change(id, { sid } as object);
  return { val: id, pk: id, sid };
}
