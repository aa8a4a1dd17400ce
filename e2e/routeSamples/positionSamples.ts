/*
 * Opens the pages for positions, using role 3 under one name for both detail pages.
 */
import { type RouteSamples } from './RouteSample';

export const positionSamples: RouteSamples = {
  PositionEdit: { params: { id: '3', name: 'Salesperson' } },
  PositionList: {},
  RecordPremissions: { params: { roleId: '3', name: 'Salesperson' } },
};
