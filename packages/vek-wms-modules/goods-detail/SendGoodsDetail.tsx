/*
 * Shows a sent bill with buttons to void or share it. The store loads the bill by the route's id;
 * the buttons then depend on the loaded bill, on the rights in the route and, for voiding, on a
 * callback in the route. Voiding itself is left to that callback, while sharing goes to the host
 * through `shareETicket`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { i18n } from '@client/base/i18n/i18n';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { shareETicket } from '../host/shareETicket';
import { GoodsDetailView } from './GoodsDetailView';
import type { SendGoodsDetailParams } from './SendGoodsDetailParams';
import { SendGoodsDetailStore } from './SendGoodsDetailStore';

/** A bill that sent picked goods. */
export const SendGoodsDetail = withLocalStore(
  observer(function SendGoodsDetail({ route }: { route: { params: SendGoodsDetailParams } }) {
    const { id, onCancelBill, permission } = route.params;
    const store = useLocalStore<SendGoodsDetailStore>();
    const navigation = useNavigation();
    useUnclearChanges(() => store.loadForm(id));
    // The loaded bill does not name its own id.
    const bill = store.formModel && { ...store.formModel, billId: String(id) };
    // Undefined before the load, so neither button shows until then. `Number` makes a flag of 1
    // and of '1' both mark a voided bill.
    const isValid = bill && Number(bill.invalidFlag) !== 1;
    // The right alone is not enough: without the callback the page has no means to void the bill.
    const canVoid = isValid && onCancelBill && permission?.sendGoodsCancel;
    const canShare = isValid && permission?.sendGoodsShare;

    async function cancelBill() {
      // Leaves the page only when the callback resolves to true; on false the user stays on the
      // bill.
      if (bill && (await onCancelBill?.(bill))) navigation?.goBack();
    }

    return (
      <GoodsDetailView
        title={i18n.t('_table.deliverDetails')}
        id={id}
        store={store}
        foot={
          Boolean(canVoid || canShare) && (
            <View style={styles.foot}>
              {canVoid && (
                <ActionButton
                  size="large"
                  type="danger"
                  title={i18n.t('void')}
                  buttonStyle={styles.button}
                  onPress={cancelBill}
                />
              )}
              {canShare && (
                <ActionButton
                  size="large"
                  title={i18n.t('share')}
                  buttonStyle={styles.button}
                  onPress={() => shareETicket(bill, store.systemParamsStore.useSaleSeparate)}
                />
              )}
            </View>
          )
        }
      />
    );
  }),
  SendGoodsDetailStore,
);

/**
 * A single button fills the row, two share its width equally.
 */
const styles = StyleSheet.create({
  foot: { flexDirection: 'row', gap: 10, padding: 10 },
  button: { flex: 1 },
});
