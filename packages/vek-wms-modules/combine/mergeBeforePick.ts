/*
 * Merges picking bills before they are picked, in one of two ways chosen by `allowDirectDeliver`.
 * The candidates first have to pass `canMerge`; a refusal ends in a toast and no request. Then one
 * call only merges them, or another merges and sends them, and the new ids go back in `sent` for
 * the steps after a delivery. Callers read `ok` first, since `sent` comes only with a success.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runPastWarning } from '@client/base/dialogs/runPastWarning';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { PickingBillType } from '@client/contract/warehouse';
import type { SentGoods } from '../send-goods/afterDelivery';
import { announceSent } from '../send-goods/announceSent';
import { WmsApi } from '../WmsApi';
import { canMerge, type MergeCandidate } from './canMerge';

interface MergeOptions {
  /** The merged bill is sent at once. */
  allowDirectDeliver: boolean;
  allowSingle?: boolean;
}

/** Merges picking bills that are not picked yet. `sent` is set if the goods were sent, too. */
export async function mergeBeforePick(
  candidates: readonly MergeCandidate[],
  { allowDirectDeliver, allowSingle }: MergeOptions,
): Promise<{ ok: boolean; sent?: SentGoods }> {
  const answer = canMerge(candidates, { allowSingle });
  if (!answer.ok) {
    toast.show(i18n.t(answer.msgKey));
    return { ok: false };
  }
  // The array holds one string for the whole selection, so bills 7, 8 and 9 become ['7,8,9'] and
  // not three entries.
  const jsonParam = { pickBillIdsList: [candidates.map(({ pickingBillId }) => pickingBillId).join(',')] };
  const failure = (error: Error) => alertHelper.alert(error.message || i18n.t('pre_pick_merge_failed'));
  if (!allowDirectDeliver) {
    const success = i18n.t('pre_pick_merge_success');
    const { ok } = await runWithLoading(() => WmsApi.mergePickingBillBatch({ jsonParam }), {
      success,
      failure,
    });
    return { ok };
  }
  const outcome = await runPastWarning((passed) => WmsApi.mergeAndDirectDeliver({ jsonParam, ...passed }), {
    success: i18n.t('pre_pick_merge_and_deliver_success'),
    confirmTitle: i18n.t('deliverGoods'),
    failure,
  });
  if (!outcome.ok) return { ok: false };
  // The response may lack `data` or either list. The empty defaults keep the joins below from
  // throwing, and `sent` is still returned.
  const { mergeBillIds = [], outBillIds = [] } = outcome.value.data ?? {};
  announceSent(PickingBillType.Order);
  const sent = {
    pickingBillId: mergeBillIds.join(','),
    billId: outBillIds.join(','),
    billType: PickingBillType.Order,
  };
  return { ok: true, sent };
}
