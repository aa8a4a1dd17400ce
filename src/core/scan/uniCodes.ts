import type { UniCodeBill } from '@client/contract/scan';

/** The field in which a bill line carries its unique codes. */
export const UNI_CODE_KEY = '_fromUniCode';

/** Server bill types that hand a piece to a customer: the sales bill and the delivery. */
const SELLING_TYPES = ['21', '28'];

/** The unique codes in a field of a line: a list, or a text of codes joined by ",". */
export function uniCodesOf(line: object, key = UNI_CODE_KEY): string[] {
  const value: unknown = Reflect.get(line, key);
  if (Array.isArray(value)) return value;
  return typeof value === 'string' && value ? value.split(',') : [];
}

export const isReturnBill = ({ isReturn }: UniCodeBill): boolean => String(isReturn) === '1';

/** Whether the latest sale in a piece's history still stands. */
export function isSold(history: readonly UniCodeBill[]): boolean {
  const sale = history.find(({ billTypeId }) => SELLING_TYPES.includes(String(billTypeId)));
  return sale !== undefined && !isReturnBill(sale);
}
