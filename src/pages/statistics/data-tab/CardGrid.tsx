/*
 * Lays out the card groups of a section and connects taps to navigation. A card reports the key
 * that was tapped, either its own or that of an item, and the hook bound to the section's store
 * opens the page for it.
 */
import { StyleSheet, View } from 'react-native';
import { usePadLayout } from '@/hooks/usePadLayout';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CardGroup } from './cardItems';
import type { SectionStore } from './SectionStore';
import { StatisticsCard } from './StatisticsCard';
import { useTargetScreen } from './useTargetScreen';

interface CardGridProps {
  store: SectionStore;
  groups: readonly CardGroup[];
}

/** The cards of a section, two in a line on a pad. Each opens the page that the section names for its key. */
export function CardGrid({ store, groups }: CardGridProps) {
  const styles = useStyles(getStyles);
  const navigateTargetScreen = useTargetScreen(store);
  const width = usePadLayout() ? '50%' : '100%';
  return (
    <View style={styles.grid}>
      {groups.map(({ key, title, explain, itemList }) => (
        <View key={key} style={[styles.cell, { width }]}>
          <StatisticsCard
            id={key}
            navigateKey={key}
            title={title}
            explain={explain}
            itemList={itemList}
            onCardClick={(_, navigateKey) => navigateTargetScreen(navigateKey)}
          />
        </View>
      ))}
    </View>
  );
}

/**
 * Half of the gap between two cards is the padding of each cell: 4 + 4 gives 8, the same as
 * rowGap. The grid's own padding is 4 less, so the outer edge still comes to hSpacingSm.
 */
const getStyles = ({ space }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8, paddingHorizontal: space.hSpacingSm - 4 },
    cell: { paddingHorizontal: 4 },
  });
