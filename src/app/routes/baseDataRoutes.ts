import { notBuilt, type RouteTable } from './route';

export const baseDataRoutes = {
  BrandDiscountEditScreen: notBuilt,
  BrandSelect: notBuilt,
  CategoryMultiCheck: notBuilt,
  CitySelect: notBuilt,
  ColorSizeEdit: notBuilt,
  ColorSizeGroupEdit: notBuilt,
  PriceTypeEdit: notBuilt,
  UnitEdit: notBuilt,
  UnitSelectManage: notBuilt,
} satisfies RouteTable;
