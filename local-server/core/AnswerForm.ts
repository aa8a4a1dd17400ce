import { syncBaseData } from '@client/contract/baseData';
import { loginOps } from '@client/contract/login';
import type { ServerResult } from '@client/contract/operation';
import { paramOps } from '@client/contract/params';
import { userDataOps } from '@client/contract/userData';
import { Dice } from './random';

/** The hosted service does not always send the same type, so the local service can imitate what it may send. */
interface Form {
  scalars?: 'numbers' | 'texts';
  /** What is sent for an empty text. */
  empty?: 'null' | 'nothing';
  /** Sends the number 0 for an id, a figure or a flag that is empty or "0". */
  zeros?: boolean;
  /** Leaves out the names in the rows of a list: every text that is no key, date, address or number. */
  withoutNames?: boolean;
  withoutCode?: boolean;
}

const forms = {
  numbers: { scalars: 'numbers' },
  texts: { scalars: 'texts' },
  nulls: { empty: 'null' },
  sparse: { empty: 'nothing' },
  zeros: { zeros: true },
  nameless: { withoutNames: true },
  nocode: { withoutCode: true },
} satisfies Record<string, Form>;

/** What the session and the local database consist of always has its names. */
const named = new Set(
  [syncBaseData, ...[loginOps, paramOps, userDataOps].flatMap((table) => Object.values(table))].map(
    ({ id }) => id,
  ),
);

/** Numbers that keep their value as a JavaScript number. Codes with leading zeros stay texts. */
const NUMERIC = /^-?(0|[1-9]\d{0,14})(\.\d{1,6})?$/;
const COUNTED_FIELD = /(id|num|sum|money|count|flag|price|balance|discount|ver)$/i;
/** `show_dwid` is no key, but the name of what `dwid` refers to. */
const KEY_FIELD =
  /^(?!show_).*(ids?|code|pk|key|flag|type|status|state|url|sn|mode|nos?|json|params|version|token|path)$/i;
/** Dates and numbers, lists and objects as text, and addresses. */
const NO_NAME = /^([\d.,:; -]*|[[{].*|https?:.*)$/s;

function convert(value: unknown, form: Form, isInRow = false): unknown {
  if (typeof value === 'string') {
    return form.scalars === 'numbers' && NUMERIC.test(value) ? Number(value) : value;
  }
  if (typeof value === 'number') return form.scalars === 'texts' ? String(value) : value;
  if (Array.isArray(value)) return value.map((item) => convert(item, form, true));
  if (typeof value !== 'object' || value === null) return value;
  const fields = Object.entries(value).flatMap(([name, field]) => {
    const isEmpty = field === '' || field === null || field === undefined;
    if (form.zeros && (isEmpty || field === '0') && COUNTED_FIELD.test(name)) return [[name, 0]];
    if (isEmpty && form.empty) return form.empty === 'null' ? [[name, null]] : [];
    const isName = typeof field === 'string' && !KEY_FIELD.test(name) && !NO_NAME.test(field);
    return form.withoutNames && isInRow && isName ? [] : [[name, convert(field, form, isInRow)]];
  });
  return Object.fromEntries(fields);
}

/** Sends responses in one of the forms that the hosted service may use. */
export class AnswerForm {
  private readonly seed?: string;
  private readonly form: Form = {};

  /** The name "mixed" chooses a form for each operation, and may be followed by ":" and a seed. */
  constructor(name: string) {
    if (name.startsWith('mixed')) this.seed = name;
    else if (name in forms) this.form = forms[name as keyof typeof forms];
    else throw new Error(`There is no form "${name}": use ${Object.keys(forms).join(', ')} or mixed.`);
  }

  apply(answer: ServerResult, operationId: string): ServerResult {
    // The order of the requests has no influence, so that a failure can be repeated.
    const chosen = this.seed ? this.choose(new Dice(`${this.seed} ${operationId}`)) : this.form;
    const form = { ...chosen, withoutNames: chosen.withoutNames && !named.has(operationId) };
    const { code, ...fields } = convert(JSON.parse(JSON.stringify(answer)), form) as ServerResult;
    return form.withoutCode && Number(code) === 0 && Object.keys(fields).length > 0
      ? fields
      : { code, ...fields };
  }

  private choose(dice: Dice): Form {
    return {
      scalars: dice.pick([undefined, 'numbers', 'texts']),
      empty: dice.pick([undefined, 'null', 'nothing']),
      zeros: dice.chance(0.5),
      withoutNames: dice.chance(0.5),
      withoutCode: dice.chance(0.3),
    };
  }
}
