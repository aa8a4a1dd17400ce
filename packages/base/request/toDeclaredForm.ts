import { commonNumbers, type NumberRule, type Operation } from '@client/contract/operation';

type Numbers = NonNullable<Operation['numbers']>;

/** Text that is no number stays, so that it can be seen. */
function toNumber(value: string | number) {
  const number = String(value).trim() === '' ? Number.NaN : Number(value);
  return Number.isNaN(number) ? value : number;
}

const convertValue = (value: string | number, rule: NumberRule | undefined) => {
  if (rule) return typeof rule === 'function' ? rule(value) : toNumber(value);
  return typeof value === 'number' ? String(value) : value;
};

function convertItems(list: unknown[], numbers: Numbers, rule?: NumberRule) {
  let length = 0;
  for (const item of list) {
    if (item === null) continue;
    if (typeof item === 'object') convert(item, numbers);
    list[length++] = typeof item === 'string' || typeof item === 'number' ? convertValue(item, rule) : item;
  }
  list.length = length;
}

/** Changes the value in place, because a page of base data has thousands of rows. */
function convert(value: object, numbers: Numbers) {
  if (Array.isArray(value)) return convertItems(value, numbers);
  const record = value as Record<string, unknown>;
  for (const name in record) {
    const field = record[name];
    if (typeof field === 'string' || typeof field === 'number') {
      const converted = convertValue(field, numbers[name]);
      if (converted !== field) record[name] = converted;
    } else if (field === null && numbers[name] === 'sum') record[name] = 0;
    else if (field === null) delete record[name];
    else if (Array.isArray(field)) convertItems(field, numbers, numbers[name]);
    else if (typeof field === 'object') convert(field, numbers);
  }
}

/**
 * Brings a response into the form that the contract declares: the service may send each value as a number or as text,
 * and null for an empty one.
 */
export function toDeclaredForm<Answer>(answer: Answer, numbers?: Numbers): Answer {
  if (typeof answer !== 'object' || answer === null) return answer;
  const record: { code?: unknown } = answer;
  const { code } = record;
  const hadFields = Object.keys(answer).length > 0;
  convert(answer, numbers ? { ...commonNumbers, ...numbers } : commonNumbers);
  // The result code is not a value of the record. Callers accept both types.
  if (typeof code === 'number') record.code = code;
  // Only null values: a success without content, and not an empty response, which is an error.
  else if (hadFields && Object.keys(answer).length === 0) record.code = 0;
  return answer;
}
