import type { ComponentType } from 'react';
import { FormItemType } from '../formItem';
import { ClickItemCell } from './ClickItemCell';
import type { FormCellProps } from './FormCellProps';
import { InputItemCell } from './InputItemCell';
import { SwitchItemCell } from './SwitchItemCell';

const notWritten = (type: FormItemType) => () => {
  throw new Error(`The cell of "${FormItemType[type]}" is not written yet`);
};

export const itemCells: Record<FormItemType, ComponentType<FormCellProps>> = {
  [FormItemType.input]: InputItemCell,
  [FormItemType.choose]: notWritten(FormItemType.choose),
  [FormItemType.push]: notWritten(FormItemType.push),
  [FormItemType.click]: ClickItemCell,
  [FormItemType.dropDown]: notWritten(FormItemType.dropDown),
  [FormItemType.multiSelectDropDown]: notWritten(FormItemType.multiSelectDropDown),
  [FormItemType.date]: notWritten(FormItemType.date),
  [FormItemType.switch]: SwitchItemCell,
  [FormItemType.textarea]: notWritten(FormItemType.textarea),
  [FormItemType.multiRowInput]: notWritten(FormItemType.multiRowInput),
  [FormItemType.pictures]: notWritten(FormItemType.pictures),
  [FormItemType.qrcodes]: notWritten(FormItemType.qrcodes),
  [FormItemType.idCard]: notWritten(FormItemType.idCard),
  [FormItemType.contacts]: notWritten(FormItemType.contacts),
  [FormItemType.staffCommissionRule]: notWritten(FormItemType.staffCommissionRule),
};
