import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { logFailure } from '@client/base/log/logFailure';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { saleKind } from '@/billing/kinds/sale';
import { PayKey } from '@/billing/money/payWays';
import { PayTypeBlock } from '@/billing/widgets/pay/PayTypeBlock';
import { Button } from '@/components/button/Button';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { FOOT_BAR_SPACE, FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AmountBlock } from './AmountBlock';
import { CollectPaymentStore } from './CollectPaymentStore';
import { CustomerBlock } from './CustomerBlock';
import { NoteBlock } from './NoteBlock';
import { openVerifyList } from './openVerifyList';

const CollectPayment = observer(function CollectPayment({
  navigation,
  route: { params },
}: ScreenProps<'CollectPayment'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<CollectPaymentStore>();
  const { isRefund } = store;
  const needsCustomer = !params.customer && !params.billId;

  function chooseCustomer() {
    openEntityPicker(navigation.navigate, 'CustomerSelect', {
      completeHanlder([row]) {
        if (!row?.id) return;
        // The title also has the phone number.
        const name = row.originData?.name ?? row.title;
        store.setCustomer({ id: row.id, name }).catch(alertHelper.alert);
      },
    });
  }

  useLayoutEffect(() => {
    store.setRouteParams(params);
    store.loadVerifiys().catch(logFailure('CollectPayment'));
    store.requireAccounts().catch(logFailure('CollectPayment'));
  }, [store, params]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the page opens
  useEffect(() => {
    if (needsCustomer) chooseCustomer();
  }, []);

  function openAgencyEditor() {
    const { agencyPayData: agency, shouldReceivableMoney, amountToCollect } = store;
    navigation.navigate('SaleBillAgencyEdit', {
      data: {
        ...agency,
        totalsum: String(shouldReceivableMoney),
        finpay_agency: String(amountToCollect || ''),
      },
      completeHandler: (result) => store.setAgencyPayData(result),
    });
  }

  async function save() {
    Keyboard.dismiss();
    if (needsCustomer && !store.routeParam.customer) return chooseCustomer();
    if (store.hasInvalidAmount) return toast.show(t('enterValidAmount'));
    if (store.isEmpty) return toast.show(t('enterAmountOrChooseBills'));
    const { ok } = await runWithLoading(() => store.save(), {
      success: t('recordSaved'),
      // The page of the bill has loaded again.
      failure: (error) =>
        showSaveFailure(error, { reopen: () => navigation.goBack(), dropsInput: () => true }),
    });
    if (!ok) return;
    // Several bills may have changed. A bill's own page announces that bill itself.
    if (!params.billId || store.verifyIds.length) saleKind.event.emit();
    params.completeCallBack?.();
    navigation.goBack();
  }

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t(isRefund ? 'refund' : 'collection')}
        needHomeBackItem={false}
        alwaysShowBackItem
        edges={params.width ? [] : undefined}
        onGoBack={askBeforeLeaving(store)}
      />
      <KeyboardAwareScrollView
        bottomOffset={params.width ? 0 : FOOT_BAR_SPACE}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        <CustomerBlock
          store={store}
          onChooseCustomer={needsCustomer ? chooseCustomer : undefined}
          onVerify={() => openVerifyList(navigation, store)}
        />
        <AmountBlock store={store} />
        <PayTypeBlock
          store={store}
          title={t(isRefund ? 'refund' : 'collection')}
          fillsDisabledItems
          params={{
            // A logistics company collects money, but pays none back.
            payItems: store.payItems.filter(({ key }) => !isRefund || key !== PayKey.agency),
            billType: BillType.Sale,
            handleUnPay: () => store.clearPayWaysMoney(),
            onFormItemTitleClick(item) {
              if (item.key === PayKey.agency) openAgencyEditor();
              else store.onClickPayWayFormItem(item);
            },
            onFormItemValueClick: openAgencyEditor,
            selectFormItemAccountAtIndex: (item, index) => store.selectFormItemAccountAtIndex(item, index),
            completeHandler: (key, { value }) => store.setAmount(key, String(value)),
          }}
        />
        <NoteBlock store={store} />
      </KeyboardAwareScrollView>
      <FootBar underForm followsKeyboard={!params.width}>
        <Button kind="main" text={store.bottomBtnText} testID="collect_save_btn" onPress={save} />
      </FootBar>
    </View>
  );
});

/** Collects money from a customer, or pays some back: for one bill, or for several earlier ones. */
export const CollectPaymentView = withLocalStore(CollectPayment, CollectPaymentStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: pageColumn,
  });
