/*
 * Renders the bar below the waiting goods list and turns the lines chosen in the shared store into
 * a picking bill, a delivery or an approval request. The approval settings and the current tab
 * select one set of buttons, and each button calls a store method that may end early with nothing,
 * in which case the later steps are skipped. Outside the approval view the bar also holds entries
 * for a picker and locations; their choices are written back to the same store. The bar keeps no
 * state of its own, so what it shows follows the store through the observers.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { sumField } from '@client/base/math/sumField';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { PickingBillType } from '@client/contract/warehouse';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { STAFF_SELECT_CONFIG } from '@client/vek-component/select/selectConfigs';
import { showSelectPage } from '@client/vek-component/select/showSelectPage';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { VAVUzoStore } from '../printing/VAVUzoStore';
import type { PrintNavigation } from '../printing/warehousePrinting';
import { resolveBottomMode, shouldShowPickingAssignEntries } from './detailAudit';
import { OrdersFootBar } from './OrdersFootBar';
import type { PickingGoodsStore } from './PickingGoodsStore';
import { showSpecifyLocatOrderModal } from './showSpecifyLocatOrderModal';

/** What can be done with the chosen lines: pick or deliver them, or approve them where that comes first. */
export const WaitingFootBar = observer(function WaitingFootBar({ store }: { store: PickingGoodsStore }) {
  const { t } = i18n;
  const navigation = useNavigation() as PrintNavigation | undefined;
  const vavuzo = useGlobalData(VAVUzoStore);
  const { params, wmsAuditParam, auditTab } = store;
  // Without a permission object each flag reads as undefined, so the deliver button stays hidden
  // rather than the render failing.
  const { permission = {}, isWmsMode } = params;
  // Orders are combined only in WMS mode; elsewhere the flag is sent as false even if the store
  // holds true.
  const extraParams = { combineFlag: Boolean(isWmsMode) && store.combineFlag };
  // Both create and deliver start here. An empty result ends them before any request is sent.
  const ordersToBook = () => store.ordersToBook(({ dwName }) => dwName);

  async function create() {
    const chosen = await ordersToBook();
    if (!chosen) return;
    const created = await store.createPickingOrder({ list: chosen.orders, extraParams });
    if (created) await store.printCreated(created.pickBillIds, navigation);
  }

  async function deliver() {
    const chosen = await ordersToBook();
    if (!chosen) return;
    const { orders: list, exceedsStock } = chosen;
    // The total runs over the lines of all orders: one order with lines of 2 and 3 and another
    // with a line of 5 give 10 pieces in 2 orders.
    const num = sumField(
      list.flatMap(({ items }) => items),
      'planNum',
    );
    // Too little stock doesn't block a delivery; it only replaces the usual question with a
    // warning that the user can still accept.
    const question = exceedsStock
      ? t('deliverMoreThanStock')
      : t('confirmDeliverOrders', { orders: list.length, num });
    if (!(await askToConfirm(question))) return;
    const sent = await store.sendGoods({ list, extraParams });
    // Printing comes last because it needs the bill ids that the delivery returns. A delivery
    // without a result, or a closed auto-print setting, ends here.
    if (!sent || !vavuzo.autoPrintAfterSendConfig.open) return;
    const { pickBillIds: pickingBillId } = sent;
    await vavuzo.printPickingBill({
      pickingBillId,
      navigation,
      billType: PickingBillType.Order,
      silence: true,
    });
  }

  // The keys match the results of resolveBottomMode, so a new mode needs an entry here. The flag
  // of submitAuditDets is false to approve and true to undo an approval.
  const actions = {
    verify: [{ title: t('_billCenter.approve'), run: () => store.submitAuditDets(false) }],
    cancelVerify: [{ title: t('_billCenter.undoApproval'), run: () => store.submitAuditDets(true) }],
    legacy: [
      ...(permission.hasSendGoodsPermission ? [{ title: t('deliverGoods'), run: deliver }] : []),
      { title: t('createPickingList'), run: create },
    ],
  };
  // With pickingRequireOrderAudit 2 and auditEnd 1, tab 0 gives 'verify' and tab 1 'cancelVerify'.
  // Any other settings give 'legacy', whichever tab is stored.
  const mode = resolveBottomMode(wmsAuditParam, auditTab);
  return (
    <OrdersFootBar
      store={store}
      quantityTitle={mode === 'legacy' ? undefined : t('quantityOfWholeLines')}
      actions={actions[mode]}
      disabled={!store.listRefreshReady}
      canCombine={isWmsMode && mode === 'legacy'}
    >
      {shouldShowPickingAssignEntries(wmsAuditParam) && <AssignEntries store={store} />}
    </OrdersFootBar>
  );
});

/** Who picks the goods, and from which locations. */
const AssignEntries = observer(function AssignEntries({ store }: { store: PickingGoodsStore }) {
  const { t } = i18n;
  const { selectedPickerId: id, selectedPickerName: name, selectedLocatIds, params } = store;
  const { specifyLocatOn, specifyLocatPageOn } = store;
  const canAssign = params.permission?.canAssignPicker;
  // With neither entry to show, nothing is rendered, not even an empty wrapper.
  if (!canAssign && !specifyLocatOn) return null;

  const choosePicker = () =>
    showSelectPage({
      ...STAFF_SELECT_CONFIG,
      value: id ? [{ id, name }] : [],
      // With check boxes, the page also has a button that clears the choice.
      showCheckbox: Boolean(id),
      // Only the first picked person counts. An empty selection leaves picker undefined, which is
      // passed on to clear the choice; otherwise the id is stored as a string.
      onChange: ([picker]) => store.setSelectedPicker(picker && { id: String(picker.id), name: picker.name }),
    });
  const chooseLocations = () =>
    showSpecifyLocatOrderModal({
      invId: params.invInfo?.id ?? '',
      orderByOrderId: specifyLocatPageOn,
      value: selectedLocatIds,
      // When locations also order the list, new ones need a reload to take effect; otherwise they
      // are just stored.
      onConfirm: (ids) =>
        specifyLocatPageOn ? store.selectLocatsAndReload(ids) : store.setSelectedLocatIds(ids),
    });

  return (
    <>
      {canAssign && <Entry title={t('pickingStaff')} value={name} onPress={choosePicker} />}
      {specifyLocatOn && (
        <Entry
          title={t('_waitPicking.locations')}
          value={selectedLocatIds.length ? String(selectedLocatIds.length) : ''}
          onPress={chooseLocations}
        />
      )}
    </>
  );
});

/**
 * An empty value shows the prompt to select instead. That is why the caller passes '' and not '0'
 * when no location is chosen.
 */
function Entry({ title, value, onPress }: { title: string; value: string; onPress(): void }) {
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" style={styles.entry} onPress={onPress}>
      <EText style={styles.title}>{title}</EText>
      <EText numberOfLines={1} style={styles.value}>
        {value || i18n.t('selectPrefix').trim()}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    entry: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { maxWidth: 120, fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
  });
