import { DuoTopGap } from '@client/base/window/DuoTopGap';
import { useInsets } from '@client/base/window/useInsets';
import type { ReactNode } from 'react';
import { type ColorValue, Pressable, StatusBar, type StatusBarStyle, StyleSheet, View } from 'react-native';
import { useParams } from '../flow/useParams';
import { IconFont } from '../icon/IconFont';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { HeaderTitle } from './HeaderTitle';
import { useNavigation } from './useNavigation';
import { useScreenFocus } from './useScreenFocus';

interface NavigationHeaderProps {
  /** A text is the title; an element is drawn in its place. */
  titleItem?: ReactNode;
  rightItem?: ReactNode;
  /** Drawn in place of the back item; handles its presses itself. */
  leftItem?: ReactNode;
  /** What the back item does; it goes back without it. */
  onLeftItemClick?: () => void;
  /** Shows the back item also where there is nothing to go back to. */
  alwaysShowBackItem?: boolean;
  backgroundColor?: ColorValue;
  statusBarStyle?: StatusBarStyle;
  /** The page sets the status bar itself. */
  ignoreFocusAwareStatusBar?: boolean;
}

/** The header of the kit's own pages. */
export function NavigationHeader(props: NavigationHeaderProps) {
  const { titleItem, rightItem, leftItem, onLeftItemClick, alwaysShowBackItem } = props;
  // A device writes white on the white header unless it is told otherwise.
  const { statusBarStyle = 'dark-content' } = props;
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const { top } = useInsets();
  const isFocused = useScreenFocus();
  const navigation = useNavigation();
  const onBack = useParams()?.onBack;
  const backgroundColor = props.backgroundColor ?? colors.navNormalInfoColor;
  const ink = statusBarStyle === 'light-content' ? colors.depthBgInfoColor : colors.primaryInfoColor;

  const canGoBack = navigation?.canGoBack();
  const goBack = onLeftItemClick ?? (canGoBack ? () => navigation?.goBack() : onBack);

  return (
    <View style={[styles.header, { backgroundColor, paddingTop: top }]}>
      {isFocused && !props.ignoreFocusAwareStatusBar && <StatusBar barStyle={statusBarStyle} />}
      <DuoTopGap color={backgroundColor} />
      <View style={styles.row}>
        {leftItem ??
          ((goBack || alwaysShowBackItem) && (
            <Pressable role="button" testID="kit-header-back" style={styles.back} onPress={goBack}>
              <IconFont name="back" size={24} color={ink} />
            </Pressable>
          ))}
        {typeof titleItem === 'string' ? (
          <HeaderTitle title={titleItem} color={ink} />
        ) : (
          <View style={styles.title}>{titleItem}</View>
        )}
        {rightItem}
      </View>
    </View>
  );
}

const getStyles = ({ space }: KitTheme) =>
  StyleSheet.create({
    header: { zIndex: 1 },
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', paddingRight: space.hSpacingSm },
    back: { width: 40, height: 44, paddingLeft: 3, justifyContent: 'center' },
    title: { flex: 1, justifyContent: 'center' },
  });
