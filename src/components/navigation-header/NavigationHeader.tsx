import { i18n } from '@client/base/i18n/i18n';
import { DuoTopGap } from '@client/base/window/DuoTopGap';
import { DuoTopRightWrap } from '@client/base/window/DuoTopRightWrap';
import { useInsets } from '@client/base/window/useInsets';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderTitle } from '@client/vek-component/navigation/HeaderTitle';
import type { ReactNode } from 'react';
import {
  type ColorValue,
  type StatusBarStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { Edge } from 'react-native-safe-area-context';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { FocusAwareStatusBar } from '@/components/status-bar/FocusAwareStatusBar';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { HeaderIcon } from './HeaderIcon';
import { HeaderWord } from './HeaderWord';
import { useBackRequest } from './useBackRequest';
import { useWaysBack } from './useWaysBack';

export interface NavigationHeaderProps {
  /** A text is the title; an element is drawn in its place. */
  titleItem?: ReactNode;
  statusBarStyle?: StatusBarStyle;
  backgroundColor?: ColorValue;
  style?: StyleProp<ViewStyle>;
  /** Drawn in place of the back item; handles its presses itself. */
  leftItem?: ReactNode;
  leftItemHidden?: boolean;
  /** Shows the back item also where the header would leave it out. */
  alwaysShowBackItem?: boolean;
  /** False: no way back to the home tab. */
  needHomeBackItem?: boolean;
  hideLogo?: boolean;
  /** Asked before the screen is left; it leaves once `done(true)` is called. */
  onGoBack?(done: (leave: boolean) => void): void;
  /** A text calls `onRightItemClick`; an element is drawn in its place. */
  rightItem?: ReactNode;
  rightItemHidden?: boolean;
  rightTextStyle?: StyleProp<TextStyle>;
  onRightItemClick?(): void;
  /** Safe-area edges that the header keeps clear. */
  edges?: Edge[];
}

export function NavigationHeader(props: NavigationHeaderProps) {
  // A device writes white on the white header unless it is told otherwise.
  const { statusBarStyle = 'dark-content' } = props;
  const { titleItem, leftItem, leftItemHidden, rightItem, rightItemHidden } = props;
  const styles = useStyles(getStyles);
  const { colors, space } = useTheme();
  const insets = useInsets();
  const { pane } = useSplitPane();
  const { goBack, goHome } = useWaysBack();
  useBackRequest(props.onGoBack, leftItemHidden ? undefined : leftItem);

  const { backgroundColor = colors.navNormalInfoColor, edges = EDGES[pane ?? 'whole'] } = props;
  const ink = statusBarStyle === 'light-content' ? colors.depthBgInfoColor : colors.primaryInfoColor;
  const leave = () => {
    if (props.onGoBack) props.onGoBack((done) => done && goBack?.());
    else goBack?.();
  };

  const isCancelled = Boolean(leftItem) && !leftItemHidden;
  const showsBack = !leftItemHidden && !isCancelled && Boolean(goBack || props.alwaysShowBackItem);
  const showsHome = showsBack && Boolean(goHome) && props.needHomeBackItem !== false;
  const showsLogo = !showsBack && !isCancelled && !leftItemHidden && !titleItem && !props.hideLogo;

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
      <FocusAwareStatusBar barStyle={statusBarStyle} />
      <DuoTopGap color={backgroundColor} />
      <View style={styles.row}>
        {isCancelled && leftItem}
        {showsBack && (
          <HeaderIcon
            name="back"
            label={i18n.t('back')}
            color={ink}
            onPress={leave}
            style={styles.back}
            testID="header_back"
          />
        )}
        {showsHome && (
          <HeaderIcon name="home" label={i18n.t('home')} color={ink} onPress={goHome} testID="header_home" />
        )}
        {showsLogo && <IconFont name="shop" size={24} color={colors.primaryThemeColor} style={styles.logo} />}
        {typeof titleItem === 'string' ? (
          <HeaderTitle
            title={titleItem}
            color={ink}
            centred={isCancelled}
            inset={showsBack ? 0 : space.hSpacingSm}
          />
        ) : (
          <View style={styles.title}>{titleItem}</View>
        )}
        {!rightItemHidden && (
          <DuoTopRightWrap src="NavigationHeader">
            {typeof rightItem === 'string' ? (
              <HeaderWord
                text={rightItem}
                style={[styles.rightWord, props.rightTextStyle]}
                onPress={props.onRightItemClick}
              />
            ) : (
              rightItem
            )}
          </DuoTopRightWrap>
        )}
      </View>
    </View>
  );
}

const PADDINGS = {
  top: 'paddingTop',
  right: 'paddingRight',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
} as const;

const EDGES: Record<'left' | 'right' | 'whole', Edge[]> = {
  left: ['top', 'left'],
  right: ['top', 'right'],
  whole: ['top', 'left', 'right'],
};

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    header: { zIndex: 1 },
    line: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
    back: { width: 40, paddingLeft: 3, alignItems: 'flex-start' },
    logo: { marginHorizontal: space.hSpacingSm },
    title: { flex: 1, justifyContent: 'center' },
    rightWord: { textAlign: 'right' },
  });
