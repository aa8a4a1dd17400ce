/*
 * Shows what one staff member sold and collected, with a bar to change the shop and the period and
 * three cards that lead to detailed pages. The route's parameters go into the store before the
 * first render; the store then loads the figures on focus, on a change in the bar and on a retry.
 * The component observes the store, so it renders again when the figures arrive or fail. Presses
 * on the cards and on the debt pass a key to one shared function, which finds the target through
 * the store.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { Tag } from '@client/vek-component/controls/Tag';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type PropsWithChildren, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { ShopPeriodBar } from '@/components/shop-period/ShopPeriodBar';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useFocusEffect } from '@/hooks/useFocusEffect';
import { usePadLayout } from '@/hooks/usePadLayout';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { useTargetScreen } from '../data-tab/useTargetScreen';
import { StaffSumDetailStore } from './StaffSumDetailStore';

/**
 * The keys are those of the store's configData, which holds the permission and the link of each
 * target, so a new card needs an entry there too. The titles are text keys and are translated when
 * the cards are rendered.
 */
const MID_CARDS = [
  { key: 'saleBillByMat', title: 'salesMatAnalysis', icon: 'goods' },
  { key: 'saleBillByCust', title: 'salesCustomerAnalysis', icon: 'customer' },
  { key: 'saleBill', title: 'saleBillTicket', icon: 'bill' },
] as const;

/**
 * The staff member's name is read from the route, so it stands at the top even while the figures
 * are loading or after they have failed.
 */
const StaffSumDetail = observer(function StaffSumDetail({ route }: ScreenProps<'StaffSumDetailScreen'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const isPad = usePadLayout();
  const store = useLocalStore<StaffSumDetailStore>();
  // One function serves the cards and the debt. It gets the store because the targets, their
  // permissions and their links are kept there.
  const navigateTargetScreen = useTargetScreen(store);
  const { staffName } = route.params;
  // Set before the first render, which would load another period.
  useState(() => store.setRouteParam(route.params));
  // Has to come after the route's parameters are set, because a load reads the staff member, the
  // period and the shop from the store at the moment it starts.
  useFocusEffect(useScreenFocus(), store.refresh);

  // Kept apart from the rest of the page, so that a failure can replace this part alone. In the
  // second section the key is split from the figure: it decides whether the figure is a button
  // with an icon and a dividing line, and the band gets just the rest. The labels serve as React
  // keys, so they must differ within a list.
  const figures = (
    <>
      <Section title={t('_customer.saleAnalysis')}>
        <FigureBand figures={store.saleStatic} columns={isPad ? 5 : 3} />
      </Section>
      <Section title={t('_customer.accountAnalysis')}>
        <View style={styles.row}>
          {store.payInfoData.map(({ key, ...figure }) => (
            <Pressable
              key={figure.label}
              role={key ? 'button' : undefined}
              disabled={!key}
              style={[styles.row, styles.part, key && styles.divided]}
              onPress={() => navigateTargetScreen(key)}
            >
              <View style={styles.part}>
                <FigureBand figures={[figure]} />
              </View>
              {key && <IconFont name="open" size={16} color={colors.secondaryInfoColor} />}
            </Pressable>
          ))}
        </View>
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.payWays}>
          {store.payWayData.map(({ label, value }) => (
            <View key={label} style={styles.payWay}>
              <EText style={styles.label}>{label}</EText>
              <EText style={styles.value}>{value}</EText>
            </View>
          ))}
        </ScrollView>
      </Section>
    </>
  );
  // The name and the period bar stand outside the vertical scroll view and stay in place while the
  // rest moves. After a failure the retry view takes the place of the figures, but the bar and the
  // cards remain: the links need the staff member, the period and the shop, not the loaded
  // figures.
  return (
    <HeaderPage titleItem={t('someOneClear', { name: t('clerk') })}>
      <View style={styles.staff}>
        <CustomerAvatar name={staffName} />
        <EText numberOfLines={2} style={styles.name}>
          {staffName}
        </EText>
        <Tag title={t('clerk')} color={colors.navKeyInfoColor} />
      </View>
      <ShopPeriodBar scope={store} onChange={store.refresh} />
      <ScrollView contentContainerStyle={styles.sections}>
        {store.hasFailed ? (
          <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={store.refresh} />
        ) : (
          figures
        )}
        <View style={[styles.row, styles.cards]}>
          {MID_CARDS.map(({ key, title, icon }) => (
            <Pressable
              key={key}
              role="button"
              style={({ pressed }) => [styles.card, pressed && styles.pressed]}
              onPress={() => navigateTargetScreen(key)}
            >
              <IconFont name={icon} size={24} color={colors.navKeyInfoColor} />
              <EText style={styles.cardTitle}>{t(title)}</EText>
            </Pressable>
          ))}
        </View>
      </ScrollView>
    </HeaderPage>
  );
});

/**
 * Pairs the component with its store class. The useLocalStore call in the component relies on
 * this, so the bare component can't be used alone.
 */
export const StaffSumDetailScreen = withLocalStore(StaffSumDetail, StaffSumDetailStore);

/**
 * A titled block. The heading role lets screen readers announce the title as a heading.
 */
function Section({ title, children }: PropsWithChildren<{ title: string }>) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.section}>
      <EText role="heading" style={styles.heading}>
        {title}
      </EText>
      {children}
    </View>
  );
}

/**
 * Shared by the page and its sections, and built from the theme so that colours and sizes follow
 * it. The part style is used at two levels: it gives the debt and the collection half of the row
 * each, and inside the debt it lets the figure fill the space that the icon leaves.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    staff: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingTop: 12,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { flexShrink: 1, fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
    sections: { gap: 8, paddingVertical: 8 },
    section: { backgroundColor: colors.primaryBackgroundColor },
    heading: {
      paddingTop: 12,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    row: { flexDirection: 'row', alignItems: 'center' },
    part: { flex: 1 },
    divided: {
      paddingRight: 8,
      borderRightWidth: StyleSheet.hairlineWidth,
      borderRightColor: colors.divideLineColor,
    },
    payWays: { gap: 20, paddingBottom: 12, paddingHorizontal: space.hSpacingSm },
    payWay: { gap: 2 },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    cards: { alignItems: 'stretch', gap: 8, paddingHorizontal: space.hSpacingSm },
    card: {
      flex: 1,
      alignItems: 'center',
      gap: 8,
      paddingVertical: 14,
      paddingHorizontal: 4,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.cardBackgroundColor,
    },
    pressed: { opacity: 0.6 },
    cardTitle: { fontSize: fonts.sizeAssist, textAlign: 'center', color: colors.primaryInfoColor },
  });
