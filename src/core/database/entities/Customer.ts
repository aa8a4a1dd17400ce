import { key, optionalText, tableOf, text } from './table';

/** Trading partners: customers and providers. */
export class Customer extends tableOf('customer', {
  id: key,
  name: text,
  namepy: optionalText,
  phone: optionalText,
  discount: optionalText,
  /** "10" customer, "20" provider. */
  dwxzcode: text,
  epid: text,
  rem: optionalText,
  optime: text,
  /** Number of the customer's price type; "0" and "9" mean none. */
  pricetype: optionalText,
  accode: optionalText,
  /** The partner's shop; "0" when all shops share it. */
  invid: optionalText,
  delflag: text,
  linkflag: optionalText,
  openid: optionalText,
  vipcode: optionalText,
  addr: optionalText,
  superid: optionalText,
  birthday: optionalText,
  creditbalance: optionalText,
  alarmbalance: optionalText,
  fileid: optionalText,
  areaid: optionalText,
  typeid: optionalText,
  noretflag: optionalText,
  rank: optionalText,
  sellerid: optionalText,
  createopid: optionalText,
}) {}
