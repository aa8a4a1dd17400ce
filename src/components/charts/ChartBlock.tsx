import { EText } from '@client/vek-component/text/EText';
import type { PropsWithChildren } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface ChartTab<Key extends string> {
  key: Key;
  title: string;
  checked: boolean;
}

interface ChartBlockProps<Key extends string> {
  title: string;
  /** The unit of the figures. */
  subTitle?: string;
  /** The measures to choose from. The first is at the right edge. */
  tabs?: readonly ChartTab<Key>[];
  onTabPress?(key: Key): void;
}

/** A chart under its title. */
export function ChartBlock<Key extends string>(props: PropsWithChildren<ChartBlockProps<Key>>) {
  const { title, subTitle, tabs = [], onTabPress, children } = props;
  const styles = useStyles(getStyles);
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <EText role="heading" style={styles.title}>
          {title}
        </EText>
        <EText style={styles.note}>{subTitle}</EText>
        <View style={styles.tabs}>
          {tabs.map(({ key, title: label, checked }) => (
            <Pressable
              key={key}
              role="button"
              aria-pressed={checked}
              hitSlop={{ top: 8, bottom: 8 }}
              style={[styles.tab, checked && styles.checkedTab]}
              onPress={() => onTabPress?.(key)}
            >
              <EText style={[styles.note, checked && styles.checkedText]}>{label}</EText>
            </Pressable>
          ))}
        </View>
      </View>
      {children}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: {
      paddingHorizontal: space.hSpacingSm,
      paddingBottom: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: { paddingVertical: 11, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
    title: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    tabs: { flexGrow: 1, minHeight: 28, flexDirection: 'row-reverse' },
    tab: {
      justifyContent: 'center',
      paddingHorizontal: 8,
      borderRadius: 14,
      borderWidth: 1,
      borderColor: colors.transparent,
    },
    checkedTab: { borderColor: colors.primaryThemeColor },
    checkedText: { color: colors.navKeyInfoColor },
  });
