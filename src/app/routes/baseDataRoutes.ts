import type { PickedCode, PickedColorOrSize, PickerParams } from '@/components/entity-picker/PickerParams';
import type { FormValue } from '@/components/form-edit/formItem';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BrandSelect: PickerParams;
    CategoryMultiCheck: {
      selectedItems: PickedCode[];
      callback: (result: { selectedItems: PickedCode[] }) => void;
    };
    CitySelect: PickerParams;
    /** `editType`: 0 for colours, 1 for sizes. */
    ColorSizeEdit: { editType: 0 | 1; ids?: FormValue; callback: (chosen: PickedColorOrSize[]) => void };
  }
}

export const baseDataRoutes = defineRoutes({
  BrandDiscountEditScreen: notBuilt,
  BrandSelect: notBuilt,
  CategoryMultiCheck: notBuilt,
  CitySelect: notBuilt,
  ColorSizeEdit: notBuilt,
  ColorSizeGroupEdit: notBuilt,
  PriceTypeEdit: notBuilt,
  UnitEdit: notBuilt,
  UnitSelectManage: notBuilt,
});
