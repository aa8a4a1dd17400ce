/*
 * Gives clients the server time and agrees on a key with them. The client sends a time stamp and a
 * token, both encrypted with the service's public key; it gets back a new key, encrypted with the
 * token, and the name under which the service keeps it.
 */
import { createCipheriv, randomBytes } from 'node:crypto';
import { gatewayOps } from '@client/contract/gateway';
import forge from 'node-forge';
import { answerOpen } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { TEST_PRIVATE_KEY } from '../testKey';

/**
 * Malformed base64 and a failed decryption end in the same refusal.
 */
function decrypted(base64: string): string {
  try {
    return forge.pki.privateKeyFromPem(TEST_PRIVATE_KEY).decrypt(forge.util.decode64(base64));
  } catch {
    throw new Refusal([
      '密钥交换失败：数据不是用本服务的公钥加密的',
      "The key exchange failed: the data is not encrypted with this service's public key.",
    ]);
  }
}

export const gatewayAnswers = [
  answerOpen(gatewayOps.timeStamp, () => ({ data: { val: String(Date.now()), isProd: false } })),
  answerOpen(gatewayOps.authKey, ({ token, authcode }, { service }) => {
    if (!/^\d+$/.test(decrypted(authcode)))
      throw new Refusal(['密钥交换失败：时间戳无效', 'The key exchange failed: the time stamp is invalid.']);
    // Eight bytes in hex make 16 characters.
    const key = randomBytes(8).toString('hex');
    const keyVer = `V3-${service.keys.size + 1}-${key.slice(0, 4)}`;
    service.keys.set(keyVer, key);
    // AES-128 needs a token of exactly 16 bytes; ECB takes no initialisation vector, hence null.
    const cipher = createCipheriv('aes-128-ecb', decrypted(token), null);
    return { data: { key: cipher.update(key, 'utf8', 'base64') + cipher.final('base64'), keyVer } };
  }),
];
