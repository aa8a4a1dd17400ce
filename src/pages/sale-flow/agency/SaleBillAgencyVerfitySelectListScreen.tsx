/*
 * Lets the user tick the bills that a payment covers and hands them with their sum to the screen
 * that opened it. The route's parameters go into the store, which loads the bills and keeps the
 * ticks; the list, the select-all box and the total in the bottom bar are drawn from it.
 * Confirming passes on the chosen bills, and going back asks first if the ticks have changed.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { BillFormBottomBar } from '@/billing/widgets/BillFormBottomBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { SaleBillAgencyVerfitySelectListStore } from './SaleBillAgencyVerfitySelectListStore';

const AgencyBillChoice = observer(function AgencyBillChoice({
  navigation,
  route: { params },
}: ScreenProps<'SaleBillAgencyVerfitySelectList'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<SaleBillAgencyVerfitySelectListStore>();
  // Reading these while rendering makes the observer draw again when ticks change, and gives
  // confirm the same bills and sum that are on the screen.
  const { isSelectAll, selectItems, totalSum } = store;
  // The store needs the company for its request and the earlier ticks for its rows, so both are
  // set in a layout effect, ahead of passive effects.
  useLayoutEffect(() => store.setParam(params), [store, params]);

  function confirm() {
    // Unwraps the rows to the bills themselves. The sum goes out as plain text with two decimals,
    // whatever the bottom bar shows.
    params.completeHanlder(
      selectItems.map(({ originData }) => originData),
      totalSum,
    );
    navigation.goBack();
  }

  // A tap on a row inverts its tick, whereas the checkbox reports the state it wants. The total
  // passes through Number to drop trailing zeros, so '80.50' reaches shownAmount as '80.5'.
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('codOffset')} onGoBack={askBeforeLeaving(store)} />
      <PageTableView
        store={store}
        checkbox
        onItemClick={(row) => store.checkRow(row, !row.checked)}
        onCheckedClick={(row, checked) => store.checkRow(row, checked)}
      />
      <BillFormBottomBar
        items={[
          [{ title: `${t('totalSum')}:`, value: store.shownAmount(String(Number(totalSum))), isMain: true }],
        ]}
        confirmTitle={t('confirm')}
        onConfimClick={confirm}
        leftComponent={
          <Pressable
            role="checkbox"
            aria-checked={isSelectAll}
            style={styles.all}
            onPress={() => store.doSelectAll(!isSelectAll)}
          >
            <CheckBox checked={isSelectAll} />
            <EText style={styles.allText}>{t('selectAll')}</EText>
          </Pressable>
        }
      />
    </View>
  );
});

/** Chooses the collected bills that a logistics company's payment settles. */
export const SaleBillAgencyVerfitySelectListScreen = withLocalStore(
  AgencyBillChoice,
  SaleBillAgencyVerfitySelectListStore,
);

/**
 * The select-all area is at least 44 high so that it is easy to tap, although the box and its text
 * are smaller.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    all: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    allText: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
  });
