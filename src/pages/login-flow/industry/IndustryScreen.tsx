/*
 * Lets the user pick one industry from a grid of tiles and then enter the app. The list is loaded
 * on mount, a press on a tile marks it in the store, and `start` saves the marked one before it
 * calls `enter`. When loading or saving has failed, the store's `hasFailed` adds a button that
 * calls `enter` directly, and an empty list also offers a retry.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { StatusBarDark } from '@/components/status-bar/FocusAwareStatusBar';
import { endSession } from '@/core/session/endSession';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { IndustryStore } from './IndustryStore';

/** Maximum width of the tile grid. */
const COLUMN = 900;

/**
 * `observer` redraws the page when the list, the checked item or `hasFailed` changes. Without it a
 * press would change the store but not the tiles.
 */
const IndustryPage = observer(function IndustryPage() {
  const store = useLocalStore<IndustryStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isPadLayout } = useTheme();
  const insets = useInsets();

  // The error is alerted here since nothing awaits an effect. The store sets `hasFailed` as well,
  // so the retry remains on the page once the alert is closed.
  useEffect(() => {
    store.loadScIndustryData().catch(alertHelper.alert);
  }, [store]);

  // Changes the launch state and does not navigate. Both the saved choice and the button that
  // skips it end here.
  const enter = () => store.userStore.setIsLogin(true);
  const start = async () => {
    // A failed save comes back as `ok: false`, which relies on `chgIndustry` throwing its error
    // again. If it swallowed the error, the user would enter with nothing saved.
    const { ok } = await runWithLoading(() => store.chgIndustry(), {
      loading: t('settingUpShop'),
      success: t('shopReady'),
    });
    if (ok) enter();
  };

  return (
    <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
      <StatusBarDark />
      <EText accessibilityRole="header" style={styles.heading}>
        {t('whatShopSells')}
      </EText>
      <ScrollView contentContainerStyle={[styles.tiles, isPadLayout() && styles.padTiles]}>
        {store.industryList.map((item) => (
          <Pressable
            key={item.paramChooseItem}
            role="radio"
            aria-checked={item.checked}
            style={[styles.tile, isPadLayout() && styles.padTile, item.checked && styles.chosen]}
            onPress={() => store.chgCheckedStatus(item)}
          >
            <EText style={[styles.name, item.checked && styles.chosenName]}>
              {store.getIndustryName(item.paramChooseItem)}
            </EText>
          </Pressable>
        ))}
        {store.hasFailed && !store.industryList.length && (
          <EmptyView
            style={styles.empty}
            actionTitle={t('retry')}
            onActionHandler={() => runWithLoading(() => store.loadScIndustryData())}
          />
        )}
      </ScrollView>
      <View style={styles.foot}>
        <Button kind="main" text={t('startUsing')} disabled={!store.checkedIndusItem} onPress={start} />
        {store.hasFailed && <Button kind="word" text={t('startWithoutIndustry')} onPress={enter} />}
        <Button kind="word" text={t('_login.otherAccount')} onPress={endSession} />
      </View>
    </View>
  );
});

/**
 * Export the wrapped page: `useLocalStore` inside it depends on the store that this wrapper
 * supplies.
 */
export const IndustryScreen = withLocalStore(IndustryPage, IndustryStore);

/**
 * In the narrow layout two tiles of 45% share a row, and `space-between` puts the remaining 10%
 * between them. In the pad layout four tiles of 22% and three gaps of 4% make 88 + 12 = 100%, so a
 * larger tile or gap would push the fourth onto the next row. That layout aligns to the start, so
 * that a last row of two or three tiles keeps the same columns instead of being spread to the
 * edges.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    heading: {
      width: '100%',
      maxWidth: COLUMN,
      alignSelf: 'center',
      padding: space.hSpacingMd,
      paddingTop: 40,
      fontSize: fonts.sizeDisplayLg,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    tiles: {
      width: '100%',
      maxWidth: COLUMN,
      alignSelf: 'center',
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      rowGap: 12,
      paddingHorizontal: space.hSpacingMd,
    },
    padTiles: { justifyContent: 'flex-start', columnGap: '4%' },
    tile: {
      width: '45%',
      minHeight: 64,
      padding: 8,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
    },
    padTile: { width: '22%' },
    chosen: { borderColor: colors.primaryThemeColor, backgroundColor: colors.lightOrangeBackgColor },
    name: { fontSize: fonts.sizeBase, textAlign: 'center', color: colors.primaryInfoColor },
    chosenName: { fontWeight: '600', color: colors.navKeyInfoColor },
    empty: { width: '100%' },
    foot: { ...pageColumn, gap: 4, padding: space.hSpacingSm },
  });
