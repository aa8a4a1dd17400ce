/*
 * Connects the store for picked goods to the form. It opens the bill, asks before the delivery,
 * and afterwards prints if that is switched on, refreshes the list and goes back. It also adds
 * what this form shows beyond the counting itself: a notice while the goods aren't picked yet, and
 * notes on lines with replaced goods.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { PickingBillFlag } from '@client/contract/warehouse';
import { VAVUzoStore } from '@client/vek-wms-modules/printing/VAVUzoStore';
import { useCounting } from '@/billing/counting/useCounting';
import type { BillLine } from '@/billing/lines/billLine';
import { skuNames } from '@/billing/lines/lineText';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { NoticeBar, NoticeColor } from '@/components/rfid/NoticeBar';
import { useNavigation } from '@/core/navigation/useNavigation';
import { nameDifferences } from './nameDifferences';
import type { PickingBillCheckStore } from './PickingBillCheckStore';

/** Saving sends the goods, so the user is told what differs, and which of the two quantities is sent if that is known. */
function confirmDelivery(store: PickingBillCheckStore): Promise<boolean> {
  const differences = nameDifferences(store);
  const { deliversChecked } = store;
  // The rule matters only when the two quantities differ, so it is left out when all counts fit.
  // Pushing is harmless to others, because nameDifferences builds a new array on each call.
  if (differences.length && deliversChecked !== undefined) {
    const rule = deliversChecked ? 'checkGoods.checkedDelivered' : 'checkGoods.pickedDelivered';
    differences.push(i18n.t(rule));
  }
  // Asked even without differences, since confirming sends the goods. The check of sent goods
  // skips its question in that case.
  return askToConfirm([...differences, i18n.t('checkGoods.deliverQuestion')].join('\n'));
}

/** Names the colour and size that were ordered, if others were picked. */
function replacedSku(store: PickingBillCheckStore, line: BillLine): string | undefined {
  // Without an earlier colour and size the result is empty, and the line gets no note about a
  // replacement.
  const ordered = store.loadedLine(line)?.origColorAndSize;
  return ordered && `${ordered} → ${skuNames(line)}`;
}

/** Everything that the page does on which picked goods are checked before they leave. */
export function usePickingBillCheck(
  store: PickingBillCheckStore,
  { id, refresh }: { id: Id; refresh?(): void },
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  const printing = useGlobalData(VAVUzoStore);
  useBillOpening(store, { id: String(id) });
  // Read while rendering, so the observing page renders again when the loaded bill arrives, and
  // openSuccess then gets its billType.
  const { flag, billType } = store.getModel();

  const road = useSaveRoad(store, {
    checks: [confirmDelivery],
    skipsSettlement: true,
    openSuccess() {
      // The print job isn't awaited, so the page closes without waiting for the printer.
      if (billType && printing.autoPrintAfterSendConfig.open)
        void printing.printPickingBill({ pickingBillId: Number(id), billType, silence: true, navigation });
      refresh?.();
      toast.success(t('recordSaved'), 2);
      navigation.goBack();
    },
  });
  // Covers the states before the picking is finished. A bill in another state than Picked is read
  // only too, but gets no notice.
  const isUnpicked = flag === PickingBillFlag.Prepared || flag === PickingBillFlag.Picking;

  return {
    notice: isUnpicked && <NoticeBar text={t('checkGoods.notPicked')} color={NoticeColor.warning} />,
    ...useCounting(store, store.counter, {
      confirmTitle: t('confirmGoodsCheck'),
      confirm: road.confirm,
      typingDisabled: store.bizParamStore.wmsOnlyScanInput(),
      isReadOnly: store.isReadOnly,
      notesOf: (line) => [line.rem, replacedSku(store, line)],
      // A typed count doesn't pass through the announce callback, so the warning sound for
      // replaced goods is started here.
      onTypeCount: (line) => store.showNoticeByChgColorSize(line),
    }),
  };
}
