/*
 * Opens the printing pages. Those that have nothing to show at first are marked `startsEmpty`; the
 * two batch pages get style 10001, one with a ready sku line and the other by id alone.
 */
import { type RouteSamples } from './RouteSample';

export const printSamples: RouteSamples = {
  AddPrinterScreen: { startsEmpty: true },
  BatchPrintBarCode: {
    params: {
      skus: [
        {
          overData: { styleId: '10001', styleCode: 'A1', styleName: 'Shirt' },
          data: [{ colorId: '1', sizeId: '1', colorName: 'Red', sizeName: 'M', num: 2 }],
        },
      ],
    },
  },
  ConnectBluePrinter: { startsEmpty: true },
  PrintBarCodeBatch: { params: { styleIds: ['10001'] } },
  PrinterReceiveH5Screen: {},
  PrintTemplateScreen: { startsEmpty: true },
  SelectPrintModeScreen: { startsEmpty: true },
};
