/*
 * Shows in a sheet where the stock of one style lies, with the style and its locations at the top
 * and a grouped table below. The exported component is bound to its store class, and the parts of
 * the sheet get the store through useLocalStore instead of props. Opening the sheet starts the
 * load; after that the parts render again whenever the store values that they read change.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { Table } from '@client/vek-component/table/Table';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { distributionColumns } from './distributionColumns';
import { groupKeyOf } from './distributionRows';
import { type StorageDistributionProps, StorageDistributionStore } from './StorageDistributionStore';

/** The locations of the style, which open the location picker if the user may change them. */
const LocationTags = observer(function LocationTags() {
  const store = useLocalStore<StorageDistributionStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // The name serves as the key, so the names in the store have to be distinct.
  const names = store.locationNames.map((name) => (
    <EText key={name} style={[styles.tag, store.canSetForStyle && styles.link]}>
      {name}
    </EText>
  ));
  // Without the right the names stand in a plain View that does not react to a press. The store
  // checks the right again in handleLocationTagClick.
  if (!store.canSetForStyle) return <View style={styles.tags}>{names}</View>;
  return (
    <Pressable role="button" style={styles.tags} onPress={() => store.handleLocationTagClick()}>
      {names}
      <EText style={styles.action}>{t('setLocation')}</EText>
      <IconFont name="open" size={14} color={colors.navKeyInfoColor} />
    </Pressable>
  );
});

const GroupingSwitch = observer(function GroupingSwitch() {
  const store = useLocalStore<StorageDistributionStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Each entry pairs a grouping with its title. The const assertion keeps the first part a
  // literal, which setGrouping requires.
  const options = [
    ['colorSize', `${t('colorField')}/${t('sizeField')}`],
    ['location', t('stockLocation')],
  ] as const;
  return (
    <View role="radiogroup" style={styles.switch}>
      {options.map(([grouping, title]) => {
        const isChosen = store.grouping === grouping;
        return (
          <Pressable
            key={grouping}
            role="radio"
            aria-checked={isChosen}
            hitSlop={4}
            style={[styles.option, isChosen && styles.chosen]}
            onPress={() => store.setGrouping(grouping)}
          >
            <EText style={[styles.optionText, isChosen && styles.chosenText]}>{title}</EText>
          </Pressable>
        );
      })}
    </View>
  );
});

/**
 * Only onClose is for the sheet itself; all other props go to the store.
 */
const StorageDistributionSheet = observer(function StorageDistributionSheet({
  onClose,
  ...props
}: StorageDistributionProps & { onClose(): void }) {
  const store = useLocalStore<StorageDistributionStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a sheet keeps the props that it was opened with
  useEffect(() => {
    // The first render comes before this call, while the store has no props yet. That works
    // because rows is still empty, and the cells that read the props through isHighlighted exist
    // only for rows.
    store.initFetch(props);
  }, [store]);

  // These values are read during the render of the observer, so a change renders the sheet again.
  // The memos need them as dependencies, because the store reference stays the same when its
  // content changes.
  const { info, rows, grouping, isWmsMode, showsAuditing, canSetForSku } = store;
  const columns = useMemo(
    () => distributionColumns({ store, t, grouping, isWmsMode, showsAuditing, canSetForSku }),
    [store, t, grouping, isWmsMode, showsAuditing, canSetForSku],
  );
  // Outside warehouse mode the switch is hidden and the chosen grouping is ignored, so the rows
  // are grouped by colour and size, as the columns for that mode expect. The rows are copied and
  // not changed, because they belong to the store.
  const data = useMemo(
    () => rows.map((row) => ({ ...row, groupKey: groupKeyOf(row, isWmsMode ? grouping : 'colorSize') })),
    [rows, grouping, isWmsMode],
  );

  return (
    <TallSheet title={t('_warehouse.distribution')} onClose={onClose}>
      <View style={styles.head}>
        <StyleHead
          picture={{ docIDs: info.fileId, mode: 'modal' }}
          code={info.styleCode}
          name={info.styleName}
        />
        <LocationTags />
        {isWmsMode && <GroupingSwitch />}
      </View>
      <Table
        columns={columns}
        data={data}
        groupOptions={{ groupKey: 'groupKey' }}
        ListEmptyComponent={<EmptyView />}
      />
    </TallSheet>
  );
});

/**
 * The store class given here is the one that useLocalStore returns in the sheet, LocationTags and
 * GroupingSwitch.
 */
export const StorageDistribution = withLocalStore(StorageDistributionSheet, StorageDistributionStore);

/**
 * The styles link, chosen and chosenText stand after their base style in an array, so their
 * colours win over it. An option is at least 36 high and its hitSlop adds 4 above and below, which
 * gives 44 to press.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    head: { padding: space.hSpacingSm, gap: 8 },
    tags: { minHeight: 32, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
    tag: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    link: { textDecorationLine: 'underline', color: colors.navKeyInfoColor },
    action: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    switch: { flexDirection: 'row', gap: 8 },
    option: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: 12,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    chosen: { backgroundColor: colors.lightOrangeBackgColor },
    optionText: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    chosenText: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
