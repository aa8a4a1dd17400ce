import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import type { ComponentProps } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface ActionItem {
  title: string;
  source: ComponentProps<typeof IconFont>['name'];
  handler(): unknown;
  /** Drawn faintly. The handler still receives the press. */
  disabled?: boolean;
}

interface ActionGridProps {
  items: readonly ActionItem[];
  /** Each item is as wide as its title needs, for a grid that shares its line. */
  fitsTitles?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Icons above their titles, up to four in a line. */
export function ActionGrid({ items, fitsTitles, style }: ActionGridProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const width = `${100 / Math.min(4, items.length)}%` as const;
  return (
    <View style={[styles.grid, style]}>
      {items.map(({ title, source, handler, disabled }) => (
        <Pressable
          key={title}
          role="button"
          style={[styles.item, fitsTitles ? styles.fitted : { width }, disabled && styles.disabled]}
          onPress={() => handler()}
        >
          <IconFont name={source} size={22} color={colors.primaryInfoColor} />
          <EText numberOfLines={2} style={styles.title}>
            {title}
          </EText>
        </Pressable>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
    item: { minHeight: 44, paddingHorizontal: 2, paddingTop: 2, alignItems: 'center', gap: 2 },
    fitted: { flexGrow: 1, minWidth: 44 },
    disabled: { opacity: 0.4 },
    title: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor, textAlign: 'center' },
  });
