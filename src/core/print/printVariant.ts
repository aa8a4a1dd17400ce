import { getNetworkConfig } from '@client/base/config/networkConfig';
import { ConfigScene, type PrinterConfig } from '@client/contract/printerConfig';
import type { PrintData } from '@client/contract/printing';
import { Platform } from 'react-native';
import { sceneDescOf } from './printerNames';
import { exceedsOldLimit } from './selectConfigs';

/** What differs between the app's print service and that of the warehouse package. */
export interface PrintVariant {
  titleOf(config: PrinterConfig): string;
  sceneDescOf(scene: number | string): string;
  /** Whether several offered printers open the panel instead of the action sheet. */
  usesPanel(configs: readonly PrinterConfig[], isUnlimited: boolean): boolean;
  /** Before a bill, other relays are asked to release the printer. */
  releasesPrinter: boolean;
  /** Cancelling the panel calls the request's `callback`. */
  callsBackOnCancel: boolean;
  printsLabelsForCheckAccount: boolean;
  /** A Bluetooth print falls back on the response's `globalId` where it has no `globalIds`. */
  takesGlobalId: boolean;
  /** `dispatch` is the value of the system parameter "sc_one2MoreDispatch". */
  startsRelay(dispatch: string | undefined): boolean;
  relayProductCode(): string;
}

export const systemSuffix = Platform.OS === 'ios' ? '_iOS' : '_android';

export const joinedGlobalIds = ({ globalIds }: PrintData): string | undefined =>
  Array.isArray(globalIds) ? globalIds.join(',') : globalIds;

export const appVariant: PrintVariant = {
  titleOf: ({ params }) => params?.rem ?? '',
  sceneDescOf,
  usesPanel: (_, isUnlimited) => isUnlimited,
  releasesPrinter: true,
  callsBackOnCancel: false,
  printsLabelsForCheckAccount: false,
  takesGlobalId: true,
  startsRelay: (dispatch) => dispatch !== '0',
  relayProductCode: () => getNetworkConfig().productCode + systemSuffix,
};

export const warehouseVariant: PrintVariant = {
  titleOf: ({ params, code }) => params?.rem || code || '',
  sceneDescOf: (scene) => (Number(scene) === ConfigScene.common ? '' : sceneDescOf(scene)),
  usesPanel: exceedsOldLimit,
  releasesPrinter: false,
  callsBackOnCancel: true,
  printsLabelsForCheckAccount: true,
  takesGlobalId: false,
  startsRelay: (dispatch) => dispatch === '1',
  relayProductCode: () => getNetworkConfig().productCode,
};
