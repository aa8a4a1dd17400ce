import type { ServerResult } from '@client/contract/operation';
import { Dice } from './random';

/** The hosted service does not always send the same type, so the local service can imitate what it may send. */
interface Form {
  scalars?: 'numbers' | 'texts';
  /** What is sent for an empty text. */
  empty?: 'null' | 'nothing';
  withoutCode?: boolean;
}

const forms = {
  numbers: { scalars: 'numbers' },
  texts: { scalars: 'texts' },
  nulls: { empty: 'null' },
  sparse: { empty: 'nothing' },
  nocode: { withoutCode: true },
} satisfies Record<string, Form>;

/** Numbers that keep their value as a JavaScript number. Codes with leading zeros stay texts. */
const NUMERIC = /^-?(0|[1-9]\d{0,14})(\.\d{1,6})?$/;

function convert(value: unknown, form: Form): unknown {
  if (typeof value === 'string') {
    return form.scalars === 'numbers' && NUMERIC.test(value) ? Number(value) : value;
  }
  if (typeof value === 'number') return form.scalars === 'texts' ? String(value) : value;
  if (Array.isArray(value)) return value.map((item) => convert(item, form));
  if (typeof value !== 'object' || value === null) return value;
  const fields = Object.entries(value).flatMap(([name, field]) => {
    if (!form.empty || (field !== '' && field !== null && field !== undefined)) {
      return [[name, convert(field, form)]];
    }
    return form.empty === 'null' ? [[name, null]] : [];
  });
  return Object.fromEntries(fields);
}

/** Sends responses in one of the forms that the hosted service may use. */
export class AnswerForm {
  private readonly dice?: Dice;
  private readonly form: Form = {};

  /** The name "mixed" chooses a form for each response, and may be followed by ":" and a seed. */
  constructor(name: string) {
    if (name.startsWith('mixed')) this.dice = new Dice(name);
    else if (name in forms) this.form = forms[name as keyof typeof forms];
    else throw new Error(`There is no form "${name}": use ${Object.keys(forms).join(', ')} or mixed.`);
  }

  apply(answer: ServerResult): ServerResult {
    const form = this.dice ? this.choose(this.dice) : this.form;
    const { code, ...fields } = convert(JSON.parse(JSON.stringify(answer)), form) as ServerResult;
    return form.withoutCode && Number(code) === 0 && Object.keys(fields).length > 0
      ? fields
      : { code, ...fields };
  }

  private choose(dice: Dice): Form {
    return {
      scalars: dice.pick([undefined, 'numbers', 'texts']),
      empty: dice.pick([undefined, 'null', 'nothing']),
      withoutCode: dice.chance(0.3),
    };
  }
}
