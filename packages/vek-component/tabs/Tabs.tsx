/*
 * Shows pills in a scrolling row and remembers which one was pressed last. A press stores the
 * index, which restyles the pills on the next render, and then tells the caller. Nothing flows
 * back from the caller, so it can't refuse or move the selection after the first render.
 */
import { type ReactNode, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { StripScrollView } from '../layout/StripScrollView';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

export interface PillTab {
  /**
   * Used alone as the React key, so it must be unique within `data`.
   */
  key: string | number;
  title: string;
  /** Rendered after the title. */
  icon?(isActive: boolean): ReactNode;
}

interface TabsProps<Tab> {
  data: readonly Tab[];
  /** The first active tab. Later changes are ignored. */
  activeIndex?: number;
  /**
   * Called on every press, including one on the pill that is already active.
   */
  onItemClick?(index: number, tab: Tab): void;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /**
   * Applied after the built-in pill styles, so its values win. It is asked for active and inactive
   * pills alike.
   */
  getTabItemWrapStyle?(isActive: boolean): StyleProp<ViewStyle>;
  getTabItemTextStyle?(isActive: boolean): StyleProp<TextStyle>;
}

/** A scrolling row of pill tabs that holds its own active index. */
export function Tabs<Tab extends PillTab>({ data, activeIndex = 0, onItemClick, ...look }: TabsProps<Tab>) {
  const styles = useKitStyles(getStyles);
  // A position, not a key: if `data` is reordered, the selection stays at the same place and so
  // falls on another tab. An index outside `data` leaves no pill active.
  const [active, setActive] = useState(activeIndex);
  return (
    <View role="tablist" style={look.style}>
      <StripScrollView contentContainerStyle={[styles.row, look.contentContainerStyle]}>
        {data.map((tab, index) => {
          const isActive = index === active;
          return (
            <Pressable
              key={tab.key}
              role="tab"
              aria-selected={isActive}
              hitSlop={6}
              style={[styles.pill, isActive && styles.activePill, look.getTabItemWrapStyle?.(isActive)]}
              onPress={() => {
                // The new index takes effect with the next render, so `onItemClick` gets the
                // pressed index and tab as arguments and need not wait for it.
                setActive(index);
                onItemClick?.(index, tab);
              }}
            >
              <EText
                style={[styles.text, isActive && styles.activeText, look.getTabItemTextStyle?.(isActive)]}
              >
                {tab.title}
              </EText>
              {tab.icon?.(isActive)}
            </Pressable>
          );
        })}
      </StripScrollView>
    </View>
  );
}

/**
 * `activePill` and `activeText` hold only what differs, and are laid over `pill` and `text`. Used
 * alone they would lose padding, radius or font size.
 */
const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    row: { minHeight: 44, alignItems: 'center', gap: 8, paddingHorizontal: space.hSpacingSm },
    pill: {
      minWidth: 76,
      minHeight: 32,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      paddingHorizontal: 12,
      borderRadius: 22,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    activePill: { backgroundColor: colors.primaryThemeColor },
    text: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    activeText: { fontWeight: '700', color: colors.depthBgInfoColor },
  });
