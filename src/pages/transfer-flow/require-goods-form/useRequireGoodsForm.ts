import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { BillType } from '@/billing/BillType';
import { type ItemPicker, intoItem, pickStaff } from '@/billing/items/itemPickers';
import { requireGoodsKind } from '@/billing/kinds/requireGoods';
import { checkBusinessDate, checkQuantities, requireThat } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { mayUseSaved } from '@/billing/screen/useLeaveGuard';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { RequireGoodsFormStore } from './RequireGoodsFormStore';

/** All shops but the user's own, whose separate stores are offered instead. */
const pickWarehouse =
  (ownShopId: Id | undefined): ItemPicker =>
  (item, form) =>
    openEntityPicker(master_navigate, 'ShopSelect', {
      isShowAllInv: true,
      filterIDs: [ownShopId ?? ''],
      options: { showSepStoreData: true, disableTopBlank: true },
      completeHanlder: intoItem(item, form),
    });

/** Everything that the page of a requisition does, on a phone and on a pad. */
export function useRequireGoodsForm(
  store: RequireGoodsFormStore,
  params: BillFormParams = {},
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  useBillOpening(store, params, { draftQuestion: t('restoreStockRequest') });

  /** Leaves the page of a requisition that has been saved or ended. */
  function close(pk: string | undefined) {
    navigation.goBack();
    requireGoodsKind.event.emit({ pk });
  }

  const entry = useGoodsEntry(store, {
    // The goods pages show the stock of the warehouse that is asked.
    billType: BillType.transferOut,
    stockShopKey: 'targetinvid',
    canEditPrice: false,
    lineEditor: { priceHidden: true, discountHidden: true },
  });
  const road = useSaveRoad(store, {
    checks: [
      (form) =>
        checkBusinessDate(form, {
          alsoSaved: true,
          confirmTitle: t('changeNoticeToToday'),
          cancleTitle: t('keepDate'),
        }),
      ({ fromItemsMap }) =>
        requireThat(Boolean(fromItemsMap.get('targetinvid')?.paramValue), 'selectWarehouseFirst'),
      ({ spus }) => requireThat(spus.length > 0, 'chooseGoodsFirst'),
      checkQuantities,
    ],
    skipsSettlement: true,
    openSuccess({ pk }) {
      toast.success(t('recordSaved'), 2);
      close(pk);
    },
  });

  const actions: MenuActions = {
    async end() {
      if (!(await askToConfirm(t('confirmEndStockRequest')))) return;
      const { ok, value } = await runWithLoading(() => store.endBill({ pk: store.id }), {
        success: t('operationDone'),
      });
      if (ok) close(value.key);
    },
    async print() {
      if (!(await mayUseSaved(store))) return;
      container.resolve(PrintSvc).printBill(
        {
          printType: requireGoodsKind.printType,
          param: { pk: store.id },
          // Lists show whether a request was printed.
          callback: () => requireGoodsKind.event.emit({ pk: store.id }),
        },
        navigation,
      );
    },
  };
  const menu = store.navRightItems;

  return {
    onMore: menu.length ? () => showBillMenu(menu, actions) : undefined,
    pickers: { targetinvid: pickWarehouse(store.usertStore.user?.invid), deliver: pickStaff },
    goodsBar: {
      onAddClick: entry.openGoodsList,
      onScanClick: entry.openScanPage,
      onRFIDClick: entry.readTags,
      onlyWantMode: true,
    },
    panes: entry.panes,
    rows: enteredRows(store, entry),
    bottomBar: { confirmTitle: road.confirmTitle, onConfimClick: road.confirm },
  };
}
