import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface TabItem {
  key: string;
  title: string;
  /** Shown in brackets if above 0. */
  number?: number;
}

interface ETabsProps {
  data: readonly TabItem[];
  activeIndex?: number;
  onItemClick(index: number, item: TabItem): void;
}

/** Pill-shaped tabs of equal width. The caller holds the active one, because a pinned header is rendered twice. */
export function ETabs({ data, activeIndex = 0, onItemClick }: ETabsProps) {
  const styles = useStyles(getStyles);
  return (
    <View role="tablist" style={styles.row}>
      {data.map((item, index) => {
        const isActive = index === activeIndex;
        return (
          <Pressable
            key={item.key}
            role="tab"
            aria-selected={isActive}
            hitSlop={4}
            style={[styles.tab, isActive && styles.activeTab]}
            onPress={() => onItemClick(index, item)}
          >
            <EText style={[styles.label, isActive && styles.activeLabel]}>
              {item.title}
              {Number(item.number) > 0 && (
                <EText style={[styles.label, styles.activeLabel]}>{` (${item.number})`}</EText>
              )}
            </EText>
          </Pressable>
        );
      })}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 4, paddingHorizontal: space.hSpacingSm, paddingTop: 8 },
    tab: {
      flex: 1,
      minHeight: 36,
      paddingVertical: 4,
      paddingHorizontal: 2,
      justifyContent: 'center',
      borderRadius: 18,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    activeTab: { backgroundColor: colors.lightOrangeBackgColor },
    label: {
      textAlign: 'center',
      fontSize: fonts.sizeSm,
      fontWeight: '500',
      color: colors.secondaryInfoColor,
    },
    activeLabel: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
