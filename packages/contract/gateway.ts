import { byApiKey, type ServerResult } from './operation';

/** The key exchange of encrypted calls. */
export const gatewayOps = {
  timeStamp: byApiKey<object, ServerResult<{ val: string; isProd: boolean }>>('qv-gateway-getTimeStamp'),
  /** `authcode` is the time stamp and `token` the caller's temporary key, both under the public key. */
  authKey: byApiKey<
    { pubKeyType: 'appAuth'; authcode: string; token: string; pubKeyVer: 'V3' },
    ServerResult<{ key: string; keyVer: string }>
  >('qv-gateway-security-getAuthKey'),
};

/** Answer of an encrypted call: `val` is the payload's JSON text under the session key. */
export type EncryptedResult = ServerResult<{ val: string }>;
