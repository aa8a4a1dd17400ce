/*
 * Turns text into Base64 cipher text with RSA or AES, and AES cipher text back into text.
 * aesDecrypt undoes aesEncrypt when both get the same key.
 */
import { randomBytes } from '@client/platform/random';
import forge from 'node-forge/lib/forge';
import 'node-forge/lib/aes';
import 'node-forge/lib/rsa';

// Outside a browser the library would fall back to a predictable random source.
forge.random.seedFileSync = (length) => String.fromCharCode(...randomBytes(length));

const { asn1, cipher, pki, util } = forge;

/** PKCS#1 v1.5 with a PEM public key. All cipher texts are Base64. */
export function rsaEncrypt(text: string, publicKey: string): string {
  // The PEM header, footer and line breaks are stripped, so a bare Base64 key works as well.
  const der = util.decode64(publicKey.replace(/-----[^-]+-----|\s/g, ''));
  const key = pki.publicKeyFromAsn1(asn1.fromDer(der)) as ReturnType<typeof pki.rsa.setPublicKey>;
  return util.encode64(key.encrypt(util.encodeUtf8(text)));
}

export function aesEncrypt(text: string, key: string): string {
  // The key must come to 16, 24 or 32 bytes in UTF-8, the AES key sizes.
  const encryption = cipher.createCipher('AES-ECB', util.encodeUtf8(key));
  encryption.start();
  encryption.update(util.createBuffer(text, 'utf8'));
  encryption.finish();
  return util.encode64(encryption.output.getBytes());
}

export function aesDecrypt(base64: string, key: string): string {
  const decryption = cipher.createDecipher('AES-ECB', util.encodeUtf8(key));
  decryption.start();
  // decode64 yields one character per byte, so the buffer takes no 'utf8' here.
  decryption.update(util.createBuffer(util.decode64(base64)));
  if (!decryption.finish()) throw new Error('The text is encrypted under another key');
  return util.decodeUtf8(decryption.output.getBytes());
}
