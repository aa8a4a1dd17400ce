import { singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { toError } from '@client/platform/crash-report/toError';
import { tcp } from '@client/platform/tcp';
import { UnavailableError } from '@client/platform/unavailable';
import { UserStore } from '@/core/session/UserStore';
import type { PrintFailure } from './printRequest';

export type PrintAddress = NonNullable<UserStore['printAddress']>;

export const NO_ADDRESS = -1;
const UNREACHABLE = -10;

/** Sends jobs to a print program on a computer of the shop, one connection per job. */
@singleton()
export class BTPrintSvc {
  constructor(private readonly userStore: UserStore) {}

  /**
   * Resolves once the line is handed to the socket, and rejects with a `PrintFailure`. Without an address of its
   * own the job goes to the session's. Nothing is read, and it is the program that closes the connection.
   */
  async sendXML2BTPrint(text: string, own?: PrintAddress): Promise<void> {
    const { ipaddr, port } = (own?.ipaddr && own.port ? own : this.userStore.printAddress) ?? {};
    if (!ipaddr || !port)
      throw { code: NO_ADDRESS, message: i18n.t('enterPrintProgramAddress') } satisfies PrintFailure;

    const logError = (error: unknown) => kwlog(`error-${JSON.stringify(toError(error).message)}`);
    kwlog(`${ipaddr}:${port}`);
    try {
      const connection = await tcp.connect({ host: ipaddr, port: Number(port) });
      kwlog('BT Connect');
      connection.onError(logError);
      connection.onData(() => {});
      connection.onClose(() => kwlog('Connection closed'));
      kwlog(`${ipaddr}:${port} ${text}`);
      connection.write(`${text} \n`);
    } catch (error) {
      logError(error);
      const message = i18n.t(
        error instanceof UnavailableError ? '_printing.noTcp' : 'printProgramUnreachable',
      );
      throw { code: UNREACHABLE, message } satisfies PrintFailure;
    }
  }

  onPrintTest(scene: number, own?: PrintAddress): Promise<void> {
    return this.sendXML2BTPrint(JSON.stringify({ tcpType: 'printTest', sceneType: scene }), own);
  }
}
