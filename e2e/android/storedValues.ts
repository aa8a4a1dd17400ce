import { AppMode } from '@client/contract/values';
import type { Database } from 'sql.js';
import type { TestService } from '../../local-server/testing';

/** The client's key-value store. */
const FILE = '/data/SQLite/KeyValueStore';

export interface StoredValueOptions {
  /** Mobile number of the sample login to start with. Without it the client starts logged out. */
  login?: string;
  /** One of the client's language tags, "en" by default. */
  language?: string;
  /** Starts in the extended warehouse application. */
  warehouseApp?: boolean;
  /** More values, by their keys. */
  values?: Record<string, unknown>;
}

function sessionOf(service: TestService, login: string) {
  const { sessionId, mobile, extProps } = service.login(login);
  const { bizUnitId, bizTenantSn: sn, zrCode: mac } = extProps;
  return { sessionId, sessionid: sessionId, mobile, bizUnitId, sn, mac };
}

/** Writes what the client finds when it starts. */
export function storeValues(
  openDatabase: (path: string) => Database,
  service: TestService,
  { login, language = 'en', warehouseApp, values }: StoredValueOptions,
): void {
  const all = {
    kLocalLaunageTag: language,
    assistantGuideSeen: true,
    ...(warehouseApp && { appLoginMode: AppMode.WMS_PRO }),
    ...(login && { lastUserMessage: sessionOf(service, login) }),
    ...values,
  };
  const store = openDatabase(FILE);
  store.run('CREATE TABLE IF NOT EXISTS storage (key TEXT PRIMARY KEY NOT NULL, value TEXT)');
  for (const [key, data] of Object.entries(all)) {
    store.run('INSERT INTO storage VALUES (?, ?)', [key, JSON.stringify({ data })]);
  }
}
