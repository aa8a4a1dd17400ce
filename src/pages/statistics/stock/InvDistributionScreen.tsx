/*
 * Shows how the stock of one style is spread over shops, and over colours and sizes. The route
 * gives the style id and the title; the store loads by that id and supplies the total, the shops
 * and the colours. Until loading succeeds, a status with a retry takes the place of the content.
 * All numbers go through one small component, so zero stock looks alike at each level.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { InvDistributionStore, type NamedStock } from './InvDistributionStore';

/**
 * Wrapped in observer, so it renders again when the store's observables that it read change.
 */
const InvDistribution = observer(function InvDistribution({ route }: ScreenProps<'InvDistribution'>) {
  const { styleid, styleCodeName } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<InvDistributionStore>();
  // The load's own result is replaced by true, which gives the hook a truthy value to mark
  // success. The figures themselves are read from the store.
  const { value: isLoaded, error, reload } = useLoaded(() => store.load(styleid).then(() => true), styleid);

  // A plain function called during render and not a component, so its store reads are tracked by
  // the surrounding observer. It uses no hooks, which makes the early returns allowed.
  function content() {
    // Must come before the test for empty rows, or a style still loading would be shown as one
    // without stock.
    if (!isLoaded) return <LoadStatus error={error} onRetry={reload} />;
    // Tests the rows and not the total: a style whose rows add up to 0 still gets its breakdown.
    if (!store.rows.length) return <EmptyView />;
    return (
      <ScrollView>
        <View style={styles.total}>
          <Stock name={t('stock')} num={store.total} />
        </View>
        <View style={styles.shops}>
          {store.shops.map(({ id, ...shop }) => (
            <View key={id} style={styles.shop}>
              <Stock {...shop} />
            </View>
          ))}
        </View>
        {store.colors.map(({ id, name, sizes }) => (
          <View key={id} style={styles.color}>
            <View style={styles.colorName}>
              <EText style={styles.name}>{name}</EText>
            </View>
            <View style={styles.sizes}>
              {sizes.map(({ id: sizeId, ...size }) => (
                <View key={sizeId} style={styles.size}>
                  <Stock {...size} />
                </View>
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
    );
  }

  // The header stays in place in each state, so the title is visible while loading or after an
  // error.
  return <HeaderPage titleItem={styleCodeName}>{content()}</HeaderPage>;
});

/**
 * Takes no id, since callers strip it off to use as the key. Only the number 0 gets the paler
 * colour; a masked text such as "***" is not equal to 0 and keeps the normal one.
 */
function Stock({ name, num }: Omit<NamedStock, 'id'>) {
  const styles = useStyles(getStyles);
  return (
    <>
      <EText numberOfLines={2} style={styles.label}>
        {name}
      </EText>
      <EText style={[styles.num, num === 0 && styles.none]}>{numberUtil.toThousands(num)}</EText>
    </>
  );
}

/**
 * Provides the store that useLocalStore picks up inside the component.
 */
export const InvDistributionScreen = withLocalStore(InvDistribution, InvDistributionStore);

const getStyles = ({ colors, fonts, space }: Theme) => {
  // Shared by the total and the shop cells, which place name and number side by side. Size cells
  // leave it out and stack them.
  const line = { flexDirection: 'row', alignItems: 'center', gap: 6 } as const;
  const block = {
    flexDirection: 'row',
    marginTop: 8,
    backgroundColor: colors.primaryBackgroundColor,
  } as const;
  // Shops fill half the width, so two fit in a line. The colour name takes 20% and the sizes the
  // other 80%, where four cells of 25% fit, each a fifth of the full width.
  return StyleSheet.create({
    total: {
      ...line,
      minHeight: 44,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    shops: { ...block, flexWrap: 'wrap' },
    shop: { ...line, width: '50%', minHeight: 50, paddingHorizontal: space.hSpacingSm },
    color: block,
    colorName: {
      width: '20%',
      justifyContent: 'center',
      paddingVertical: 6,
      paddingLeft: space.hSpacingSm,
      paddingRight: 6,
      borderRightWidth: StyleSheet.hairlineWidth,
      borderRightColor: colors.divideLineColor,
    },
    sizes: { flex: 1, flexDirection: 'row', flexWrap: 'wrap' },
    size: { width: '25%', minHeight: 50, alignItems: 'center', justifyContent: 'center', padding: 4 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    label: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    num: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.orangeColor,
    },
    none: { color: colors.tertiaryInfoColor },
  });
};
