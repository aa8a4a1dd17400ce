/*
 * Opens the account, staff and authorization pages; two of them are reached by a tap in the list
 * before them.
 */
import { ignore, type RouteSamples, type Surroundings } from './RouteSample';

/** The list passes the mobile that was pressed through its store. */
const ofFirstMobile = (route: 'AuthcodeManager' | 'AuthcodeManagerPro') => ({
  async open({ client }: Surroundings) {
    await client.navigate({ route });
    // The tap goes by the text on screen, where the mobile is grouped into 3, 4 and 4 digits.
    await client.tap('138 0000 0001');
  },
});

export const accountSamples: RouteSamples = {
  AccountAuthList: ofFirstMobile('AuthcodeManager'),
  AuthcodeDetailsPro: ofFirstMobile('AuthcodeManagerPro'),
  AuthcodeManager: {},
  AuthcodeManagerPro: {},
  BindStaff: {},
  BindStaffPro: {},
  LogUpload: {},
  PersonalCenter: {},
  SellerAuthAdd: { params: { epid: '7001', completeHandler: ignore } },
  SellerAuthList: {},
};
