/** "1000" is success; every other code comes with a reason in `mes`. */
export interface CarrierAnswer {
  code: string;
  mes?: string;
}

export const CARRIER_SUCCESS = '1000';

/** What the carrier's own page shows. */
export interface CarrierPage {
  themeColor: string;
  logoImg: string;
  firstAgreement: string;
  firstUrl: string;
  secondAgreement: string;
  secondUrl: string;
}

/** Login with the mobile number of the SIM card, which the carrier vouches for. */
export interface CarrierLogin {
  isAvailable(): boolean;
  setUp(appKey: string, page: CarrierPage): Promise<CarrierAnswer>;
  /** Finds out the number in advance, so that the carrier's page opens at once. */
  prePhoneNum(): Promise<CarrierAnswer>;
  /** Shows the carrier's page; `data` is the token for the service. */
  authorise(): Promise<CarrierAnswer & { data?: string }>;
  /** Closes the carrier's page. */
  dismiss(): void;
}
