import { ignore, type RouteSamples } from './RouteSample';

export const accountSamples: RouteSamples = {
  AccountAuthList: {},
  AuthcodeDetailsPro: {},
  AuthcodeManager: {},
  AuthcodeManagerPro: {},
  BindStaff: {},
  BindStaffPro: {},
  LogUpload: {},
  PersonalCenter: {},
  SellerAuthAdd: { params: { epid: '7001', completeHandler: ignore } },
  SellerAuthList: {},
};
