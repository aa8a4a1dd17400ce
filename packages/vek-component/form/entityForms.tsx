/*
 * Builds the entity fields from one factory, each with its own select preset, placeholder and way
 * of showing the choice. The value is turned into a list on the way in, the select page works on
 * that list, and the answer is turned back into a list or a single entity on the way out. Clearing
 * takes the same way out with an empty list.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { SelectConfig } from '../select/SelectConfig';
import * as presets from '../select/selectConfigs';
import { showSelectPage } from '../select/showSelectPage';
import { BaseSelectForm, type SelectFieldLook } from './BaseSelectForm';
import {
  type ControlProps,
  type Entity,
  type EntityValue,
  normalizeStyleValue,
  toStyleFormOutput,
} from './fieldValues';

export interface EntityFormProps extends ControlProps<EntityValue>, SelectFieldLook {
  /** The value is a list, and several entities can be chosen. */
  isMulti?: boolean;
  /** The title of the select page. */
  title?: string;
  searchPlaceholder?: string;
  showCheckbox?: boolean;
}

/**
 * A missing entry in the list gives an empty name instead of an error.
 */
const allNames = (selection: Entity[]) => selection.map((entity) => entity?.name).join(',');

/** Builds a field that picks its entities on the select page. The preset supplies the default title and search text. */
function entityForm(
  preset: SelectConfig,
  placeholderKey: TextKey,
  textOf: (selection: Entity[]) => string = allNames,
) {
  return function EntityForm({
    value,
    onChange,
    isMulti,
    title,
    searchPlaceholder,
    showCheckbox,
    ...field
  }: EntityFormProps) {
    const selection = normalizeStyleValue(value);
    // An empty choice becomes [] with `isMulti` and undefined without it. A single field keeps
    // only the first entity chosen.
    const report = (chosen: Entity[]) => onChange?.(toStyleFormOutput(chosen, isMulti));
    // Later spreads win, so the caller's texts replace the preset's. An empty `title` or
    // `searchPlaceholder` keeps the preset's, and the other search settings survive because
    // `searchConfig` is merged and not replaced.
    const open = () =>
      showSelectPage({
        ...preset,
        ...(title && { title }),
        searchConfig: {
          ...preset.searchConfig,
          ...(searchPlaceholder && { placeholder: searchPlaceholder }),
        },
        value: selection,
        isMultiSelect: isMulti,
        showCheckbox,
        onChange: report,
      });
    // The placeholder is passed as a key and looked up at render, not once when the module loads.
    return (
      <BaseSelectForm
        {...field}
        placeholder={field.placeholder ?? i18n.t(placeholderKey)}
        value={textOf(selection)}
        onPress={open}
        onClear={() => report([])}
      />
    );
  };
}

/**
 * The factory must be called at module level: a call during a render would make a new component
 * type each time, and React would remount the field.
 */
export const ShopForm = entityForm(presets.SHOP_SELECT_CONFIG, 'selectHint');
export const StaffForm = entityForm(presets.STAFF_SELECT_CONFIG, 'selectHint');
export const StyleForm = entityForm(presets.STYLE_SELECT_CONFIG, 'styleFieldHint');
export const BrandForm = entityForm(presets.BRAND_SELECT_CONFIG, 'brandField');
export const ProviderForm = entityForm(presets.PROVIDER_SELECT_CONFIG, 'supplier');
export const ColorSelectForm = entityForm(presets.COLOR_SELECT_CONFIG, 'colorFieldHint');
export const SizeSelectForm = entityForm(presets.SIZE_SELECT_CONFIG, 'sizeFieldHint');
export const CustomerTypeSelectForm = entityForm(
  presets.CUSTOMER_TYPE_SELECT_CONFIG,
  'customerCategoryPlaceholder',
);
/**
 * Shows just the first name even when several customers are chosen; the value still holds them
 * all. With no customer the text is '', which brings up the placeholder.
 */
export const CustomerForm = entityForm(
  presets.CUSTOMER_SELECT_CONFIG,
  'customerFieldHint',
  ([first]) => first?.name ?? '',
);
