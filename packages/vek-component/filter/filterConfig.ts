import type { Entity, ToggleType } from '../form/fieldValues';
import type { FormValues } from '../form/formSnapshot';
import type { TextRange } from '../form/numberForms';
import type { FormInstance } from '../form/useCustomForm';
import { compareFilterConfigOrder } from './filterPanel';
import type { FilterFieldPlace, ListFilterConfig } from './ListFilterStore';

/** "cutomer" is the customer picker. */
export type EntityFilterType =
  'shop' | 'staff' | 'style' | 'brand' | 'provider' | 'color' | 'size' | 'customerType' | 'cutomer';

/** One field of a list's filter. */
export interface FilterConfig {
  /** The key of the field's value, and of its request parameter. */
  name: string;
  label: string;
  type: 'input' | 'switch' | 'select' | 'range' | 'custom' | EntityFilterType;
  /** A range takes one text for each end. */
  placeholder?: string | TextRange;
  searchPlaceholder?: string;
  isMulti?: boolean;
  /** False: the user can change the value but not clear it. */
  allowEmpty?: boolean;
  showCheckbox?: boolean;
  valueType?: ToggleType;
  options?: readonly Entity[];
  /** The value at the start and after a reset. */
  initialValue?: unknown;
  /** The text for the value of a "custom" field. */
  showValue?(value: unknown): string | undefined;
  /** The field's place until the user arranges the filter. */
  filterConfig?: FilterFieldPlace;
}

/** The props that the bar and the panel share. */
export interface FilterProps {
  configs: readonly FilterConfig[];
  /** The page's instance from `useCustomForm`. */
  form: FormInstance<FormValues>;
  value?: FormValues;
  /** Receives one changed field from the bar, and all fields from the panel. Merge them into `value`. */
  onChange?(values: FormValues): void;
  /** The key under which the user's arrangement is stored. */
  saveKey?: string;
  /** Opens the page's picker for a "custom" field. */
  handleClickCell?(name: string, setValue: (value: unknown) => void): void;
}

/** The fields in display order, with the user's saved places. Fields that are new since then come last. */
export function arrangeConfigs(
  configs: readonly FilterConfig[],
  saved: ListFilterConfig | undefined,
): FilterConfig[] {
  return configs
    .map((config) => {
      if (!saved) return config;
      return {
        ...config,
        filterConfig: saved[config.name] ?? { showInMainList: config.filterConfig?.showInMainList },
      };
    })
    .sort(compareFilterConfigOrder);
}
