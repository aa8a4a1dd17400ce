import { defineRoutes, notBuilt } from './route';

export const printRoutes = defineRoutes({
  BatchPrintBarCode: notBuilt,
  PrintBarCodeBatch: notBuilt,
  PrintTemplateScreen: notBuilt,
});
