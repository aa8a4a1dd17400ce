/*
 * Builds the config that drives the batch purchase form, joining the shared hooks for opening,
 * goods entry and saving to one store. It adds what only batches have: parking one for later and
 * loading a parked one into an empty form. Both start from `actions`, which serves the "more" menu
 * and, in horizontal mode, the buttons of the bottom bar. A parked batch travels from the list
 * through `loadParked` into the store, and what the store reports back becomes a message.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { Id } from '@client/contract/session';
import { pickStaff } from '@/billing/items/itemPickers';
import { purchaseOpening } from '@/billing/purchase/purchaseOpening';
import { checkBusinessDate, checkNotEmpty, checkQuantities } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { pickStockShop } from '@/billing/screen/billPickers';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import { useNavigation } from '@/core/navigation/useNavigation';
import { isBatchTempNotFoundError } from './isBatchTempNotFoundError';
import type { PurchaseBatchBillFormStore, TakenBatch } from './PurchaseBatchBillFormStore';
import { replacedProvidersText } from './replacedProviders';

/** The message about what was changed in a parked batch when it was loaded; empty for no changes. */
function messageAbout({ providerMismatchStyles: names, droppedSpecials }: TakenBatch): string {
  const { t } = i18n;
  // A check that doesn't apply gives false and is filtered out. No names and 0 dropped specials
  // thus give '', for which `loadParked` shows no alert, while both together give two lines.
  return [
    names.length > 0 && replacedProvidersText(names),
    droppedSpecials > 0 && t('batch_temp_specials_dropped'),
  ]
    .filter(Boolean)
    .join('\n');
}

export function usePurchaseBatchForm(
  store: PurchaseBatchBillFormStore,
  params: BillFormParams = {},
): BillFormConfig {
  const navigation = useNavigation();
  const { t } = i18n;
  const showsProviders = store.bizParamStore.isSensitiveProvide();
  useBillOpening(store, params, purchaseOpening(store, params));
  const entry = useGoodsEntry(store, {
    canEditPrice: store.hasMoneyRight,
    lineEditor: { discountHidden: true, priceHidden: !showsMoney(store) },
  });
  // `park` doesn't take this road: of these checks it runs only `checkNotEmpty` itself.
  const road = useSaveRoad(store, {
    checks: [checkNotEmpty, checkQuantities, checkBusinessDate],
    skipsSettlement: true,
  });

  async function park() {
    if (!checkNotEmpty(store)) return;
    // The second line is there only if the batch has pictures, so the user hears of it while it is
    // still possible to refuse.
    const question = joinTexts(
      [t('holdBillQuestion'), store.hasPictures && t('batch_temp_pictures_dropped')],
      '\n',
    );
    if (!(await askToConfirm(question))) return;
    await runWithLoading(() => store.saveBatchTemp(), {
      success: t('recordSaved'),
      // Each failure is shown, but only a missing parked batch makes the store forget its id.
      failure(error) {
        // Parked again, it becomes a new one.
        if (isBatchTempNotFoundError(error)) store.clearTempId();
        alertHelper.alert(error);
      },
    });
  }

  /** `close` closes the list of parked batches. It is not called when the batch can't be loaded. */
  async function loadParked(id: Id, close: () => void) {
    // Goods already entered are never replaced. The refusal comes before any request, and the list
    // stays open because `close` isn't called.
    if (store.hasBillContent) return alertHelper.alert(t('batch_temp_existed_data'));
    const { ok, value } = await runWithLoading(() => store.loadBatchTemp(id));
    if (!ok) return;
    // The list closes first, so the message appears over the form that now holds the batch.
    close();
    const message = messageAbout(value);
    if (message) alertHelper.alert(message);
  }

  function showParked() {
    const route = 'PurchaseBatchTempList';
    if (store.usertStore.horizontalMode) {
      // The callback reads `panel` only when a batch is chosen, by which time the constant has
      // been set.
      const panel = showSidePanel({ route, params: { onLoad: (id) => loadParked(id, () => panel.hide()) } });
    } else {
      navigation.navigate(route, { onLoad: (id) => loadParked(id, navigation.goBack) });
    }
  }

  // Both parameters must agree, and the second is compared strictly with the text '0'; with any
  // other value the add button stays.
  const picksByCode =
    store.bizParamStore.isEnableUinCode() &&
    store.bizParamStore.value('enable_uni_code_manual_select_product') === '0';

  const actions: MenuActions = {
    batchTempSave: park,
    batchTempList: showParked,
    // A single purchase has charges and payments, so it opens in its own form.
    pendingBill: () => navigation.navigate('PurchasePendingBillList'),
  };

  return {
    goodsBar: {
      onAddClick: entry.openGoodsList,
      onScanClick: entry.openScanPage,
      onRFIDClick: entry.readTags,
      // False would show the button on pads, which have a goods pane instead.
      ...(picksByCode && { addHidden: true }),
    },
    panes: entry.panes,
    onMore: store.navRightItems.length ? () => showBillMenu(store.navRightItems, actions) : undefined,
    moreTestID: 'purchase_batch_nav_more_btn',
    pickers: { deliver: pickStaff, invid: (item, form) => pickStockShop(item, store, form) },
    rows: {
      ...enteredRows(store, entry),
      // From whom the style is bought.
      styleNote: ({ details }) => (showsProviders ? (details[0]?.orgName ?? '') : ''),
    },
    bottomBar: {
      confirmTitle: road.confirmTitle,
      onConfimClick: road.confirm,
      ...(store.usertStore.horizontalMode && { subBtnItems: store.bottomBtnItems }),
      // The buttons carry the same keys as the menu, and a key without an action does nothing.
      onSubBtnClick: ({ key }) => actions[key]?.(),
    },
  };
}
