import { commonNumbers, type Operation } from '@client/contract/operation';

type Numbers = NonNullable<Operation['numbers']>;

const toNumber = (text: string) => {
  const number = text.trim() === '' ? Number.NaN : Number(text);
  return Number.isNaN(number) ? text : number;
};

function convertItems(list: unknown[], numbers: Numbers) {
  let length = 0;
  for (const item of list) {
    if (item === null) continue;
    if (typeof item === 'object') convert(item, numbers);
    list[length++] = typeof item === 'number' ? String(item) : item;
  }
  list.length = length;
}

/** Changes the value in place, because a page of base data has thousands of rows. */
function convert(value: object, numbers: Numbers) {
  if (Array.isArray(value)) return convertItems(value, numbers);
  const record = value as Record<string, unknown>;
  for (const name in record) {
    const field = record[name];
    if (typeof field === 'string') {
      if (name in numbers) record[name] = toNumber(field);
    } else if (typeof field === 'number') {
      if (!(name in numbers)) record[name] = String(field);
    } else if (field === null) delete record[name];
    else if (typeof field === 'object') convert(field, numbers);
  }
}

/**
 * Brings a response into the form that the contract declares: the service may send each value as a number or as text,
 * and null for an empty one.
 */
export function toDeclaredForm<Answer>(answer: Answer, numbers?: Numbers): Answer {
  if (typeof answer !== 'object' || answer === null) return answer;
  const { code } = answer as { code?: unknown };
  convert(answer, numbers ? { ...commonNumbers, ...numbers } : commonNumbers);
  // The result code is not a value of the record. Callers accept both types.
  if (typeof code === 'number') (answer as { code?: unknown }).code = code;
  return answer;
}
