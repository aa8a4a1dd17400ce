/*
 * Shows the overview of income and expenses: the totals on top, and below them a tab by account
 * and one by class. The store holds the period, the shop, the active tab and the figures; this
 * screen triggers the loading, formats the amounts and checks rights before it opens another
 * screen. Such a screen receives the chosen period and shop, so its list matches the figures that
 * were pressed. A note lies over the page until it has been dismissed.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { useInsets } from '@client/base/window/useInsets';
import type { AccountTotals } from '@client/contract/incomeExpense';
import { permissionMap } from '@client/contract/permissions';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useLayoutEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { visibleAmount } from '@/core/params/visibleAmount';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { IncomeExpenseType } from '../IncomeExpenseType';
import { AccountTotalsView } from './AccountTotalsView';
import { ClassesView } from './ClassesView';
import { RevenueExpenditureStore } from './RevenueExpenditureStore';
import { ScopeBar } from './ScopeBar';

/**
 * The right to flow guards the movements of accounts, and the right to sum guards the details of
 * classes and categories.
 */
const { flow, sum } = permissionMap.finance.incomeExpense;

const REFUSAL_SECONDS = 2;
/**
 * Storage key of the flag that the note was dismissed. Under another key the note would appear
 * again for everyone.
 */
const NOTE_KEY = 'revenueExpenditureNoteSeen';

