import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { StripScrollView } from '../layout/StripScrollView';
import { EText } from '../text/EText';
import { FilterButton } from './FilterButton';
import type { SortItem } from './sortItems';

interface SortBarProps {
  items: readonly SortItem[];
  onItemClick(item: SortItem): void;
  /** Minimum width of an item; 0 sizes it to its text. */
  itemWidth?: number;
  itemPaddingHorizontal?: number;
  rightFilterVisible?: boolean;
  /** How many filters are set. */
  filterCount?: number;
  onRightFilterClick?(): void;
  /** Shown before the filter button. */
  children?: ReactNode;
}

/** A list's sort options. An arrow shows the direction of the selected one. */
export function SortBar(props: SortBarProps) {
  const { items, onItemClick, itemWidth = 0, itemPaddingHorizontal = 10 } = props;
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <View style={styles.bar}>
      <StripScrollView>
        {items
          .filter(({ hide }) => !hide)
          .map((item) => (
            <Pressable
              key={item.key}
              role="button"
              aria-pressed={item.selected}
              style={[
                styles.item,
                { minWidth: item.width ?? itemWidth, paddingHorizontal: itemPaddingHorizontal },
              ]}
              onPress={() => onItemClick(item)}
            >
              <EText numberOfLines={1} style={[styles.text, item.selected && styles.selected]}>
                {item.title}
              </EText>
              {item.selected && !item.sortHidden && (
                <IconFont
                  name={item.sortMode === 1 ? 'sortBarArrowDown' : 'sortBarArrowUp'}
                  size={10}
                  color={colors.navKeyInfoColor}
                />
              )}
            </Pressable>
          ))}
      </StripScrollView>
      <View style={styles.end}>{props.children}</View>
      {props.rightFilterVisible && (
        <FilterButton count={props.filterCount} onPress={props.onRightFilterClick} />
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts, fontFunScaling }: Theme) =>
  StyleSheet.create({
    bar: {
      height: fontFunScaling(40),
      flexDirection: 'row',
      alignItems: 'stretch',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    end: { justifyContent: 'center' },
    item: { height: '100%', flexDirection: 'row', alignItems: 'center', gap: 3 },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    selected: { color: colors.navKeyInfoColor, fontWeight: '600' },
  });
