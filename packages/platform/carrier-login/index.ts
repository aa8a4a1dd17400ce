import type { CarrierLogin } from './types';

const unavailable = async () => ({
  code: 'unavailable',
  mes: 'carrier login is not available on this device',
});

/** No build includes a carrier SDK yet. */
export const carrierLogin: CarrierLogin = {
  isAvailable: () => false,
  setUp: unavailable,
  prePhoneNum: unavailable,
  authorise: unavailable,
  dismiss() {},
};
