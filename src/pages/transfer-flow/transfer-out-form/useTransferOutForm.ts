/*
 * Assembles the behaviour of the transfer form from shared billing hooks: opening a bill or draft,
 * entering goods, saving, and the menu actions. All of them work on the one store passed in, and
 * the result is the config that the page's frame takes. As a hook it must be called on every
 * render in the same order.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { pickStaff } from '@/billing/items/itemPickers';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { checkBusinessDate, checkNotEmpty, checkQuantities, checkRequired } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type BillFormParams, NEW_BILL } from '@/billing/screen/BillFormParams';
import { showBillMenu } from '@/billing/screen/billMenu';
import { STOCK_COPY_TARGETS } from '@/billing/screen/copyAs';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { useNavigation } from '@/core/navigation/useNavigation';
import { sharedBillActions } from '@/pages/bill-detail-view/sharedBillActions';
import type { TransferOutFormStore } from './TransferOutFormStore';
import { pickInShop, pickOutShop } from './transferShopPickers';

/**
 * Gives true at once when the goods go to another shop. Otherwise the user's answer decides, so
 * the result may be a promise.
 */
const checkDestination = (store: TransferOutFormStore) =>
  !store.staysInShop || askToConfirm(i18n.t('saveTransferWithinShop'));

/** Everything that the page of a transfer does, on a phone and on a pad. */
export function useTransferOutForm(store: TransferOutFormStore, params: BillFormParams = {}): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  useBillOpening(store, params, { draftQuestion: t('restoreTransfer') });

  // Stock is looked up for the sending shop, since 'shopid' is the sender's field.
  const entry = useGoodsEntry(store, {
    stockShopKey: 'shopid',
    canEditPrice: false,
    lineEditor: { priceHidden: !showsMoney(store) },
  });
  // The question about the destination stands last, after the checks of fields, lines and date, so
  // it concerns a form that is otherwise complete.
  const road = useSaveRoad(store, {
    checks: [
      checkRequired,
      checkNotEmpty,
      checkQuantities,
      (form) => checkBusinessDate(form, { alsoSaved: true }),
      checkDestination,
    ],
    skipsSettlement: true,
    openSuccess: () => toast.success(t('recordSaved'), 2),
    // The page stays open for the next transfer, also after an edit.
    afterSaved: () => navigation.setParams(NEW_BILL),
  });

  const menu = store.navRightItems;
  const context = {
    navigation,
    openCopy: navigation.replace,
    // Loads the bill again after an action has changed it, so the form does not keep old values.
    onChanged: () => runWithLoading(() => store.loadForm()),
  };
  const actions = sharedBillActions(store, context, {
    kind: transferOutKind,
    copyTargets: STOCK_COPY_TARGETS,
  });

  // An empty menu leaves onMore undefined. The keys shopid and invidref must match those in
  // buildItems. In rows, the later spread overrides onPressItem with undefined when the store
  // takes tags only; otherwise it adds nothing.
  return {
    onMore: menu.length ? () => showBillMenu(menu, actions) : undefined,
    pickers: { shopid: pickOutShop(store), invidref: pickInShop(store), deliver: pickStaff },
    goodsBar: {
      onAddClick: entry.openGoodsList,
      onScanClick: entry.openScanPage,
      onRFIDClick: entry.readTags,
      onlyWantMode: true,
    },
    panes: { ...entry.panes, hiddenDetailCornerMark: true },
    rows: { ...enteredRows(store, entry), ...(store.takesTagsOnly && { onPressItem: undefined }) },
    bottomBar: { confirmTitle: road.confirmTitle, onConfimClick: road.confirm },
  };
}
