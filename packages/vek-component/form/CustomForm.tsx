import { BaseSelectForm, type SelectFieldLook } from './BaseSelectForm';
import { type ControlProps, normalizeStyleValue } from './fieldValues';

interface CustomFormProps<Value> extends ControlProps<Value, unknown>, SelectFieldLook {
  isMulti?: boolean;
  /** Opens the page's own picker. Whatever it passes to `setValue` becomes the value. */
  onClickCell?(setValue: (value: unknown) => void): void;
  /** The text for a value that is set. By default, the name of the first entity. */
  showValue?(value: Value): string | undefined;
}

export function CustomForm<Value>({
  value,
  onChange,
  isMulti,
  onClickCell,
  showValue,
  ...field
}: CustomFormProps<Value>) {
  const [first] = normalizeStyleValue(value) as { name?: string }[];
  const isSet = value !== undefined && value !== null;
  return (
    <BaseSelectForm
      {...field}
      value={isSet && showValue ? showValue(value) : first?.name}
      onPress={() => onClickCell?.((chosen) => onChange?.(chosen))}
      onClear={() => onChange?.(isMulti ? [] : undefined)}
    />
  );
}
