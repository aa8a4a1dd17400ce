/*
 * Covers starting, logging in and scanning. Pages shown before login are marked `loggedOut`, and
 * `Launch` is reached by a plain `goTo` with no route.
 */
import { BillType } from '../../src/billing/BillType';
import { type RouteSamples } from './RouteSample';

/**
 * The picture is inline as a data URL, so showing it needs no image request.
 */
const PICTURE =
  'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="90" height="120"><rect width="90" height="120" fill="teal"/></svg>';

export const launchSamples: RouteSamples = {
  ImageBrowser: { params: { medias: [{ photo: PICTURE, selected: false }] } },
  industry: { loggedOut: true, login: '13800000007' },
  Launch: { loggedOut: true, open: ({ client }) => client.goTo() },
  Login: { loggedOut: true },
  MixScan: {},
  PhoneLogin: { loggedOut: true },
  PrivacyPolicy: { loggedOut: true },
  Scan: {},
  ScanBilling: { startsEmpty: true, params: { billType: BillType.check, bottomHidden: true } },
  ServiceContract: { loggedOut: true },
};
