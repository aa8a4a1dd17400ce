import type { PropsWithChildren, ReactNode } from 'react';
import { View } from 'react-native';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { useTheme } from '@/theme/useTheme';
import { NavigationHeader, type NavigationHeaderProps } from './NavigationHeader';

interface HeaderPageProps extends NavigationHeaderProps {
  /** A `FootBar`, which clears the bottom edge itself. */
  footer?: ReactNode;
  /** The children end in a `FootBar`. */
  hasFoot?: boolean;
}

const SIDES = ['left', 'right'] as const;

/** A header above a body that fills the rest of the screen and stays inside the safe area. */
export function HeaderPage({
  children,
  footer,
  hasFoot = Boolean(footer),
  ...header
}: PropsWithChildren<HeaderPageProps>) {
  const backgroundColor = useTheme().colors.primaryGroupBackgroundColor;
  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader {...header} />
      <PaneSafeAreaView edges={hasFoot ? SIDES : [...SIDES, 'bottom']} style={{ flex: 1, backgroundColor }}>
        {children}
        {footer}
      </PaneSafeAreaView>
    </View>
  );
}
