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

/** The session as it is kept for the next launch. */
export interface StoredSession extends User {
  sessionId?: string;
}
