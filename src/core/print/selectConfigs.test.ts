/*
 * Checks which printers a request is offered on and where the old printer limit ends. Both tests
 * share one list with a printer for each of five scenes, and each case names the expected printers
 * by their codes.
 */
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import type { PrintSubject } from '@client/contract/printing';
import { PrintScene, PrintType } from '@client/contract/printTypes';
import { exceedsOldLimit, selectConfigs } from './selectConfigs';

const { bluetooth, cloud } = ConnectType;
const config = (code: string, scene: ConfigScene, connectTypeId = bluetooth): PrinterConfig => ({
  code,
  scene,
  connectTypeId,
});

/**
 * The order matters: `selectConfigs` filters without sorting, so expected codes are joined in this
 * order, "sticker ticket" and not "ticket sticker".
 */
const configs = [
  config('sticker', ConfigScene.packageSticker),
  config('ticket', ConfigScene.ticket),
  config('barcode', ConfigScene.barcode),
  config('express', ConfigScene.express, cloud),
  config('location', ConfigScene.locationBarcode),
];

// A delivery reaches the sticker printer only with `deliverHistory` and separate bills; a sale
// does so only with joined bills. `Wave_WMS` without scenes is offered on no printer.
test.each<[keyof typeof PrintType, PrintSubject, 'separate' | 'joined', string]>([
  ['Sale', {}, 'joined', 'sticker ticket'],
  ['Sale', {}, 'separate', 'ticket'],
  ['SaleDeliver', { deliverHistory: true }, 'separate', 'sticker ticket'],
  ['SaleDeliver', { deliverHistory: true }, 'joined', 'ticket'],
  ['SaleDeliver', {}, 'separate', 'ticket'],
  ['Purchase', {}, 'joined', 'ticket'],
  ['CustomerTotalCredit', {}, 'joined', 'express'],
  ['LogisticsBill', {}, 'joined', 'express'],
  ['PrintWarehouseBarcode_WMS', {}, 'joined', 'location'],
  ['BatchPrintPickingBill_WMS', {}, 'separate', 'sticker ticket'],
  ['ePickingBill_WMS', { scenes: [PrintScene.express, PrintScene.boxLabel] }, 'joined', 'sticker express'],
  ['Wave_WMS', {}, 'joined', ''],
  ['PickingBillByReverse_WMS', { scenes: [PrintScene.boxLabel] }, 'joined', 'sticker ticket'],
])('%s with %j, deliveries %s, is offered on: %s', (type, param, mode, expected) => {
  const offered = selectConfigs(configs, { printType: PrintType[type], param }, mode === 'separate');
  expect(offered.map(({ code }) => code).join(' ')).toBe(expected);
});

test('the old limit is four ticket printers, one of them Bluetooth, and one sticker printer', () => {
  const cloudTicket = config('', ConfigScene.ticket, cloud);
  // One Bluetooth ticket printer from `configs` and three cloud ones make four, which is just
  // within the limit.
  const withinLimit = [...configs, cloudTicket, cloudTicket, cloudTicket];
  expect(exceedsOldLimit(withinLimit)).toBe(false);
  expect(exceedsOldLimit([...withinLimit, cloudTicket])).toBe(true);
  // Only two ticket printers in all, but both are Bluetooth.
  expect(exceedsOldLimit([...configs, config('', ConfigScene.ticket)])).toBe(true);
  // A second sticker printer is too many whatever its connection, here cloud.
  expect(exceedsOldLimit([...configs, config('', ConfigScene.packageSticker, cloud)])).toBe(true);
});
