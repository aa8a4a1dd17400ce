/** Fixed values that the client and the service write and read alike. */

/** Application modes; the service grants one in `newLoginMode`. */
export enum AppMode {
  VEK = '0',
  WMS = '1',
  WMS_PRO = '2',
}

/** How a mobile number is authorised for an account. */
export enum AuthType {
  AuthTypeMain = 1,
  AuthTypeSub = 2,
  /** A mobile bound to a staff member, as every login of the professional edition is. */
  ProAuthType = 9,
}

/** Editions of the product. */
export enum AppBits {
  Altimo = 1,
  Pro = 2,
}

/** Stores that are no shops of their own ("typeid"). */
export enum StorageType {
  /** A separate store for faulty goods. */
  defective_storage = 11,
}

/** Choices of the parameter "sales_cash_autosum": the pay way that takes the bill total by itself. */
export enum BillPayWayType {
  none = 0,
  cash = 1,
  weixin = 2,
  alipay = 3,
  scancodePay = 4,
  card = 5,
}

/** "errorCode" of the basic parameters when the service refuses the device. */
export const DEVICE_REFUSED = '10015';

/** "code" of an answer whose session id is unknown or has ended. */
export const SESSION_ENDED = -99;

/** Kinds of trading partner ("dwxzcode"). */
export enum PartnerKind {
  customer = '10',
  provider = '20',
}

/** Under every server line, for line tests: answers "ok" at once. */
export const LINE_TEST_PATH = 'ping.do';
