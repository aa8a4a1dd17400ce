import { DropDownBase } from './dropDownBase';

/** The drop-down under the name that lists with a header use. */
export const DropDown = DropDownBase;
