import { DropDownBase } from './dropDownBase';

/** An alias of `DropDownBase`, used by lists with a header. */
export const DropDown = DropDownBase;
