import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** Whether orders can be picked although deliveries are separate, so that the user switches between both lists. */
export function allowsOrderSwitch(bizParams: BizParamsStore): boolean {
  const isOn = (code: string) => bizParams.hasSystemParamPermission(code).val === '1';
  return isOn('sales_deliver_separate_allow_order') && !isOn('sales_bill_seperate_order_deliver_model');
}
