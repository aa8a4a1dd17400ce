import { type RouteSamples } from './RouteSample';

export const tabSamples: RouteSamples = {
  ApplicationTab: {},
  CloudBillTab: {},
  InformationTab: {},
  TaskTab: {},
};
