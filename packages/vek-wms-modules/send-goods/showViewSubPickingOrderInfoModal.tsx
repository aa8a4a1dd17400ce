/*
 * Loads the parts of a merged picking bill into a sheet and lets the user undo the merge. The view
 * goes from a load status to the list of parts or to an empty view, and the undo button depends on
 * both the loaded parts and the bill's flag. Undoing asks for confirmation, sends the request, and
 * only after success closes the sheet and tells the caller.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import type { PickingBillRow } from '@client/contract/pickingBills';
import { PickingBillFlag } from '@client/contract/warehouse';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { ScrollView, StyleSheet, View } from 'react-native';
import { WmsApi } from '../WmsApi';
import { WmsDeliverApi } from '../WmsDeliverApi';

interface MergedBillProps {
  /** A picking bill that may have been made by merging others. */
  pickingOrder: Pick<PickingBillRow, 'id' | 'flag'>;
  /** Called when the merge was undone. */
  onSuccess(): void;
}

/** Shows the picking bills that were merged into one, and offers to separate them until they are sent. */
export function showViewSubPickingOrderInfoModal(props: MergedBillProps): void {
  // `sheet` is read only when the view closes, by which time the constant has been assigned.
  const sheet = slideModal.show(<MergedBillsView {...props} onClose={() => sheet.hide()} />);
}

function MergedBillsView({ pickingOrder, onSuccess, onClose }: MergedBillProps & { onClose(): void }) {
  const { id, flag } = pickingOrder;
  // Until this has loaded, `value` is unset and the sheet shows the load status, whose retry calls
  // `reload`.
  const { value, error, reload } = useLoaded(() => WmsApi.findSubPickingBills({ pickingBillId: id }));
  // Falls back to an empty list while loading or when the answer has no rows, so an empty `merged`
  // alone does not mean that there are no parts. The empty view therefore also asks for `value`.
  const merged = value?.data?.rows ?? [];

  async function separate() {
    if (!(await askToConfirm(i18n.t('picking_cancel_merge_confirm')))) return;
    const { ok } = await runWithLoading(
      () => WmsDeliverApi.cancelMergePickingBill({ jsonParam: { pickingBillId: id } }),
      { success: i18n.t('operationDone') },
    );
    // After a failure the sheet stays open with its list, and the caller is not told of any
    // change.
    if (!ok) return;
    // Closes before the caller is told, so whatever `onSuccess` does starts with this sheet
    // already dismissed.
    onClose();
    onSuccess();
  }

  // The undo button needs at least one loaded part and a bill that is not delivered. The flag is
  // the one passed in on opening and is not loaded again here, so callers should pass a current
  // row.
  return (
    <TallSheet title={i18n.t('_sendGoods.mergedLists')} onClose={onClose}>
      <ScrollView style={styles.list}>
        {value ? (
          merged.map((bill) => (
            <View key={bill.id}>
              <InfoRow
                style={styles.bill}
                infos={[
                  { title: i18n.t('pickingListNo'), value: bill.billNo, width: 'full' },
                  { title: i18n.t('quantity'), value: bill.totalActualNum },
                  { title: i18n.t('pickingStaff'), value: bill.assignStaffName },
                  ...(bill.remark ? [{ title: i18n.t('remark'), value: bill.remark, width: 'full' }] : []),
                ]}
              />
              <DividerLineH />
            </View>
          ))
        ) : (
          <LoadStatus error={error} onRetry={reload} />
        )}
        {value && merged.length === 0 && <EmptyView />}
      </ScrollView>
      {merged.length > 0 && flag !== PickingBillFlag.Delivered && (
        <View style={styles.foot}>
          <ActionButton size="large" title={i18n.t('_sendGoods.separate')} onPress={separate} />
        </View>
      )}
    </TallSheet>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  bill: { paddingHorizontal: 12, paddingVertical: 8 },
  foot: { padding: 10 },
});
