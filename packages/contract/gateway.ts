import { byApiKey, type ServerResult } from './operation';

/** The key exchange of encrypted calls. */
export const gatewayOps = {
  timeStamp: byApiKey<object, ServerResult<{ val: string; isProd: boolean }>>('qv-gateway-getTimeStamp'),
  /** `authcode` is the timestamp and `token` the caller's temporary key, both encrypted with the public key. */
  authKey: byApiKey<
    { pubKeyType: 'appAuth'; authcode: string; token: string; pubKeyVer: 'V3' },
    ServerResult<{ key: string; keyVer: string }>
  >('qv-gateway-security-getAuthKey'),
};

/** The code with which a server refuses a call whose session key it doesn't know, for example after a restart. */
export const UNKNOWN_KEY = -403;

/** The response to an encrypted call: `val` is the payload's JSON, encrypted with the session key. */
export type EncryptedResult = ServerResult<{ val: string }>;

/** The RSA key of test services. The production key is a deployment setting. */
export const TEST_PUBLIC_KEY = `-----BEGIN PUBLIC KEY-----
MIIBIjANBgkqhkiG9w0BAQEFAAOCAQ8AMIIBCgKCAQEAiIgroNAiSm7RYX/cp+So
EzQkeVKe4LZ09qH3Wybvlft/PhNKN9a+dnDjj9vZ+p3JTQgaHF2npxzJPGGmggAP
IlR+jVAL6A6vpzipr1oV00Z5mrYqOR6xAgEd768IteJZyRu2U/2K9tTiRuXjaXQQ
mCSjf9qv1UqktERmCrdwwaJqcwomcFLPVq4UnqV070fWe6iXosgsu3nCXvPBgG3z
boCfCPiJ7kCaNiq8zVEyTyXDKZ+p+14X75Aqim5367zra61+d8FPrpFH7AjNhyyr
HjdYOijhoQqzuhQSmZkTgFqBp9qaKIxruD9ZkubwJ1aKEeAcei+RW/eKQtVVZM5m
fQIDAQAB
-----END PUBLIC KEY-----`;
