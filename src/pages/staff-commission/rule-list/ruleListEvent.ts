/** Sent on `DeviceEventEmitter` after a rule was saved, enabled, stopped or cancelled. */
export const RefreshStaffCommissionRuleConfigListEvent = 'refreshStaffCommissionRuleConfigList';
