import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { WmsDeliverApi } from '../WmsDeliverApi';

/** Time to read the success message before the next dialog or page covers it. */
const READING_MS = 1100;

/** Sends picking bills. Resolves to the ids of the new bills, joined by ","; undefined after a failure. */
export async function sendTogether(pickingBillIds: string): Promise<string | undefined> {
  const { ok, value } = await runWithLoading(() => WmsDeliverApi.confirmDeliverBatch({ pickingBillIds }), {
    success: i18n.t('deliverySucceeded'),
  });
  if (!ok) return undefined;
  await new Promise((resolve) => setTimeout(resolve, READING_MS));
  return value.data?.val;
}
