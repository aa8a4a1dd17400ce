/** "1000" is success; every other code comes with a reason in `mes`. */
export interface CarrierAnswer {
  code: string;
  mes?: string;
}

export const CARRIER_SUCCESS = '1000';

/** The content of the carrier's authorisation page. */
export interface CarrierPage {
  themeColor: string;
  logoImg: string;
  firstAgreement: string;
  firstUrl: string;
  secondAgreement: string;
  secondUrl: string;
}

/** Login with the SIM card's mobile number, verified by the carrier. */
export interface CarrierLogin {
  isAvailable(): boolean;
  setUp(appKey: string, page: CarrierPage): Promise<CarrierAnswer>;
  /** Prefetches the number, so that the carrier's page opens immediately. */
  prePhoneNum(): Promise<CarrierAnswer>;
  /** Shows the carrier's page; `data` is the token for the service. */
  authorise(): Promise<CarrierAnswer & { data?: string }>;
  /** Closes the carrier's page. */
  dismiss(): void;
}
