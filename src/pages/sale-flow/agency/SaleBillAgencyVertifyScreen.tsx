/*
 * Takes the entry of one payment by a logistics company: the company, the bills it settles,
 * charges and the ways of paying. Fields with a picker open another screen, whose handler writes
 * the choice back to the store; the page observes the store and redraws. The company has to be
 * chosen before the bills, because the bill list is loaded for it. Saving is refused while the
 * store names a reason, and asks what to do with the bills if the money doesn't cover them.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { askPayment, pickCharges } from '@/billing/items/itemPickers';
import { amountText } from '@/billing/money/amountText';
import { BillItemSection } from '@/billing/screen/BillItemSection';
import { BillFormBottomBar } from '@/billing/widgets/BillFormBottomBar';
import { BillPayWayBlock } from '@/billing/widgets/pay/BillPayWayBlock';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BILLS_KEY, COMPANY_KEY, SaleBillAgencyVertifyStore } from './SaleBillAgencyVertifyStore';

const AgencyVertify = observer(function AgencyVertify({ navigation }: ScreenProps<'SaleBillAgencyVertify'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<SaleBillAgencyVertifyStore>();

  const pickCompany = () =>
    navigation.navigate('LogisList', {
      mode: 'singleSelect',
      // Coming back without a company leaves the store as it was.
      completeHanlder: ([company]) => company && store.setCompany(company.id, company.nameshort),
    });

  function pickBills() {
    // The paramValue is the company's id; the shown name would be of no use to the bill list.
    const logisDwid = store.fromItemsMap.get(COMPANY_KEY)?.paramValue;
    if (!logisDwid) return toast.show(t('selectOne', { name: t('codLogisticsCompany') }));
    // Handing over checkedIds lets the list open with the bills of the earlier choice ticked, so
    // it can be amended instead of started again.
    navigation.navigate('SaleBillAgencyVerfitySelectList', {
      logisDwid,
      checkedIds: store.checkedIds,
      // The ids are stored as one text, so bills 7 and 8 become '7,8' and an empty choice becomes
      // ''. The sum is taken over from the list as it is.
      completeHanlder: (bills, finpay_verifysum) =>
        store.saveVertifyData({
          finpay_verifysum,
          finpay_verifybillids: bills.map(({ id }) => id).join(','),
        }),
    });
  }

  // Looked up by the key of the tapped item, so a key here must match that of the store's item.
  // The three sections share this map.
  const pickers = {
    [COMPANY_KEY]: pickCompany,
    [BILLS_KEY]: pickBills,
    // Charges lower what is received: for bills of 80.5, a charge of 2.5 leaves 78.
    specialSKUs: () => pickCharges(undefined, store, { hiddenScoreDiscount: true, lowersReceived: true }),
  };

  async function save() {
    if (store.refusal) return toast.show(store.refusal);
    // Takes a function and not a promise, so that no request starts before the user has decided
    // how to save.
    const run = (request: () => Promise<unknown>) => runWithLoading(request, { success: t('recordSaved') });
    // Money that matches or exceeds the bills needs no question. With bills of 1000 and 400 paid
    // the shortfall is 600, and the sheet below appears.
    if (store.shortfall <= 0) return run(() => store.save());
    const title = t('agencyShortfall', { amount: amountText(store.shortfall, store.bizParamStore) });
    // The order matters, because the sheet answers with the index: 0 saves the receipt against the
    // bills, 1 saves it without settling them.
    const options = [t('agencyShortfallKept'), t('agencyShortfallOpen')];
    // The answer comes after save has returned, so the promises are started with void and not
    // awaited here. Any other index, as for cancelling, saves nothing.
    actionSheet.showActionSheetWithOptions({ title, options, cancelText: t('cancel') }, (index) => {
      if (index === 0) void run(() => store.save());
      if (index === 1) void run(() => store.saveLeavingBillsOpen());
    });
  }

  // The payment block sits between the item sections and works on the store directly: choosing an
  // account, entering an amount and clearing the amounts are all store calls.
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={store.title} onGoBack={askBeforeLeaving(store)} />
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <BillItemSection store={store} items={store.basicItems} options={{ pickers }} />
        <BillItemSection store={store} items={store.secondaryItems} options={{ pickers }} />
        <BillPayWayBlock
          payItems={store.payItems}
          banks={store.banks}
          selectFormItemAccountAtIndex={(item, index) => store.selectFormItemAccountAtIndex(item, index)}
          onFormItemTitleClick={(item) => store.onClickPayWayFormItem(item)}
          onFormItemValueClick={(item) => askPayment(item, store)}
          handleUnPay={() => store.clearPayWaysMoney()}
        />
        <BillItemSection store={store} items={store.accessaryItems} options={{ pickers }} />
      </KeyboardAwareScrollView>
      <BillFormBottomBar items={store.bottomSumItems} confirmTitle={t('save')} onConfimClick={save} />
    </View>
  );
});

/** Records what a logistics company pays over, against the bills that it collected. */
export const SaleBillAgencyVertifyScreen = withLocalStore(AgencyVertify, SaleBillAgencyVertifyStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: { ...pageColumn, gap: 8 },
  });
