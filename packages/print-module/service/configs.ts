import { i18n } from '@client/base/i18n/i18n';
import { ConnectType, type PrinterConfig, type PrinterParams } from '@client/contract/printerConfig';
import type { ListedConfig } from './types';

const CONNECT_TYPE_TEXTS = {
  [ConnectType.bluetooth]: '_print.connectType.bluetooth',
  [ConnectType.program]: '_print.connectType.program',
  [ConnectType.cloud]: '_print.connectType.cloud',
  [ConnectType.bluetoothProgram]: '_print.connectType.bluetoothProgram',
} as const;

export const connectTypeNameOf = (type: ConnectType): string => i18n.t(CONNECT_TYPE_TEXTS[type]);

/** Replaces JSON text in `params` by the parsed record, in place. Damaged text counts as no parameters. */
export function withParsedParams(config: ListedConfig): PrinterConfig {
  let params: PrinterParams | undefined;
  try {
    params = typeof config.params === 'string' ? JSON.parse(config.params) : config.params;
  } catch {
    params = undefined;
  }
  return Object.assign(config, { params });
}

export const bluetoothConfigs = (list: readonly ListedConfig[]): PrinterConfig[] =>
  list.filter(({ connectTypeId }) => connectTypeId === ConnectType.bluetooth).map(withParsedParams);

/** Bluetooth names and addresses are compared without regard to case. An empty one equals nothing. */
export const sameText = (a: string | undefined, b: string | undefined): boolean =>
  Boolean(a) && a?.toLowerCase() === b?.toLowerCase();
