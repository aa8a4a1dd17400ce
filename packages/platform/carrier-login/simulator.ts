import { CARRIER_SUCCESS, type CarrierLogin } from './types';

/** A phone with a SIM card. A test sets the carrier's responses. */
class CarrierLoginSimulator implements CarrierLogin {
  available = true;
  mobile = '13800000001';
  /** If set, subsequent steps return this instead of success. */
  failure?: { code: string; mes?: string };
  /** Whether the carrier's page is open. */
  isShown = false;

  isAvailable = () => this.available;
  setUp = async () => this.answer();
  prePhoneNum = async () => this.answer();

  authorise = async () => {
    this.isShown = true;
    return { ...this.answer(), data: this.failure ? undefined : this.mobile };
  };

  dismiss = () => {
    this.isShown = false;
  };

  private answer() {
    return this.failure ?? { code: CARRIER_SUCCESS };
  }
}

export const carrierLogin = new CarrierLoginSimulator();
