import { notBuilt, type RouteTable } from './route';

export const printRoutes = {
  BatchPrintBarCode: notBuilt,
  PrintBarCodeBatch: notBuilt,
  PrintTemplateScreen: notBuilt,
} satisfies RouteTable;
