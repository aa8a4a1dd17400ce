import { type RouteSamples } from './RouteSample';

export const logisticsSamples: RouteSamples = {
  LogisEdit: { params: { id: '701' } },
  LogisList: {},
};
