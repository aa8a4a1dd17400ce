import type { DictRow } from '@client/contract/goodsBaseData';
import type { Id } from '@client/contract/session';
import type { PickerRow } from '@/components/entity-picker/pickerRow';

export const BASE_UNIT_KEY = 'unit';

/** A unit as the goods forms keep it. */
export interface GoodsFormUnit {
  key: string;
  unitId: Id;
  unitName: string;
  num: Id;
}

/** A unit as the editor returns it. The base unit comes first. */
export interface UnitSetEntry {
  key: string;
  conversionUnit: Id;
  show_conversionUnit: string;
  /** How many base units one such unit holds. */
  conversionCoefficient: string;
}

export interface UnitSelectManageParams {
  isMultipleUnit?: boolean;
  selectParams: { completeHanlder(rows: PickerRow<DictRow>[], isMultipleUnit: boolean): void };
  manageParams: {
    /** The form's unit-set item, or an empty list if the form has none. */
    units?: { paramValue?: readonly GoodsFormUnit[] } | [];
    /** The style's `specName` text, shown as a reminder. */
    spec?: string;
    completeHandler(units: UnitSetEntry[], isMultipleUnit: boolean): void;
  };
}
