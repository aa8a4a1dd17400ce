import { comparer, toJS } from 'mobx';
import { useLayoutEffect, useRef } from 'react';
import type { FormValues } from '../form/formSnapshot';
import type { FilterProps } from './filterConfig';

/**
 * Starts the form's fields at their initial values and copies the page's `value` into them. Only fields that the
 * page has changed are written, so a re-render keeps the edits in an open panel. Returns `value` as plain data.
 */
export function useFilterValues({ form, configs, value = {} }: FilterProps): FormValues {
  const values = Object.fromEntries(Object.entries(value).map(([name, one]) => [name, toJS(one)]));
  const previous = useRef<FormValues>({});

  useLayoutEffect(() => {
    const held = form.getFieldsValue(true);
    const before = previous.current;
    previous.current = values;
    const fields = configs.flatMap(({ name, initialValue }) => {
      const isChanged = name in values !== name in before || !comparer.structural(values[name], before[name]);
      if (isChanged) return { name, value: values[name] };
      return initialValue !== undefined && !(name in held) ? { name, value: initialValue } : [];
    });
    if (fields.length > 0) form.setFields(fields);
  });

  return values;
}
