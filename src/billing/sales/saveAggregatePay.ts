import { container } from '@client/base/container/storeContainer';
import type { PayableBill } from '@client/contract/billPayments';
import { currentGcj02Text } from '@client/platform/location/gcj02';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';

/** Charges a bill to the customer's payment code and resolves with the response's `code`. Needs the device's position. */
export async function saveAggregatePay(
  payment: PayableBill & { authCode: string },
): Promise<number | undefined> {
  const location = await currentGcj02Text();
  if (location === null) return undefined;
  const { code } = await container
    .resolve(SaleFlowApi)
    .saveAggregatePay({ bizType: 1100, location, ...payment });
  return Number(code);
}
