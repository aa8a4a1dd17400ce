/*
 * Handles the single key `shareETicket` by importing the share document while a loading dialog
 * runs and then showing it; other keys are logged, and an import without a value shows nothing.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import type { NativeCall } from '@client/vek-component/provider/providerValue';
import type { ShareDocumentProps } from '@/pages/bill-detail-view/share/ShareDocument';

/** Does for the kits what only the client can do. */
export async function callNative({ key, params }: NativeCall): Promise<void> {
  if (key !== 'shareETicket') return kwlog(`callNative: unknown key ${key}`);
  const { value } = await runWithLoading(() => import('@/pages/bill-detail-view/share/ShareDocument'));
  value?.showShareDocument(params as unknown as ShareDocumentProps);
}
