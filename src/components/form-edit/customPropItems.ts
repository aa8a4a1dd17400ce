/*
 * Turns the definitions of custom properties into form items in two steps. `customPropFields`
 * derives key, title, placeholder and options from a definition alone; `customPropItems` adds the
 * cell settings for the kind and the values from a record.
 */
import { i18n } from '@client/base/i18n/i18n';
import { inputRules } from '@client/vek-component/form-edit-cell/InputValidatorType';
import type { CustomerProp, GoodsCustomProp } from '@/core/session/userData';
import { textOf } from './cells/FormCellProps';
import { DropDownType, type FormItem, FormItemType } from './formItem';

/** By `parenttypeid`. */
const KINDS: Partial<Record<string, CustomPropKind>> = { 1: 'number', 2: 'text', 3: 'choice', 4: 'choices' };

export type CustomPropKind = 'number' | 'text' | 'choice' | 'choices';

/** What every form needs to show the custom properties of goods or customers. Unknown kinds are left out. */
export function customPropFields(props: readonly (CustomerProp | GoodsCustomProp)[]) {
  return props.flatMap((prop) => {
    // Ids 3 and "3" both give 'choice'. For an unlisted id, the empty array makes `flatMap` drop
    // the property.
    const kind = KINDS[String(prop.parenttypeid)];
    if (!kind) return [];
    const isTyped = kind === 'number' || kind === 'text';
    // The two property types keep their choices under different names; from here on they are
    // handled alike.
    const options = 'options' in prop ? prop.options : prop.children;
    return {
      kind,
      key: `customizeProps.${prop.code}`,
      title: prop.name,
      placeholder: i18n.t(isTyped ? 'inputOne' : 'selectOne', { name: prop.name }),
      dropdownItems: isTyped ? undefined : options.map(({ sid, name }) => ({ sid, title: name, name })),
    };
  });
}

/**
 * 'number' and 'text' set no type, which leaves them as plain inputs.
 */
const CELLS: Record<CustomPropKind, Partial<FormItem>> = {
  number: { keyboardType: 'numeric', valueCheckProcessHandler: inputRules.moneyAmount },
  text: {},
  choice: { type: FormItemType.dropDown, dropDownType: DropDownType.custom },
  choices: { type: FormItemType.multiSelectDropDown },
};

/** The form items of custom properties, filled from the record. */
export function customPropItems(
  props: readonly CustomerProp[],
  record: Record<string, unknown>,
): Partial<FormItem>[] {
  return customPropFields(props).map(({ kind, ...field }) => {
    // The dotted key is one flat property name of the record, not a path into a nested object.
    const paramValue = textOf(record[field.key]);
    // With "7" under the key and "Red" under its `show_` name, the item shows "Red" and sends "7".
    // Without a `show_` text it shows "7", and without a sent value it shows nothing.
    const value = paramValue && (textOf(record[`show_${field.key}`]) || paramValue);
    return { ...field, ...CELLS[kind], propShowKey: field.key, value, paramValue };
  });
}
