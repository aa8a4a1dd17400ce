import type {
  FormLoad,
  FormSave,
  ListParams,
  ListResult,
  Operation,
  RecordResult,
  SaveResult,
} from '@client/contract/operation';
import type { AccountSet, TableDefinition } from './AccountSet';
import { type Answering, answer, type Call } from './answer';
import { type AmountRight, hiddenFields, type Right, requireRight } from './rights';
import { listOf, type Selection } from './selectRows';
import type { Stored } from './Table';

interface RecordOps<Listed extends object, Form extends object> {
  list: Operation<ListParams, ListResult<Listed>>;
  load: Operation<FormLoad, RecordResult<Form>>;
  save: Operation<FormSave<Partial<Form>>, SaveResult>;
  disable: Operation<{ pk: string }>;
  enable: Operation<{ pk: string }>;
}

interface RecordKind<Row extends Stored, Listed extends object, Form extends object> {
  table: TableDefinition<Row>;
  /** The list rows, as returned to the client. `params` are those of the list request. */
  listed: (set: AccountSet, params: object) => Listed[];
  selection?: Selection<Listed> | ((params: object) => Selection<Listed>);
  /** The rights to see amounts of the list rows. */
  amounts?: Partial<Record<keyof Listed & string, AmountRight>>;
  /** The record of the edit form. */
  form: (row: Row, set: AccountSet, call: Call) => Form;
  /** Fields that the service computes on save, in addition to those sent. It may refuse the save. */
  derived?: (row: Row, set: AccountSet, call: Call) => Partial<Row>;
  /** `before` is the record as it was. A new one has none. */
  onSaved?: (row: Row, call: Call, before?: Row) => void;
  /** Called before a record is disabled. It may refuse. */
  onDisabling?: (row: Row, call: Call) => void;
  /** Called after records were saved, disabled or enabled. */
  onChanged?: (call: Call) => void;
  /** The defaults of a new record. */
  blank: (set: AccountSet) => Omit<Row, 'id'>;
  /** `disable` also covers enabling, and defaults to `edit`. */
  rights?: { add: Right; edit: Right; disable?: Right };
}

/** The fields to store from a form: scalars become trimmed strings, and looked-up fields are dropped. */
export const storedFields = (form: object) =>
  Object.fromEntries(
    Object.entries(form)
      .filter(([name]) => !['pk', 'id', 'action'].includes(name) && !name.startsWith('show_'))
      .map(([name, value]) => [name, typeof value === 'object' ? value : String(value).trim()]),
  );

/** Builds the list, load, save, disable and enable handlers for one kind of record. */
export function recordAnswers<
  Row extends Stored & { delflag: string },
  Listed extends object,
  Form extends object,
>(
  ops: RecordOps<Listed, Form>,
  {
    table,
    listed,
    selection,
    amounts = {},
    form,
    derived,
    onSaved,
    onDisabling,
    onChanged,
    blank,
    rights,
  }: RecordKind<Row, Listed, Form>,
): Answering[] {
  const setDisabled = (delflag: string) => (params: { pk: string }, call: Call) => {
    requireRight(call, rights?.disable ?? rights?.edit);
    const rows = call.set.table(table);
    for (const id of params.pk.split(',')) {
      if (delflag === '1') onDisabling?.(rows.get(id), call);
      rows.change(id, { delflag } as Partial<Row>);
    }
    onChanged?.(call);
    return {};
  };
  return [
    answer(ops.list, (params, call) =>
      listOf(listed(call.set, params), params, {
        ...(typeof selection === 'function' ? selection(params) : selection),
        hidden: hiddenFields(call, amounts),
      }),
    ),
    answer(ops.load, ({ pk }, call) => form(call.set.table(table).get(pk), call.set, call)),
    answer(ops.save, ({ pk, jsonparam }, call) => {
      const { set } = call;
      requireRight(call, pk ? rights?.edit : rights?.add);
      const rows = set.table(table);
      const fields = storedFields(jsonparam as object) as Partial<Row>;
      const before = pk ? rows.get(pk) : undefined;
      const changed = { ...(before ?? (blank(set) as Row)), ...fields };
      const complete = { ...changed, ...derived?.(changed, set, call) };
      const saved = pk ? rows.change(pk, complete) : rows.add(complete);
      onSaved?.(saved, call, before);
      onChanged?.(call);
      return { val: saved.id, pk: saved.id };
    }),
    answer(ops.disable, setDisabled('1')),
    answer(ops.enable, setDisabled('0')),
  ];
}
