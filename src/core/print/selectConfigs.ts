/*
 * Decides which of the configured printers a print request may go to, and whether a set of
 * printers goes beyond the old limit. The print type picks the rule, which looks at the scene of a
 * printer or, for credit statements, at its connection type instead.
 */
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { PrintType } from '@client/contract/printTypes';
import type { PrintRequest } from './printRequest';

type Request = Pick<PrintRequest, 'printType' | 'param'>;

/**
 * `isSaleSeparate` matters for sales and deliveries only. With a sticker printer, a sale is served
 * if it is false, a delivery if it is true and the request has `deliverHistory`.
 */
function serves(
  { scene, connectTypeId }: PrinterConfig,
  { printType, param }: Request,
  isSaleSeparate: boolean,
): boolean {
  const isTicket = scene === ConfigScene.ticket;
  const isSticker = scene === ConfigScene.packageSticker;
  // A request without `scenes` lists nothing, so types that rely on this alone get no printer.
  const isListed = param.scenes?.includes(scene) ?? false;
  switch (printType) {
    case PrintType.PrintWarehouseBarcode_WMS:
      return scene === ConfigScene.locationBarcode;
    case PrintType.LogisticsBill:
    case PrintType.Loginstic_WMS:
      return scene === ConfigScene.express;
    case PrintType.PickingBillByWave_WMS:
    case PrintType.BatchPrintPickingBill_WMS:
      return isTicket || isSticker;
    case PrintType.Wave_WMS:
    case PrintType.ePickingBill_WMS:
      return isListed;
    case PrintType.PickingBillByReverse_WMS:
      return isListed || isTicket;
    case PrintType.CustomerShopCredit:
    case PrintType.CustomerTotalCredit:
      return connectTypeId === ConnectType.cloud;
    case PrintType.Sale:
      return isTicket || (isSticker && !isSaleSeparate);
    case PrintType.SaleDeliver:
      return isTicket || (isSticker && isSaleSeparate && Boolean(param.deliverHistory));
    default:
      return isTicket;
  }
}

/** The configurations that serve a request, in their order. `isSaleSeparate`: sales and deliveries are separate bills. */
export const selectConfigs = (
  configs: readonly PrinterConfig[],
  request: Request,
  isSaleSeparate: boolean,
): PrinterConfig[] => configs.filter((config) => serves(config, request, isSaleSeparate));

/** Whether the configurations go beyond what an account without unlimited printers may have. */
export function exceedsOldLimit(configs: readonly Pick<PrinterConfig, 'scene' | 'connectTypeId'>[]): boolean {
  // Counts per scene: four ticket printers pass and a fifth doesn't; two Bluetooth ticket printers
  // are too many even if they are the only ones. Other scenes, such as express, are not limited.
  const tickets = configs.filter(({ scene }) => scene === ConfigScene.ticket);
  return (
    tickets.length > 4 ||
    tickets.filter(({ connectTypeId }) => connectTypeId === ConnectType.bluetooth).length > 1 ||
    configs.filter(({ scene }) => scene === ConfigScene.packageSticker).length > 1
  );
}
