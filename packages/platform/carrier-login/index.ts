import type { CarrierLogin } from './types';

const unavailable = async () => ({
  code: 'unavailable',
  mes: 'carrier login is not available on this device',
});

/** No build of the client carries a carrier's library yet. */
export const carrierLogin: CarrierLogin = {
  isAvailable: () => false,
  setUp: unavailable,
  prePhoneNum: unavailable,
  authorise: unavailable,
  dismiss() {},
};
