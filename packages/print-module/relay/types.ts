import type { RelayCommand, RelayJob, StationIdentity } from '@client/contract/printRelay';

export interface RelayProductInfo extends Omit<StationIdentity, 'clientDeviceNo'> {
  deviceNo?: string;
  /** The print server's "api.do" address. */
  printUrl: string;
  sessionId?: string;
}

export interface RelayCallbacks {
  printByData?(paras: RelayCommand['paras']): void;
  /** An empty `macOrName` stands for all printers. */
  disConnectPrinter?(paras: RelayCommand['paras'] | Pick<RelayJob, 'macOrName'>): void;
  uploadLogFile?(day: number): void;
  /** Called for each command that was obeyed, also for one with an unknown name. */
  onReceivedMessage?(received: { topic: string; message: string; packet: unknown; server: string }): void;
  onMqttConnect?(broker: { server: string }): void;
  onMqttOffLine?(broker: { server: string }): void;
  onFailure?(failure: { server: string; msg: string }): void;
}
