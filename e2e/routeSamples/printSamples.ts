import { type RouteSamples } from './RouteSample';

export const printSamples: RouteSamples = {
  AddPrinterScreen: {},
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
  ConnectBluePrinter: {},
  PrintBarCodeBatch: { params: { styleIds: ['10001'] } },
  PrinterReceiveH5Screen: {},
  PrintTemplateScreen: {},
  SelectPrintModeScreen: {},
};
