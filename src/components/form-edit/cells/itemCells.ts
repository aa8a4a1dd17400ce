/*
 * Maps each item type to the component that renders it. All of them take the same `FormCellProps`,
 * so a form can look up a cell and render it without knowing which kind it is.
 */
import type { ComponentType } from 'react';
import { FormItemType } from '../formItem';
import { ChooseItemCell } from './ChooseItemCell';
import { ClickItemCell } from './ClickItemCell';
import { ContactsItemCell } from './ContactsItemCell';
import { DateItemCell } from './DateItemCell';
import { DropDownItemCell } from './DropDownItemCell';
import type { FormCellProps } from './FormCellProps';
import { IdCardItemCell } from './IdCardItemCell';
import { InputItemCell } from './InputItemCell';
import { MultiRowItemCell } from './MultiRowItemCell';
import { MultiSelectItemCell } from './MultiSelectItemCell';
import { PicturesItemCell } from './PicturesItemCell';
import { QRCodesItemCell } from './QRCodesItemCell';
import { RuleItemCell } from './RuleItemCell';
import { SwitchItemCell } from './SwitchItemCell';
import { TextareaItemCell } from './TextareaItemCell';

/**
 * The record covers the whole enum, so a new `FormItemType` does not compile until it has a cell
 * here. `choose` and `push` share one cell. There is no entry for an item without a type, so the
 * caller has to apply the default before the lookup.
 */
export const itemCells: Record<FormItemType, ComponentType<FormCellProps>> = {
  [FormItemType.input]: InputItemCell,
  [FormItemType.choose]: ChooseItemCell,
  [FormItemType.push]: ChooseItemCell,
  [FormItemType.click]: ClickItemCell,
  [FormItemType.dropDown]: DropDownItemCell,
  [FormItemType.multiSelectDropDown]: MultiSelectItemCell,
  [FormItemType.date]: DateItemCell,
  [FormItemType.switch]: SwitchItemCell,
  [FormItemType.textarea]: TextareaItemCell,
  [FormItemType.multiRowInput]: MultiRowItemCell,
  [FormItemType.pictures]: PicturesItemCell,
  [FormItemType.qrcodes]: QRCodesItemCell,
  [FormItemType.idCard]: IdCardItemCell,
  [FormItemType.contacts]: ContactsItemCell,
  [FormItemType.staffCommissionRule]: RuleItemCell,
};
