/*
 * Lets content take its size from the window's width, either through a render function that
 * receives the width or through a view that sets it directly.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { PropsWithChildren, ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

interface HostWidthProps {
  children(width: number, dimensions: ReturnType<typeof useWindowDimensions>): ReactNode;
}

/** Renders content that depends on the window's width. */
export function HostWidth({ children }: HostWidthProps) {
  const dimensions = useWindowDimensions();
  return children(dimensions.width, dimensions);
}

interface HostWidthViewProps {
  /** A fraction of the window's width. */
  ratio?: number;
  style?: StyleProp<ViewStyle>;
}

export function HostWidthView({ ratio = 1, style, children }: PropsWithChildren<HostWidthViewProps>) {
  const { width } = useWindowDimensions();
  // The caller's `style` comes last, so a `width` in it overrides the computed one. With ratio
  // 0.5, a 400-wide window gives 200.
  return <View style={[{ width: width * ratio }, style]}>{children}</View>;
}