const RevenueExpenditure = observer(function RevenueExpenditure({
  navigation,
}: ScreenProps<'RevenueExpenditure'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  // The store comes from withLocalStore at the end of the file, so this component works only
  // inside that wrapper.
  const store = useLocalStore<RevenueExpenditureStore>();
  const params = useGlobalData(BizParamsStore);
  const { sumrowData, activeIndex, startDate: prodate1, endDate: prodate2, shopId: accountInvid } = store;
  // The store's dates and shop under the parameter names of the target screens. It is built anew
  // on each render, so a press passes on the values that are shown.
  const scope = { prodate1, prodate2, accountInvid };
  // For loading that no one awaits: a failure becomes an alert and not an unhandled rejection.
  const report = (loading: Promise<void>) => void loading.catch(alertHelper.alert);
  // The default covers the time before the first answer, when the total row is still empty.
  const moneyText = (amount = '0') => visibleAmount(params, 'sales', amount);
  /** The tables have no currency signs. */
  const amountText = (amount = '0') =>
    params.isShowMoney() && params.isSalesshowmoney() ? numberUtil.toThousands(amount) : HIDDEN_MONEY;

  // Sets the shop that load sends. A layout effect runs before the passive effects of the whole
  // tree, whereas a passive one here would run after those of the child components.
  useLayoutEffect(() => store.loadShopData(), [store]);
  // Keeps the same function from render to render, so WhenLoaded does not get a new load each time
  // the observer redraws.
  const load = useCallback(() => store.load(), [store]);
  // The store starts with the note hidden, so it does not flash up while storage is being read. It
  // appears only if no flag was stored.
  useEffect(() => {
    void loadStored(NOTE_KEY, isFlag).then((isSeen) => store.setTakeNoteHidden(Boolean(isSeen)));
  }, [store]);
  // A bill change that concerns accounts makes the figures stale, so the shown ones are loaded
  // again.
  useBillChanges('accounts', () => report(store.refresh()));

  // The press always gets a reaction: without the right a short message appears, and open is not
  // called.
  const allowed = (right: { id: string }, open: () => void) => {
    if (store.permissionSvc.hasPermission(right.id)) open();
    else toast.show(t('noPermission'), REFUSAL_SECONDS);
  };

  // Opens the side with the larger amount. With 500 in and 80 out that is income, while equal
  // amounts, such as 0 and 0, open the expenses. The amounts are text and must be compared as
  // numbers, since "9" is greater than "10" as text.
  const openAccount = ({ id: accountid, inTotalMoney, outTotalMoney }: AccountTotals) =>
    allowed(flow, () =>
      navigation.navigate('IncomeExpenseFlow', {
        ...scope,
        accountid,
        inOutType:
          Number(inTotalMoney) > Number(outTotalMoney) ? IncomeExpenseType.income : IncomeExpenseType.expense,
        isAllSaleFlow: false,
      }),
    );
  // Names no account, and sets isAllSaleFlow, which openAccount leaves off.
  const openAll = () =>
    allowed(flow, () =>
      navigation.navigate('IncomeExpenseFlow', {
        ...scope,
        inOutType: IncomeExpenseType.income,
        isAllSaleFlow: true,
      }),
    );

  // Hides the note at once, without waiting for storage. If saving fails, the error is dropped,
  // and the only result is that the note shows again next time.
  function hideNote() {
    store.setTakeNoteHidden(true);
    localStorage.save({ key: NOTE_KEY, data: true }).catch(() => {});
  }

  // ScopeBar stands outside WhenLoaded, so the period and the shop do not depend on a finished
  // load. A class is opened with its billtype and inouttype, a category with its id and title
  // only. The note is the last child and so lies above the page.
  return (
    <View style={styles.page}>
      <HeaderPage
        titleItem={t('_finance.overview')}
        rightItem={t('_finance.allMovements')}
        onRightItemClick={openAll}
      >
        <ScopeBar store={store} />
        <WhenLoaded load={load}>
          <FigureBand
            columns={2}
            figures={[
              { label: t('totalExpenditure'), value: moneyText(sumrowData.outTotalMoney) },
              { label: t('totalIncome'), value: moneyText(sumrowData.inTotalMoney) },
            ]}
          />
          <TabsView
            items={store.tabData.map((item) => ({ key: item.key, item }))}
            activeItemIndex={activeIndex}
            onTabItemClick={(index) => report(store.clickAtIndex(index))}
          />
          <ScrollView>
            {activeIndex === 0 ? (
              <AccountTotalsView
                accounts={store.accountInOutData}
                showsShop={store.isAllShops}
                amountText={amountText}
                onOpen={openAccount}
              />
            ) : (
              <ClassesView
                store={store}
                amountText={amountText}
                onSwitch={() => report(store.clickClassInOutItem())}
                onManage={() => navigation.navigate('IncomeExpenseCategoryList')}
                onOpenClass={({ id, accountcate: title, billtype, inouttype }) =>
                  allowed(sum, () =>
                    navigation.navigate('IncomeExpenseSumDetails', {
                      ...scope,
                      id,
                      title,
                      billtype,
                      inouttype,
                    }),
                  )
                }
                onOpenCategory={({ id, name: title }) =>
                  allowed(sum, () => navigation.navigate('IncomeExpenseSumDetails', { ...scope, id, title }))
                }
              />
            )}
          </ScrollView>
        </WhenLoaded>
      </HeaderPage>
      {!store.takeNoteHidden && (
        <Pressable role="button" style={[styles.layer, { paddingBottom: 16 + bottom }]} onPress={hideNote}>
          <EText style={styles.note}>{t('_finance.overviewNote')}</EText>
        </Pressable>
      )}
    </View>
  );
});

/** What came into the accounts of a shop and what left them, by account and by class. */
export const RevenueExpenditureScreen = withLocalStore(RevenueExpenditure, RevenueExpenditureStore);

/**
 * The layer covers the whole page, so a press anywhere dismisses the note and reaches nothing
 * beneath it. The bottom inset is added where the layer is used, because it is known only at run
 * time.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    layer: { position: 'absolute', inset: 0, justifyContent: 'flex-end', padding: 16 },
    note: {
      padding: 12,
      borderRadius: 8,
      overflow: 'hidden',
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      color: colors.primaryBackgroundColor,
      backgroundColor: colors.primaryInfoColor,
    },
  });
