import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import type { Navigation } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { sliderDrawerWidth } from './drawerWidth';
import { FilterCell } from './FilterCell';
import type { FilterRowsStore } from './FilterRowsStore';
import { type FilterRow, SearchPushType } from './filterRow';
import { RememberIcon } from './RememberIcon';

export interface SliderFilterViewProps {
  store: FilterRowsStore;
  /** Used to open picker pages. */
  navigation?: Pick<Navigation, 'navigate'>;
  onConfirm(rows: FilterRow[]): void;
  /** Called when a picker row is pressed. Call `done` once the picker page is open. */
  onPushItemClick?(row: FilterRow, done: () => void): void;
  /** Replaces the store's reset. */
  onReset?(): void;
  /** Runs after the rows were restored, so that a page can adjust them. */
  chgParamAfterCache?(): void;
  /** Enables remembered values for this page. */
  pageKey?: string;
  /** Restores remembered values when the drawer opens. */
  loadRememberOnMount?: boolean;
  /** Shows the shop filter to single-shop users too. */
  disableCheckMultiShop?: boolean;
}

const report = (error: Error) => toast.show(error.message);

/** The drawer that edits a list's filter. Edits are held in the store's rows and applied on confirmation. */
export const SliderFilterView = observer(function SliderFilterView(props: SliderFilterViewProps) {
  const { store, pageKey, onPushItemClick } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isPadLayout } = useTheme();
  const insets = useInsets();
  const window = useWindowDimensions();
  const { isMultiShop, hasShopChoice, horizontalMode } = useGlobalData(UserStore);
  const isOpening = useRef(false);

  const [opening] = useState(props);
  useEffect(() => {
    opening.chgParamAfterCache?.();
    if (opening.pageKey) {
      opening.store.restoreRemembered(opening.pageKey, opening.loadRememberOnMount).catch(report);
    }
  }, [opening]);

  const isShown = ({ key, searchPushType, extInfo }: FilterRow) => {
    const isShop = searchPushType === SearchPushType.SearchPushTypeShop && !props.disableCheckMultiShop;
    const hasChoice = extInfo?.['isShowAllInv'] ? isMultiShop : hasShopChoice;
    return store.isRowShown(key) && (!isShop || hasChoice);
  };

  const change = useCallback(
    (key: string, changes: Partial<FilterRow>) => store.updateFilterRow(key, changes),
    [store],
  );
  const push = useCallback(
    (row: FilterRow) => {
      if (isOpening.current) return;
      isOpening.current = true;
      onPushItemClick?.(row, () => {
        isOpening.current = false;
      });
    },
    [onPushItemClick],
  );

  function confirm() {
    const rows = store.filterSections;
    const { unchosenRow } = store;
    if (unchosenRow) return toast.show(t('selectOne', { name: unchosenRow.title }));
    if (pageKey) Promise.all(rows.map((row) => store.saveRememberValueByKey(row.key, row))).catch(report);
    props.onConfirm(rows);
  }

  return (
    <View
      style={[
        styles.drawer,
        {
          width: sliderDrawerWidth(horizontalMode, window.width, isPadLayout()),
          paddingTop: insets.top,
          paddingBottom: insets.bottom,
        },
      ]}
    >
      <EText role="heading" style={styles.heading}>
        {t('filter')}
      </EText>
      <ScrollView contentContainerStyle={styles.rows} keyboardShouldPersistTaps="handled">
        {store.filterSections.filter(isShown).map((row) => (
          <View key={row.key} style={styles.row}>
            <View style={styles.titleLine}>
              <EText style={styles.title}>
                {row.title}
                {Boolean(row.subTitle) && <EText style={styles.note}> {row.subTitle}</EText>}
              </EText>
              {pageKey && !row.rememberIgnored && (
                <RememberIcon
                  enabled={row.rememberEnabled ?? false}
                  onToggle={(enabled) => store.saveRememberEnabled(row.key, enabled).catch(report)}
                />
              )}
            </View>
            <FilterCell row={row} onChange={change} onPush={push} />
          </View>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <ButtonRow
          buttons={[
            {
              text: t('reset'),
              onPress: () => (props.onReset ? props.onReset() : store.onRestFilterDataToInit()),
            },
            {
              kind: 'main',
              text: t('confirm').trim(),
              onPress: confirm,
              style: styles.confirm,
              testID: 'filter-confirm',
            },
          ]}
        />
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    drawer: { height: '100%', flexShrink: 1, backgroundColor: colors.primaryBackgroundColor },
    heading: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 10,
      fontSize: fonts.sizeHeading,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    rows: { paddingHorizontal: space.hSpacingSm, paddingBottom: 20, gap: 16 },
    row: { gap: 8 },
    titleLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
    title: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    note: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    confirm: { flex: 1.2 },
    foot: {
      padding: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
  });
