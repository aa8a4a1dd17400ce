import { notBuilt, type RouteTable } from './route';

export const accountRoutes = {
  AccountAuthList: notBuilt,
  AuthcodeManager: notBuilt,
  AuthcodeManagerPro: notBuilt,
  AuthcodeDetailsPro: notBuilt,
  BindStaff: notBuilt,
  BindStaffPro: notBuilt,
  SellerAuthAdd: notBuilt,
  SellerAuthList: notBuilt,
  AuthDevicePage: notBuilt,
  PasswordModifySeller: notBuilt,
  PersonalSettingScreen: notBuilt,
  ParamSetting: notBuilt,
} satisfies RouteTable;
