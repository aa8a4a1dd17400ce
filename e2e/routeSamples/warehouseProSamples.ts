import { type RouteSamples } from './RouteSample';

export const warehouseProSamples: RouteSamples = {
  VAVUzo_PrintTemplateScreen: {},
  VAVUzo_SelectPrintModeScreen: {},
};
