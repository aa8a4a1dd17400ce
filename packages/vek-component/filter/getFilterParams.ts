import { type Entity, isToggleOn, normalizeStyleValue } from '../form/fieldValues';
import type { FormValues } from '../form/formSnapshot';
import type { TextRange } from '../form/numberForms';
import type { FilterConfig } from './filterConfig';

type ParamConfig = Pick<FilterConfig, 'name' | 'type' | 'isMulti' | 'valueType'>;

const idsOf = (value: unknown) =>
  normalizeStyleValue(value as Entity[])
    .map(({ id }) => id)
    .join(',') || undefined;

function paramsOf({ name, type, isMulti }: ParamConfig, value: unknown): FormValues {
  if (type === 'custom' && Array.isArray(value)) return { [name]: idsOf(value) };
  if (type === 'input' || type === 'switch' || type === 'custom') return { [name]: value };
  if (type === 'range') {
    const { start, end } = (value ?? {}) as TextRange;
    // A cleared end is an empty text, which must not be sent as a bound.
    return { [`${name}1`]: start === '' ? undefined : start, [`${name}2`]: end === '' ? undefined : end };
  }
  return { [name]: isMulti ? idsOf(value) : (value as Entity | null)?.id };
}

/** Turns filter values into request parameters. Values that are unset or have no config give none. */
export function getFilterParams({
  values = {},
  configs,
}: {
  values?: FormValues;
  configs: readonly ParamConfig[];
}): FormValues {
  const params = Object.entries(values).flatMap(([name, value]) => {
    const config = configs.find((one) => one.name === name);
    return config && value !== undefined ? Object.entries(paramsOf(config, value)) : [];
  });
  // Drops undefined parameters and copies records.
  return JSON.parse(JSON.stringify(Object.fromEntries(params)));
}

/** How many fields narrow the list. */
export const countSetFilters = (values: FormValues, configs: readonly ParamConfig[]): number =>
  configs.filter((config) => {
    const value = values[config.name];
    if (config.type === 'switch') return isToggleOn(value, config.valueType ?? 'number');
    return Object.values(paramsOf(config, value)).some((param) => (param ?? '') !== '');
  }).length;
