import { type RouteSamples } from './RouteSample';

export const warehouseProSamples: RouteSamples = {
  VAVUzo_HomePageSetting: {},
  VAVUzo_OtherStockOutPicking: {},
  VAVUzo_PersonalCenter: {},
  VAVUzo_PrintTemplateScreen: {},
  VAVUzo_RecevieReturnOrderForm: {},
  VAVUzo_ReturnFactoryPicking: {},
  VAVUzo_SearchGoods: {},
  VAVUzo_SelectPrintModeScreen: {},
  VAVUzo_TrackPackage: {},
  VAVUzo_TransferOutPicking: {},
  WMSSearchGoods: {},
};
