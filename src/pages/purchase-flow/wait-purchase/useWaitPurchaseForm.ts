/*
 * Connects the store of the receiving form with dialogs, navigation and the saving procedure.
 * Confirming passes through two checks, one that demands a count and one that has the user accept
 * differences. After the save, an event with the new bill's id goes out and the page closes. The
 * returned configuration gives the bill frame its counting, the notes on the lines and the pickers
 * for provider and shop.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { permissionMap } from '@client/contract/permissions';
import { useCounting } from '@/billing/counting/useCounting';
import { type ItemPicker, intoItem } from '@/billing/items/itemPickers';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { openFromForm } from '@/billing/screen/openFromForm';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { WaitPurchaseFormStore } from './WaitPurchaseFormStore';

function checkReceived({ counter }: WaitPurchaseFormStore): boolean {
  if (!counter.hasCounts) alertHelper.alert(i18n.t('enterReceivedQuantityFirst'));
  return counter.hasCounts;
}

function confirmDifferences(store: WaitPurchaseFormStore): boolean | Promise<boolean> {
  const differences = store.preCheckSaveData();
  // Without differences there is no dialog; otherwise the user's answer decides.
  if (!differences) return true;
  // Added only where counts are cut to what is left, so the user learns that fewer pieces are
  // booked than were counted.
  const surplus = store.dropsSurplus ? `\n\n${i18n.t('_purchase.surplusNotReceived')}` : '';
  return askToConfirm(`${i18n.t('receiveDespiteDifferences')}\n\n${differences.trimEnd()}${surplus}`);
}

/** Everything that the page does on which goods are received that were delivered ahead. */
export function useWaitPurchaseForm(store: WaitPurchaseFormStore, id: string): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  useBillOpening(store, { id });
  // The order of the checks matters: without a count, the open lines would all be listed as
  // differences, so the demand for a count comes first.
  const road = useSaveRoad(store, {
    checks: [checkReceived, confirmDifferences],
    skipsSettlement: true,
    openSuccess({ pk }) {
      toast.success(t('operateSuccess'), 2);
      DeviceEventEmitter.emit('WaitPurchaseSuccess', { pk });
      navigation.goBack();
    },
  });

  const choose =
    (route: 'ProviderSelect' | 'ShopSelect'): ItemPicker =>
    (item, form) => {
      // Intended: the right to the providers guards the shop, too.
      if (!store.hasRight(permissionMap.basicMessage.provider)) return toast.show(t('noPermissionToChoose'));
      openEntityPicker(openFromForm, route, { completeHanlder: intoItem(item, form) });
    };

  return {
    ...useCounting(store, store.counter, {
      confirmTitle: t('receivePurchase'),
      confirm: road.confirm,
      // What was stocked in earlier is noted only if it isn't 0, so a delivery not yet touched
      // shows just its remark.
      notesOf: ({ puredpreindetPurednum: stockedIn, rem }) => [
        numberOf(stockedIn)
          ? t('labelValue', { label: t('stockedIn'), value: numberOf(stockedIn) })
          : undefined,
        rem,
      ],
    }),
    pickers: { dwid: choose('ProviderSelect'), invid: choose('ShopSelect') },
  };
}
