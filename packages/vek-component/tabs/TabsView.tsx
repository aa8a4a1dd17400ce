import { Children, type ReactNode, useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import {
  Animated,
  Image,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native';
import { EText } from '../text/EText';
import { useKitColors } from '../theme/theme';
import { barOffset, type TabFrame, tabAfterDrag, underlineLeft } from './tabGeometry';
import { getStyles, UNDERLINE_WIDTH } from './tabsStyles';

export interface TabItem {
  title: string;
  /** A bundled picture. */
  icon?: number;
  /** A count or a word at the tab's upper corner. */
  badge?: number | string;
}

export interface TabEntry<Item extends TabItem = TabItem> {
  key: string | number;
  item: Item;
}

export interface TabsViewProps<Item extends TabItem> {
  items: readonly TabEntry<Item>[];
  activeItemIndex?: number;
  onTabItemClick?: (index: number, entry: TabEntry<Item>) => void;
  tabBarPosition?: 'top' | 'bottom';
  /** Whether the content pages can be dragged. */
  swipeable?: boolean;
  /** How far a drag of the content must go to change the tab. */
  distanceToChangeTab?: number;
  /** Draws the inside of a tab; the underline then stays away. */
  renderItemHandler?: (item: Item, key: TabEntry['key'], index: number) => ReactNode;
  itemWidths?: readonly number[];
  tabContainerStyle?: StyleProp<ViewStyle>;
  tabItemStyle?: StyleProp<ViewStyle>;
  tabItemTextStyle?: StyleProp<TextStyle>;
  activeTextStyle?: StyleProp<TextStyle>;
  underlineStyle?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Whether the content pages slide when the tab changes. */
  animated?: boolean;
  /** One content page per tab, or none. */
  children?: ReactNode;
}
