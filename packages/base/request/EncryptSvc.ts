import { type EncryptedResult, gatewayOps, TEST_PUBLIC_KEY } from '@client/contract/gateway';
import type { ServerResult } from '@client/contract/operation';
import { randomBytes } from '@client/platform/random';
import { settings } from '../config/settings';
import { i18n } from '../i18n/i18n';
import { aesDecrypt, aesEncrypt, rsaEncrypt } from './ciphers';
import { KWError, NetErrorType } from './KWError';
import type { NetRequest } from './netRequest';

type Sender = Pick<NetRequest, 'send'>;

interface SessionKey {
  key: string;
  version: string;
}

/** The first 16 characters of a random UUID. */
function temporaryKey() {
  const hex = Array.from(randomBytes(7), (byte) => byte.toString(16).padStart(2, '0')).join('');
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex[12]}`;
}

/** Signs encrypted calls and decrypts their responses, with a key that lasts until the server refuses it. */
export class EncryptSvc {
  private static instance?: EncryptSvc;

  static getInstance(): EncryptSvc {
    EncryptSvc.instance ??= new EncryptSvc();
    return EncryptSvc.instance;
  }

  private sessionKey?: SessionKey;
  private exchange?: Promise<SessionKey>;

  /** Adds the security token to the call's parameters. `request` is used for the key exchange. */
  async encrypt<Params extends object>(params: Params, request: Sender) {
    const { data } = await request.send(gatewayOps.timeStamp);
    const timeStamp = String(data!.val);
    const { key, version } = this.sessionKey ?? (await this.sharedExchange(request, timeStamp, data!.isProd));
    return { ...params, _sec_keyVer: version, _sec_token: aesEncrypt(timeStamp, key) };
  }

  /** Drops a key that the server has refused, unless a newer one has replaced it already. */
  forgetKey(version: string) {
    if (this.sessionKey?.version === version) this.sessionKey = undefined;
  }

  decryptRes(result: ServerResult) {
    return { data: JSON.parse(this.decrypt((result as EncryptedResult).data!.val)) as unknown };
  }

  decrypt(base64: string) {
    if (!this.sessionKey) throw new Error('No session key');
    return aesDecrypt(base64, this.sessionKey.key);
  }

  getPublicKey(isProd?: boolean) {
    return isProd === false ? TEST_PUBLIC_KEY : settings.productionPublicKey;
  }

  /** Concurrent calls share one key exchange, so that they don't overwrite each other's key. */
  private sharedExchange(request: Sender, timeStamp: string, isProd?: boolean) {
    this.exchange ??= this.exchangeKeys(request, timeStamp, isProd).finally(() => {
      this.exchange = undefined;
    });
    return this.exchange;
  }

  private async exchangeKeys(request: Sender, timeStamp: string, isProd?: boolean): Promise<SessionKey> {
    const ownKey = temporaryKey();
    const { data } = await request.send(gatewayOps.authKey, {
      pubKeyType: 'appAuth',
      ...this.underPublicKey({ authcode: timeStamp, token: ownKey }, isProd),
      pubKeyVer: 'V3',
    });
    this.sessionKey = { key: aesDecrypt(data!.key, ownKey), version: data!.keyVer };
    return this.sessionKey;
  }

  /** Throws if encryption fails, so that nothing is sent unencrypted. */
  private underPublicKey(texts: { authcode: string; token: string }, isProd?: boolean) {
    try {
      const publicKey = this.getPublicKey(isProd);
      return {
        authcode: rsaEncrypt(texts.authcode, publicKey),
        token: rsaEncrypt(texts.token, publicKey),
      };
    } catch (error) {
      kwlog(`密钥交换失败: ${error}`);
      throw new KWError({ type: NetErrorType.requestSettingError, message: i18n.t('requestNoKey') });
    }
  }
}
