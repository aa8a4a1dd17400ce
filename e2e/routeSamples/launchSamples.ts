import { BillType } from '../../src/billing/BillType';
import { type RouteSamples } from './RouteSample';

export const launchSamples: RouteSamples = {
  ImageBrowser: { params: { medias: [] } },
  industry: {
    loggedOut: true,
    async open({ client }) {
      await client.logIn('13800000007');
      await client.goTo({ route: 'industry' });
    },
  },
  Launch: { loggedOut: true, open: ({ client }) => client.goTo() },
  Login: { loggedOut: true },
  MixScan: {},
  PhoneLogin: { loggedOut: true },
  PrivacyPolicy: { loggedOut: true },
  Scan: {},
  ScanBilling: { params: { billType: BillType.check, bottomHidden: true } },
  ServiceContract: { loggedOut: true },
};
