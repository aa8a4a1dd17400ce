/*
 * Fills a `HeaderBar` for the current screen and decides what stands on its left: a custom item,
 * the back arrow with an optional home icon, a logo, or nothing. `useWaysBack` supplies the back
 * and home actions, which are absent on a main tab. `useBackRequest` gets the same `onGoBack` and
 * left item, so the back key asks the same question as the arrow.
 */
import { DuoTopRightWrap } from '@client/base/window/DuoTopRightWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderBar, type HeaderBarProps } from '@client/vek-component/navigation/HeaderBar';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import type { Edge } from 'react-native-safe-area-context';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { useTheme } from '@/theme/useTheme';
import { type AskToLeave, useBackRequest } from './useBackRequest';
import { useWaysBack } from './useWaysBack';

export interface NavigationHeaderProps
  extends Pick<HeaderBarProps, 'titleItem' | 'statusBarStyle' | 'backgroundColor' | 'style' | 'edges'> {
  /** Replaces the back arrow and handles its own presses. */
  leftItem?: ReactNode;
  /**
   * Hides whatever would stand on the left: the custom item, the arrow with its home icon, and the
   * logo.
   */
  leftItemHidden?: boolean;
  /** Shows the back arrow even when there is no page to go back to. */
  alwaysShowBackItem?: boolean;
  /** False hides the home icon. */
  needHomeBackItem?: boolean;
  /**
   * Matters only where the logo could appear, which is a header with no title, no left item and no
   * back arrow.
   */
  hideLogo?: boolean;
  /** Called before the screen is left. The screen is left only on `done(true)`. */
  onGoBack?: AskToLeave;
  /** A string is rendered as a button that calls `onRightItemClick`; an element is rendered as it is. */
  rightItem?: ReactNode;
  rightItemHidden?: boolean;
  /**
   * Used only when `rightItem` is a string, as is `onRightItemClick`.
   */
  rightTextStyle?: StyleProp<TextStyle>;
  onRightItemClick?(): void;
}

/**
 * Each pane leaves out the side on which it meets the other one. The `edges` prop takes precedence
 * over this.
 */
const PANE_EDGES: Record<'left' | 'right', Edge[]> = { left: ['top', 'left'], right: ['top', 'right'] };

export function NavigationHeader(props: NavigationHeaderProps) {
  const { titleItem, leftItemHidden, rightItem } = props;
  const { colors, space } = useTheme();
  const { pane } = useSplitPane();
  const { hasPageBefore, goBack, goHome } = useWaysBack();
  // A hidden item is dropped before `useBackRequest` sees it; otherwise the back key would press
  // something that is not on the screen.
  const leftItem = leftItemHidden ? undefined : props.leftItem;
  useBackRequest(props.onGoBack, leftItem);

  // The arrow has to ask by itself, because `useBackRequest` does not intercept the screen's own
  // `goBack`. The home action needs no such step: it is made with `leavePages`, which is
  // intercepted.
  const leave = () => {
    if (props.onGoBack) props.onGoBack((done) => done && goBack?.());
    else goBack?.();
  };

  const isLeftFree = !leftItemHidden && !leftItem;
  // With `alwaysShowBackItem` the arrow can appear where `goBack` is undefined. A press then still
  // calls `onGoBack`, but no page is closed.
  const showsBack = isLeftFree && Boolean(hasPageBefore || props.alwaysShowBackItem);
  const logo = isLeftFree && !showsBack && !titleItem && !props.hideLogo && (
    <IconFont
      name="shop"
      size={24}
      color={colors.primaryThemeColor}
      style={{ marginHorizontal: space.hSpacingSm }}
    />
  );

  return (
    <HeaderBar
      titleItem={titleItem}
      centredTitle={Boolean(leftItem)}
      statusBarStyle={props.statusBarStyle}
      backgroundColor={props.backgroundColor}
      style={props.style}
      edges={props.edges ?? (pane ? PANE_EDGES[pane] : undefined)}
      leftItem={leftItem || logo}
      onBack={showsBack ? leave : undefined}
      onHome={showsBack && props.needHomeBackItem !== false ? goHome : undefined}
      rightItem={
        !props.rightItemHidden && (
          <DuoTopRightWrap src="NavigationHeader">
            {typeof rightItem === 'string' ? (
              <HeaderWord text={rightItem} style={props.rightTextStyle} onPress={props.onRightItemClick} />
            ) : (
              rightItem
            )}
          </DuoTopRightWrap>
        )
      }
    />
  );
}
