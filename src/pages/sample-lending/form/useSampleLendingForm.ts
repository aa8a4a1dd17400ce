/*
 * Builds the configuration with which the shared form frame runs a sample lending on the given
 * store. Goods entry, pickers and menu work on that store, and the confirm button leads through
 * the checks to saving. Saving and voiding end alike: the change is announced and the user returns
 * to the list. The menu is the overlap of the entries that the store offers and the actions
 * defined here.
 */
import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { permissionMap } from '@client/contract/permissions';
import { pickCustomer, pickShop, pickStaff } from '@/billing/items/itemPickers';
import { sampleLendingKind } from '@/billing/kinds/sampleLending';
import { labelSections } from '@/billing/lines/labelSections';
import { changeCustomer } from '@/billing/sales/customerChange';
import { salesOpening } from '@/billing/sales/salesOpening';
import { checkNotEmpty, checkRequired, requireThat } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { isPendingBill, type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { copyAs, copyOriginOf, STOCK_COPY_TARGETS } from '@/billing/screen/copyAs';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { mayUseSaved } from '@/billing/screen/useLeaveGuard';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { exportList } from '@/components/page-tableview/ExportMenu';
import { useNavigation } from '@/core/navigation/useNavigation';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { SampleClothingLendingFormStore } from './SampleClothingLendingFormStore';

const { add, edit } = permissionMap.sampleLending;

/**
 * Adding and editing are separate rights, and `isEdit` decides which of them the save needs.
 */
const checkRight = (store: SampleClothingLendingFormStore) =>
  requireThat(store.hasRight(store.isEdit ? edit : add), '_toast.noPermission');

/** Everything that the page of a sample lending does, on a phone and on a pad. */
export function useSampleLendingForm(
  store: SampleClothingLendingFormStore,
  params: BillFormParams = {},
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  useBillOpening(store, params, salesOpening(store, params));

  function showList() {
    // The store itself announces changes with the event of sales bills, so without this line lists
    // that listen for lendings would not hear of it. It is sent before going back.
    sampleLendingKind.event.emit();
    navigation.popTo('SampleClothingLendingList');
  }

  async function voidLending() {
    // Declining leaves the form as it was, and so does a failed request below, because the list
    // opens only after success.
    if (!(await askToConfirm(punctuate`${t('sureVoid')}？`))) return;
    if ((await runWithLoading(() => store.voidBill(), { success: t('voidSuccess') })).ok) showList();
  }

  /** Without goods a lending can only be voided. */
  async function checkEmptied() {
    // True lets the save go on. A user who may not void gets no question here and is left to the
    // remaining checks. Once the question has been asked the result is false, whatever the answer,
    // so an emptied lending is not saved.
    if (!store.isEmptied || !store.mayVoid) return true;
    await voidLending();
    return false;
  }

  const entry = useGoodsEntry(store);
  // The offer to void stands before `checkNotEmpty`, which is there to refuse a bill without goods
  // and would otherwise leave no way to reach the offer by saving.
  const road = useSaveRoad(store, {
    checks: [checkEmptied, checkRight, checkRequired, checkNotEmpty],
    skipsSettlement: true,
    openSuccess() {
      toast.success(t('recordSaved'));
      showList();
    },
  });

  /** Opens the lending as a PDF, whose page shares it. */
  const share = () =>
    exportList(
      { title: store.title, getPdfParam: () => ({ pk: store.id }) },
      { format: 'pdf', target: '20007' },
      navigation,
    );

  const actions: MenuActions = {
    // A pending lending has lent nothing yet.
    ...(!isPendingBill(store.getModel()) && { share: async () => (await mayUseSaved(store)) && share() }),
    copyAs: () =>
      copyAs(
        {
          // The route has to be passed on because the quantities depend on it: of 3 lent pieces
          // with 2 returned, a sales bill gets 1 and a sale order gets 3.
          lines: (route, isReturn) => store.getCopySaleData(route, isReturn),
          customer: store.customer,
          origin: copyOriginOf(sampleLendingKind),
          open: navigation.navigate,
        },
        STOCK_COPY_TARGETS,
      ),
    printBarcode: () =>
      openBillLabels(container.resolve(PrintSvc), navigation, {
        skus: labelSections(store.spus),
        billType: store.billType,
      }),
    billChangeHistory: () =>
      navigation.navigate('BillChangeHistory', {
        billid: store.id,
        billType: Number(sampleLendingKind.serverType),
      }),
    invalid: voidLending,
  };
  // An entry without an action is dropped. For a pending lending `share` is missing from the
  // actions, so its entry goes too if the store lists one.
  const menu = store.navRightItems.filter(({ key }) => actions[key]);
  // The customer picker and the panes share this handler, so a change takes the same path from
  // either place.
  const onCustomerChange = changeCustomer.bind(undefined, store);

  // With no entries left `onMore` stays unset, and no empty menu can open. The picker for `invid`
  // matters only when the store has built that item, which depends on the parameter for remote
  // delivery.
  return {
    onMore: menu.length ? () => showBillMenu(menu, actions) : undefined,
    pickers: {
      dwid: pickCustomer(({ originData }) => onCustomerChange(originData)),
      deliver: pickStaff,
      invid: pickShop,
    },
    goodsBar: { onAddClick: entry.openGoodsList, onScanClick: entry.openScanPage },
    panes: { ...entry.panes, onCustomerChange },
    rows: enteredRows(store, entry),
    bottomBar: {
      // Intended: the button of a new lending reads "Settle", and saves at once.
      confirmTitle: t(store.isEdit ? 'save' : '_billing._billingButton.settle'),
      onConfimClick: road.confirm,
    },
  };
}
