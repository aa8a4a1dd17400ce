import type { ReactNode } from 'react';
import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native';

interface RowBodyProps {
  onPress?(): void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The pressable part of a list row. Keep the row's own buttons outside it: buttons must not be nested. */
export function RowBody({ onPress, disabled, style, children }: RowBodyProps) {
  if (disabled || !onPress) return <View style={style}>{children}</View>;
  return (
    <Pressable role="button" style={style} onPress={onPress}>
      {children}
    </Pressable>
  );
}
