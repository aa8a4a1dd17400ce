import type { LoginData } from '@client/contract/login';
import type { ServerResult } from '@client/contract/operation';
import type { Id, PermissionData, ShopRecord } from '@client/contract/session';

/** The logged-in user, from the login response and extended by the permission query. */
export interface User extends PermissionData {
  sessionid?: string;
  /** Number of the tenant. */
  sn?: Id;
  /** Maker-account code of the login. */
  mac?: string;
  /** Login mobile number; the key of the biometric configuration. */
  mobile?: string;
  /** The base server line in use, without a trailing slash. */
  baseURL?: string;
  vekUrls?: string[];
  bizUnitId?: Id;
  shopDetailsMessage?: ShopRecord;
}

/** The session as stored for the next launch. It has the session id under both of its names. */
export interface StoredSession extends User {
  sessionId?: string;
}

/** The initial user, from the login response alone. */
export const userOfLogin = ({ sessionId, mobile, extProps }: LoginData): User => ({
  sessionid: sessionId,
  id: extProps.bizStaffId,
  sn: extProps.bizTenantSn,
  mac: extProps.zrCode,
  mobile,
  bizUnitId: extProps.bizUnitId,
  vekUrls: extProps.vekUrls,
});

/** For logging, which must never include a session id. */
export function withoutSessionIds({ sessionid, sessionId, ...rest }: StoredSession) {
  return rest;
}

/** The user fields of a response, without the envelope fields. */
export function userFields<Fields extends PermissionData>(answer: Fields & ServerResult) {
  const { code, msg, data, globalId, time, reqSn, ...fields } = answer;
  return fields;
}
