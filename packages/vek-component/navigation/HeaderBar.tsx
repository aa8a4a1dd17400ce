import { i18n } from '@client/base/i18n/i18n';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { DOUBLE_TAP_MS } from '@client/base/util/PressGuard';
import { DuoTopGap } from '@client/base/window/DuoTopGap';
import { useInsets } from '@client/base/window/useInsets';
import { pageInfo } from '@client/platform/page-info';
import { type ReactNode, useEffect, useState } from 'react';
import {
  type ColorValue,
  type GestureResponderEvent,
  StatusBar,
  type StatusBarStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import type { Edge } from 'react-native-safe-area-context';
import { HeaderIcon } from './HeaderIcon';
import { HeaderTitle } from './HeaderTitle';
import { useScreenFocus } from './useScreenFocus';

export interface HeaderBarProps {
  /** A string is rendered as the title; an element replaces the title. */
  titleItem?: ReactNode;
  centredTitle?: boolean;
  leftItem?: ReactNode;
  rightItem?: ReactNode;
  /** Shows the back arrow. */
  onBack?(): void;
  /** Shows the home icon. */
  onHome?(): void;
  backgroundColor?: ColorValue;
  statusBarStyle?: StatusBarStyle;
  /** The page sets the status bar itself. */
  ignoreFocusAwareStatusBar?: boolean;
  /** Safe-area edges that the header keeps clear. */
  edges?: Edge[];
  style?: StyleProp<ViewStyle>;
}

const PADDINGS = {
  top: 'paddingTop',
  right: 'paddingRight',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
} as const;

let lastBackTap = Number.NEGATIVE_INFINITY;

/** Shared by all headers: the second tap of a double tap lands on the back arrow of the previous page. */
function isSecondTap(event?: GestureResponderEvent): boolean {
  if (!event?.timeStamp) return false;
  if (Math.abs(event.timeStamp - lastBackTap) <= DOUBLE_TAP_MS) return true;
  lastBackTap = event.timeStamp;
  return false;
}

interface WhileFocusedProps {
  title?: string;
  barStyle?: StatusBarStyle;
}

/** The status bar and the browser's title. By itself, so that the header needn't render when another page covers it. */
function WhileFocused({ title, barStyle }: WhileFocusedProps) {
  const isFocused = useScreenFocus();
  useEffect(() => {
    if (isFocused && title !== undefined) return pageInfo.showTitle(title);
  }, [isFocused, title]);
  return isFocused && barStyle && <StatusBar barStyle={barStyle} />;
}

/** The layout of a page header. The client's and the kit's `NavigationHeader` decide what it shows. */
export function HeaderBar(props: HeaderBarProps) {
  const styles = useStyles(getStyles);
  const { colors, space } = useTheme();
  const insets = useInsets();
  const [width, setWidth] = useState(0);
  // Android's default status bar text is white, which is unreadable on a white header.
  const { statusBarStyle = 'dark-content', backgroundColor = colors.navNormalInfoColor } = props;
  const { titleItem, onBack, onHome, edges = ['top', 'left', 'right'] } = props;
  const color = statusBarStyle === 'light-content' ? colors.depthBgInfoColor : colors.primaryInfoColor;

  return (
    <View
      style={[
        styles.header,
        backgroundColor !== 'transparent' && styles.line,
        { backgroundColor },
        Object.fromEntries(edges.map((edge) => [PADDINGS[edge], insets[edge]])),
        props.style,
      ]}
    >
      <WhileFocused
        title={typeof titleItem === 'string' ? titleItem : undefined}
        barStyle={props.ignoreFocusAwareStatusBar ? undefined : statusBarStyle}
      />
      <DuoTopGap color={backgroundColor} />
      <View
        style={styles.row}
        onLayout={props.centredTitle ? ({ nativeEvent }) => setWidth(nativeEvent.layout.width) : undefined}
      >
        {props.leftItem}
        {onBack && (
          <HeaderIcon
            name="back"
            label={i18n.t('back')}
            color={color}
            onPress={(event) => isSecondTap(event) || onBack()}
            style={styles.back}
            testID="header_back"
          />
        )}
        {onHome && (
          <HeaderIcon
            name="home"
            label={i18n.t('home')}
            color={color}
            onPress={onHome}
            testID="header_home"
          />
        )}
        {typeof titleItem === 'string' ? (
          <HeaderTitle
            title={titleItem}
            color={color}
            centredIn={props.centredTitle ? width : undefined}
            inset={onBack ? 0 : space.hSpacingSm}
          />
        ) : (
          <View style={styles.title}>{titleItem}</View>
        )}
        {props.rightItem}
      </View>
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    header: { zIndex: 1 },
    line: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
    back: { width: 40, paddingLeft: 3, alignItems: 'flex-start' },
    title: { flex: 1, justifyContent: 'center' },
  });
