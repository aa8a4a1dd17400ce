import type { Id } from '@client/contract/session';

/** The props through which `FormItem` binds a control. */
export interface ControlProps<Value, Reported = Value | undefined> {
  value?: Value | null;
  onChange?(value: Reported): void;
}

/** A record that a select field holds. */
export interface Entity {
  id: Id;
  name: string;
}

export type EntityValue = Entity | readonly Entity[];

/** The value of an entity field as a list. */
export const normalizeStyleValue = <Item>(value: Item | readonly Item[] | null | undefined): Item[] =>
  value === undefined || value === null ? [] : ([value].flat() as Item[]);

/** A choice as the value of an entity field: the list, or its first element. */
export const toStyleFormOutput = <Item>(list: readonly Item[] | undefined, isMulti?: boolean) =>
  isMulti ? (list ?? []) : list?.[0];

export type ToggleValue = number | string | boolean;

/** How a toggle stores its state: 1 and 0, "1" and "0", or true and false. */
export type ToggleType = 'number' | 'string' | 'boolean';

/** A value of another type than `valueType` is on when it is truthy, so the text "0" is on under "number". */
export function isToggleOn(value: unknown, valueType: ToggleType): boolean {
  if (valueType === 'string' && typeof value === 'string') return value === '1';
  if (valueType === 'number' && typeof value === 'number') return value === 1;
  return Boolean(value);
}

export function toggleValueOf(isOn: boolean, valueType: ToggleType): ToggleValue {
  if (valueType === 'number') return Number(isOn);
  return valueType === 'string' ? String(Number(isOn)) : isOn;
}
