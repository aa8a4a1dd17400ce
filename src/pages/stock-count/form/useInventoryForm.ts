/*
 * Builds the config with which the shared bill frame shows a stock count. Opening, goods entry and
 * saving come from shared hooks that work on the same store; this hook sets their options for a
 * count, such as no prices and no negative numbers, and decides where the user goes afterwards.
 * The entry's handlers feed the goods bar, panes and rows, and the save road feeds the bottom bar.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { goHomeRoot } from '@client/base/window/duoNavigation';
import { pickShop } from '@/billing/items/itemPickers';
import { skuNames } from '@/billing/lines/lineText';
import type { LineRow } from '@/billing/lines/listRows';
import { requireThat } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { shouldSelvoBackGoHome } from '@/billing/selvoUtils';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { fInventoryFormStore } from './fInventoryFormStore';

/**
 * Tells the user why nothing is saved when no goods are entered. Goods counted as 0 still pass,
 * since it is the styles that are looked at, not the quantities.
 */
function checkGoods({ spus }: fInventoryFormStore): boolean {
  if (!spus.length) toast.show(i18n.t('selectedHintPrefixSomeOne', { name: i18n.t('goods') }));
  return spus.length > 0;
}

/** Everything that the page of a stock count does, on a phone and on a pad. */
export function useInventoryForm(store: fInventoryFormStore, params: BillFormParams = {}): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  useBillOpening(store, params, { draftQuestion: t('restoreStockCount') });

  const goHome = () => goHomeRoot(navigation, () => master_navigate('HomeTab'));
  // Intended: leaving a copied count opens the home page.
  const onLeave = params.isFromCopy || shouldSelvoBackGoHome(params) ? goHome : undefined;

  const entry = useGoodsEntry(store, {
    canEditPrice: false,
    noBeNegative: true,
    isRFIDCheck: true,
    lineEditor: { priceHidden: true, discountHidden: true, remarkHidden: true },
  });
  // The right to save is listed before the goods.
  const road = useSaveRoad(store, {
    checks: [({ maySave }) => requireThat(maySave, 'noPermissionToSave'), checkGoods],
    skipsSettlement: true,
    // A copied count ends on the home page, as it does on leaving. If there is nothing to go back
    // to, the page stays open after the message.
    openSuccess() {
      toast.success(t('recordSaved'));
      if (params.isFromCopy) goHome();
      else if (navigation.canGoBack()) navigation.goBack();
    },
  });

  // The line is addressed by its style and its index within that style, as the store expects, and
  // goes only after the user agrees.
  async function deleteLine(line: LineRow) {
    const sku = skuNames(line, '/');
    const desc = joinTexts([line.show_mat_propdres_styleid, sku]);
    if (await askToConfirm(t('confirmDelete', { desc })))
      store.deleteSKU(line.mat_propdres_styleid, line.skuIndex);
  }

  return {
    onLeave,
    pickers: { invid: pickShop },
    goodsBar: {
      onAddClick: entry.openGoodsList,
      onScanClick: entry.openScanPage,
      onRFIDClick: entry.readTags,
      onlyWantMode: true,
    },
    panes: { ...entry.panes, hiddenDetailCornerMark: true },
    rows: {
      ...enteredRows(store, entry),
      // With tags only, lines are locked and can merely be deleted. This spread must follow
      // enteredRows, because its undefined has to replace the press handler from there.
      isLineLocked: () => store.takesTagsOnly,
      ...(store.takesTagsOnly && { onPressOneDetailItem: undefined, onDeleteLine: deleteLine }),
    },
    bottomBar: { confirmTitle: road.confirmTitle, onConfimClick: road.confirm },
  };
}
