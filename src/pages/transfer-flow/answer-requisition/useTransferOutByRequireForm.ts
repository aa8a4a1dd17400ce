/*
 * Connects the store of the answer to its page: it opens the bill, leads the save through its
 * checks and supplies the rows for counting. The confirm button of the counting starts the save,
 * and a stored answer closes the page and tells the list. The counting configuration is returned
 * with one addition, the locations of a style.
 */
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { checkCounted } from '@/billing/counting/checkCounted';
import { useCounting } from '@/billing/counting/useCounting';
import { locationsText } from '@/billing/lines/billLine';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { TransferOutByRequireFormStore } from './TransferOutByRequireFormStore';

/** Everything that the page does on which a requisition is answered. */
export function useTransferOutByRequireForm(
  store: TransferOutByRequireFormStore,
  { id, billno = '' }: RouteParams<'TransferOutFormByRequireGoods'>,
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  const load = () => {
    // Set before the load, so the number is there even if the loaded transfer has none.
    store.billno = billno;
    return store.loadForm();
  };
  useBillOpening(store, { id }, { load });
  const road = useSaveRoad(store, {
    checks: [({ counter }) => checkCounted(counter)],
    skipsSettlement: true,
    // The list reloads on the event of exactly this name, so the two have to change together.
    openSuccess({ pk = '' }) {
      toast.success(t('recordSaved'), 2);
      navigation.goBack();
      DeviceEventEmitter.emit('TransferOutByRequireSuccess', { pk });
    },
  });
  const counting = useCounting(store, store.counter, {
    confirmTitle: t('confirmTransferOut'),
    confirm: road.confirm,
    // `locationsAt` puts the locations either here on the line or below the style, so they are not
    // shown twice.
    notesOf: (line) => [line.rem, store.locationsAt === 'line' ? locationsText(line) : undefined],
  });
  return {
    ...counting,
    rows: {
      ...counting.rows,
      // Sizes often share a location: with A1 and A2 on one size and A2 on the next, the style
      // shows "A1, A2".
      styleLocations: ({ details }) =>
        store.locationsAt === 'style'
          ? [...new Set(details.flatMap(({ locationNames = [] }) => locationNames))].join(', ')
          : '',
    },
  };
}
