/*
 * Draws the purchase form of the partner network and joins its store to the pickers, dialogs and
 * save flow. The wrapper at the end supplies the store, and the component reads it with
 * useLocalStore. Goods entry and the provider form are built on that store first, then the save
 * road and a table of actions, and everything ends in one config for BillFormFrame. Menu entries
 * and bottom buttons come from the store as keys, and their handlers are looked up here under the
 * same keys.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { pickStaff } from '@/billing/items/itemPickers';
import { purchaseKind } from '@/billing/kinds/purchase';
import { useProviderForm } from '@/billing/purchase/useProviderForm';
import { checkBusinessDate, checkNotEmpty, checkRequired, savePendingBill } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import { NEW_BILL } from '@/billing/screen/BillFormParams';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { billVertify, pickOwnCharges } from '@/billing/screen/billPickers';
import { enteredRows } from '@/billing/screen/enteredRows';
import { showPendingBills } from '@/billing/screen/showPendingBills';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { isStraightSave, useSaveRoad } from '@/billing/screen/useSaveRoad';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { sharedBillActions } from '@/pages/bill-detail-view/sharedBillActions';
import { BizDistrictPurchaseBillFormStore } from './BizDistrictPurchaseBillFormStore';

const BizDistrictPurchaseBillForm = observer(function BizDistrictPurchaseBillForm({
  navigation,
  route: { params = {} },
}: ScreenProps<'BizDistrictPurchaseBillForm'>) {
  const store = useLocalStore<BizDistrictPurchaseBillFormStore>();
  const { t } = useTranslation();
  // Editing a price depends on the price right alone, while the line editor hides the price by
  // showsMoney, the same test that governs the payment part below.
  const entry = useGoodsEntry(store, {
    canEditPrice: store.hasMoneyRight,
    lineEditor: { discountHidden: true, priceHidden: !showsMoney(store) },
  });
  const providerForm = useProviderForm(store, params, entry);
  // A bill recalled from the pending list does not count as saved, even when the store reports an
  // edit, so after saving it the form goes on to a new bill.
  const isSaved = store.isEdit && !store.isFromPending;
  const startNextBill = () => navigation.setParams(NEW_BILL);

  const dateQuestion = {
    message: t('billDateNotToday'),
    confirmTitle: t('useToday'),
    cancleTitle: t('keepPurchaseDate'),
  };
  // A bill that was already saved gets no afterSaved step and so does not give way to a blank
  // form. Without the price right the settlement step is skipped.
  const road = useSaveRoad(store, {
    checks: [checkNotEmpty, checkRequired, (form) => checkBusinessDate(form, dateQuestion)],
    skipsSettlement: !store.hasMoneyRight,
    afterSaved: isSaved ? undefined : startNextBill,
  });

  // These three are taken out by name because the menu knows them under other keys: printBarCode,
  // copyas and printView. The remaining actions already carry the keys of the menu and are spread
  // in as they are.
  const { printBarcode, copyAs, printPreview, ...savedActions } = sharedBillActions(
    store,
    { navigation, openCopy: navigation.replace, onChanged: () => runWithLoading(() => store.loadForm()) },
    { kind: purchaseKind, copyTargets: ['sale', 'saleOrder', 'purchase', 'purchaseOrder', 'transferOut'] },
  );
  const actions: MenuActions = {
    ...savedActions,
    printBarCode: printBarcode,
    copyas: copyAs,
    printView: printPreview,
    pending: () => savePendingBill(store, startNextBill),
    loadPending: () => showPendingBills(store, navigation, 'PurchasePendingBillList'),
    vertify: () => billVertify(store, navigation.navigate, store.id),
    otherCharges: () => pickOwnCharges(store),
  };

  // With no menu entries onMore is undefined rather than a function that opens an empty menu. The
  // payment part is false unless money is shown and the save is a straight one.
  const config: BillFormConfig = {
    ...providerForm.config,
    onMore: store.navRightItems.length ? () => showBillMenu(store.navRightItems, actions) : undefined,
    pickers: {
      dwid: providerForm.pickProvider,
      deliver: pickStaff,
      specialSKUs: () => pickOwnCharges(store),
    },
    rows: { ...enteredRows(store, entry), styleLocations: (row) => row.locationName ?? '' },
    payment: showsMoney(store) && isStraightSave(store) && {},
    bottomBar: {
      confirmTitle: road.confirmTitle,
      onConfimClick: road.confirm,
      ...(store.usertStore.horizontalMode && { subBtnItems: store.bottomBtnItems }),
      // A key with no entry in the action table does nothing.
      onSubBtnClick: ({ key }) => actions[key]?.(),
    },
  };
  return <BillFormFrame store={store} config={config} />;
});

export const BizDistrictPurchaseBillFormScreen = withLocalStore(
  BizDistrictPurchaseBillForm,
  BizDistrictPurchaseBillFormStore,
);
