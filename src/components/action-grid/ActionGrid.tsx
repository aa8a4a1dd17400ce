import { unbrokenSize } from '@client/base/theme/fitText';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { type ComponentProps, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const PADDING = 2;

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
  const { colors, fonts, fontScaleFactor } = useTheme();
  const styles = useStyles(getStyles);
  const [room, setRoom] = useState(Number.POSITIVE_INFINITY);
  const inLine = Math.min(4, items.length);
  const width = `${100 / inLine}%` as const;
  const titles = items.map(({ title }) => title);
  const least = fonts.sizeIcontext;
  const fontSize =
    unbrokenSize(titles, room / inLine - 2 * PADDING, [fonts.sizeSm, least], fontScaleFactor) ?? least;
  return (
    <View
      style={[styles.grid, style]}
      onLayout={fitsTitles ? undefined : ({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
    >
      {items.map(({ title, source, handler, disabled }) => (
        <Pressable
          key={title}
          role="button"
          style={[styles.item, fitsTitles ? styles.fitted : { width }, disabled && styles.disabled]}
          onPress={() => handler()}
        >
          <IconFont name={source} size={22} color={colors.primaryInfoColor} />
          <EText disableScale numberOfLines={2} style={[styles.title, { fontSize }]}>
            {title}
          </EText>
        </Pressable>
      ))}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
    item: { minHeight: 44, paddingHorizontal: PADDING, paddingTop: 2, alignItems: 'center', gap: 2 },
    fitted: { flexGrow: 1, minWidth: 44 },
    disabled: { opacity: 0.4 },
    title: { color: colors.secondaryInfoColor, textAlign: 'center' },
  });
