import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { useTheme } from '@/theme/useTheme';
import { NavigationHeader, type NavigationHeaderProps } from './NavigationHeader';

/** A header above a body that fills the rest of the screen and stays inside the safe area. */
export function HeaderPage({ children, ...header }: PropsWithChildren<NavigationHeaderProps>) {
  const backgroundColor = useTheme().colors.primaryGroupBackgroundColor;
  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader {...header} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={{ flex: 1, backgroundColor }}>
        {children}
      </PaneSafeAreaView>
    </View>
  );
}
