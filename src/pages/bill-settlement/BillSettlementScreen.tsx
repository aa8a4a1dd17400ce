import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { logFailure } from '@client/base/log/logFailure';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import type { BillSettlementParams } from '@/billing/save/settlementParams';
import type { SettlementRouteParams } from '@/billing/save/showSettlementPanel';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { PayTypeBlock } from '@/billing/widgets/pay/PayTypeBlock';
import { Button } from '@/components/button/Button';
import { FOOT_BAR_SPACE, FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AdjustmentRows } from './AdjustmentRows';
import { BillSettlementStore } from './BillSettlementStore';
import { PaidSummary, PriceBlock, SUMMARY_HEIGHT } from './PriceBlock';

function takeSums(store: BillSettlementStore, params: BillSettlementParams) {
  store.setBottomSumItems(params.getBottomSumItems());
  if (params.getVertifyData) store.setVertifyData(params.getVertifyData());
}

/** Fills the page's store, and keeps its sums equal to the form's. */
function useFormSync(store: BillSettlementStore, params: BillSettlementParams) {
  useEvent(EventBus, EventTypes.BillSettlementForceUpdate, () => takeSums(store, params));

  useLayoutEffect(() => {
    store.billType = params.billType;
    store.offsetByOthers = params.offsetByOthers ?? 0;
    store.setVertifyData(params.vertifyData);
    store.setCustomer(params.customer).then(() => params.refreshBalancePayItem?.(), logFailure('settlement'));
    void store.checkCustomerHasVertifyBill(params.customer, params.getBillId());
    if (params.orderId) {
      store.loadSurpluses(params.customer).catch(logFailure('order deposit'));
    }
    return reaction(
      () => params.getBottomSumItems(),
      () => {
        // A save empties the form while this page is still on screen.
        if (params.isSaving?.()) return;
        takeSums(store, params);
        params.refreshBalancePayItem?.();
      },
      { fireImmediately: true },
    );
  }, [store, params]);
}

const BillSettlementPage = observer(function BillSettlementPage({ route }: ScreenProps<'BillSettlement'>) {
  const { params } = route;
  const { closePanel } = params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<BillSettlementStore>();
  useFormSync(store, params);
  // Listening keeps codes out of the amounts. Below the panel of a pad the bill form does that.
  useScannerCodes(() => !closePanel && scanFeedback.noBill());

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('settle')}
        needHomeBackItem={false}
        edges={closePanel && []}
        rightItem={closePanel && <HeaderIcon name="close" label={t('close')} onPress={closePanel} />}
      />
      <KeyboardAwareScrollView
        bottomOffset={closePanel ? 0 : FOOT_BAR_SPACE + SUMMARY_HEIGHT}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        <PriceBlock store={store} isCompact={Boolean(closePanel)} />
        <AdjustmentRows store={store} params={params} isCompact={Boolean(closePanel)} />
        <PayTypeBlock store={store} params={params} />
      </KeyboardAwareScrollView>
      <FootBar followsKeyboard={!closePanel} above={<PaidSummary store={store} />}>
        <View style={styles.buttons}>
          {closePanel && (
            <Button text={t('leaveUnpaid')} style={styles.wide} onPress={() => params.handleUnPay()} />
          )}
          <SaveButton params={params} />
        </View>
      </FootBar>
    </View>
  );
});

/** Busy while the form saves. */
const SaveButton = observer(function SaveButton({ params }: { params: SettlementRouteParams }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { closePanel } = params;

  function save() {
    Keyboard.dismiss();
    if (!params.disableCloseWhenSave?.()) closePanel?.();
    return params.save();
  }

  return (
    <Button
      kind="main"
      text={t('save')}
      busy={params.isSaving?.()}
      style={closePanel ? styles.panelSave : styles.wide}
      onPress={save}
    />
  );
});

/** The last step before a bill is saved: how it is paid, its other charges and the earlier bills it verifies. */
export const BillSettlementScreen = withLocalStore(BillSettlementPage, BillSettlementStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: pageColumn,
    buttons: { flexDirection: 'row', gap: 10 },
    wide: { flex: 1 },
    panelSave: { width: 290 },
  });
