/*
 * Renders one filter field: a form item around the control that fits the field's type. `controlOf`
 * builds the props that the controls share, then picks the control by type. An edit is reported as
 * an object with the field's name as its key, through the handler from `buildItemChangeHandler`. A
 * compact field sets `noStyle` on the form item and shows the label inside the control instead.
 */
import type { ComponentType } from 'react';
import { CustomForm } from '../form/CustomForm';
import * as entityForms from '../form/entityForms';
import { FormItem } from '../form/Form';
import { InputForm } from '../form/InputForm';
import { RangeInputForm } from '../form/numberForms';
import { SelectForm } from '../form/SelectForm';
import { CheckForm, SwitchForm } from '../form/toggleForms';
import type { EntityFilterType, FilterConfig, FilterProps } from './filterConfig';
import { buildItemChangeHandler } from './filterPanel';

/**
 * The record type demands an entry for each entity type, so a new member of `EntityFilterType`
 * does not compile until it has a form here.
 */
const ENTITY_FORMS: Record<EntityFilterType, ComponentType<entityForms.EntityFormProps>> = {
  shop: entityForms.ShopForm,
  staff: entityForms.StaffForm,
  style: entityForms.StyleForm,
  brand: entityForms.BrandForm,
  provider: entityForms.ProviderForm,
  color: entityForms.ColorSelectForm,
  size: entityForms.SizeSelectForm,
  customerType: entityForms.CustomerTypeSelectForm,
  cutomer: entityForms.CustomerForm,
};

interface FilterFieldProps extends Pick<FilterProps, 'onChange' | 'handleClickCell'> {
  config: FilterConfig;
  /** A small control without a label, which shows the label as its placeholder. */
  isCompact?: boolean;
}

function controlOf({ config, isCompact, onChange: report, handleClickCell }: FilterFieldProps) {
  const { name, label, type, isMulti, valueType } = config;
  // Without a callback this handler does nothing. The panel passes none, so its edits stay in the
  // form until they are confirmed.
  const onChange = buildItemChangeHandler<unknown>(name, report);
  const own = typeof config.placeholder === 'string' ? config.placeholder : undefined;
  const field = {
    onChange,
    placeholder: isCompact ? label : own,
    size: isCompact ? 'small' : 'medium',
  } as const;
  // A missing `allowEmpty` counts as clearable; an explicit false turns `showClear` off.
  const select = { ...field, showClear: config.allowEmpty !== false };

  switch (type) {
    case 'input':
      return <InputForm {...field} accessibilityLabel={label} />;
    case 'switch':
      if (isCompact) return <CheckForm title={label} valueType={valueType} onChange={onChange} />;
      return <SwitchForm accessibilityLabel={label} valueType={valueType} onChange={onChange} />;
    case 'range': {
      const ends = typeof config.placeholder === 'object' ? config.placeholder : undefined;
      // This placeholder must follow the spread to replace the shared text. A compact range
      // labelled "Price" with the ends { start: 'Min', end: 'Max' } gets { start: 'Price', end:
      // 'Max' }.
      return <RangeInputForm {...field} placeholder={isCompact ? { ...ends, start: label } : ends} />;
    }
    case 'select':
      return <SelectForm {...select} options={config.options} />;
    case 'custom':
      return (
        <CustomForm
          {...select}
          isMulti={isMulti}
          showValue={config.showValue}
          onClickCell={(setValue) => handleClickCell?.(name, setValue)}
        />
      );
    default: {
      // The cases above leave only entity types, which is what lets the compiler accept this
      // lookup.
      const EntityForm = ENTITY_FORMS[type];
      const { searchPlaceholder, showCheckbox } = config;
      return (
        <EntityForm
          {...select}
          isMulti={isMulti}
          searchPlaceholder={searchPlaceholder}
          showCheckbox={showCheckbox}
        />
      );
    }
  }
}

/** The form item of one filter field. */
export function FilterField(props: FilterFieldProps) {
  return (
    <FormItem name={props.config.name} label={props.config.label} noStyle={props.isCompact}>
      {controlOf(props)}
    </FormItem>
  );
}
