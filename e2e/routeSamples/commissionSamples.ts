/*
 * Opens the commission pages by route; only the rule form is given an id.
 */
import { type RouteSamples } from './RouteSample';

export const commissionSamples: RouteSamples = {
  StaffCommission: {},
  StaffCommissionRuleConfigForm: { params: { id: '1' } },
  StaffCommissionRuleConfigList: {},
  'vek-commission': {},
};
