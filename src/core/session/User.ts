import type { LoginData } from '@client/contract/login';
import type { ServerResult } from '@client/contract/operation';
import type { Id, PermissionData, ShopRecord } from '@client/contract/session';

/** The logged-in user: the login fills it, the permission query widens it. */
export interface User extends PermissionData {
  sessionid?: string;
  /** Number of the tenant. */
  sn?: Id;
  /** Maker-account code of the login. */
  mac?: string;
  /** Login mobile number; the key of the biometric configuration. */
  mobile?: string;
  /** The base server line in use, without a closing slash. */
  baseURL?: string;
  vekUrls?: string[];
  bizUnitId?: Id;
  shopDetailsMessage?: ShopRecord;
}

/** The session as it is kept for the next launch; it carries the session id under both of its names. */
export interface StoredSession extends User {
  sessionId?: string;
}

/** The user as a login describes him, before anything else is known. */
export const userOfLogin = ({ sessionId, mobile, extProps }: LoginData): User => ({
  sessionid: sessionId,
  id: extProps.bizStaffId,
  sn: extProps.bizTenantSn,
  mac: extProps.zrCode,
  mobile,
  bizUnitId: extProps.bizUnitId,
  vekUrls: extProps.vekUrls,
});

/** For the log, which never tells a session id. */
export function withoutSessionIds({ sessionid, sessionId, ...rest }: StoredSession) {
  return rest;
}

/** What an answer tells of the user, without the fields that every answer carries. */
export function userFields<Fields extends PermissionData>(answer: Fields & ServerResult) {
  const { code, msg, data, globalId, time, reqSn, ...fields } = answer;
  return fields;
}
