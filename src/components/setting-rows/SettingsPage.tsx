/*
 * Frames a settings screen: a fixed header, a scrolling column that makes room for the keyboard,
 * and an optional bar at the foot. The header's button props pass straight through to
 * `NavigationHeader`.
 */
import { useInsets } from '@client/base/window/useInsets';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import type { PropsWithChildren, ReactNode } from 'react';
import { View } from 'react-native';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { NavigationHeaderProps } from '@/components/navigation-header/NavigationHeader';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface SettingsPageProps
  extends Pick<NavigationHeaderProps, 'rightItem' | 'onRightItemClick' | 'onGoBack'> {
  title: string;
  /** A button that stays below the scrolling cards. */
  footer?: ReactNode;
}

/** A header above a scrolling column of `SettingCard`s. */
export function SettingsPage({ title, footer, children, ...header }: PropsWithChildren<SettingsPageProps>) {
  const styles = useStyles(settingScreenStyles);
  // The column adds the bottom inset only when it reaches the screen's edge itself. With an inset
  // of 34 and no footer, its padding is 34 plus `vSpacingMd`; with a footer, it is `vSpacingMd`
  // alone, because the bar then lies below the column.
  const { bottom } = useInsets();
  const { space } = useTheme();
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} {...header} />
      <KeyboardAwareScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.column, { paddingBottom: (footer ? 0 : bottom) + space.vSpacingMd }]}
      >
        {children}
      </KeyboardAwareScrollView>
      {footer && <FootBar underForm>{footer}</FootBar>}
    </View>
  );
}
