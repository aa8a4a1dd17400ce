/** Fixed values shared by the client and the service. */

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

/** Stores that are not separate shops ("typeid"). */
export enum StorageType {
  /** A separate store for faulty goods. */
  defective_storage = 11,
}

/** Values of the parameter "sales_cash_autosum": the pay way that is filled with the bill total automatically. */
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

/** "code" of a response whose session id is unknown or has ended. */
export const SESSION_ENDED = -99;

/** `msgId` of a refusal because the user lacks a right. */
export const NO_PERMISSION = 'no_permission';

/** Kinds of trading partner ("dwxzcode"). */
export enum PartnerKind {
  customer = '10',
  provider = '20',
}

/** The line test endpoint under every server line. Responds with "ok" immediately. */
export const LINE_TEST_PATH = 'ping.do';
