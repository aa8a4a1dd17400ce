import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isRefusal } from '@client/base/request/KWError';
import { MORE_THAN_STOCK } from '@client/contract/pickingBills';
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

const isShortage = (error: Error) => isRefusal(error) && error.msgId === MORE_THAN_STOCK;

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
  const send = (skipMsgIds?: string) =>
    runWithLoading(() => WmsApi.mergeAndDirectDeliver({ jsonParam, skipMsgIds }), {
      success: i18n.t('pre_pick_merge_and_deliver_success'),
      failure: (error) => isShortage(error) || failure(error),
    });
  let outcome = await send();
  if (!outcome.ok && isShortage(outcome.error)) {
    const isConfirmed = await askToConfirm(outcome.error, { confirmTitle: i18n.t('deliverGoods') });
    if (isConfirmed) outcome = await send(MORE_THAN_STOCK);
  }
  if (!outcome.ok) return { ok: false };
  const { mergeBillIds = [], outBillIds = [] } = outcome.value.data ?? {};
  announceSent(PickingBillType.Order);
  const sent = {
    pickingBillId: mergeBillIds.join(','),
    billId: outBillIds.join(','),
    billType: PickingBillType.Order,
  };
  return { ok: true, sent };
}
