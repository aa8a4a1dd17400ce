import { type RouteSamples } from './RouteSample';

export const warehouseProSamples: RouteSamples = {
  VAVUzo_OtherStockOutPicking: {},
  VAVUzo_PrintTemplateScreen: {},
  VAVUzo_RecevieReturnOrderForm: {},
  VAVUzo_ReturnFactoryPicking: {},
  VAVUzo_SelectPrintModeScreen: {},
  VAVUzo_TrackPackage: {},
  VAVUzo_TransferOutPicking: {},
};
