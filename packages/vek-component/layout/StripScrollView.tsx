import { type Ref, useImperativeHandle, useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { useMouseScroll } from './useMouseScroll';

/** A row of controls that scrolls sideways without a scroll bar; with a mouse, by its wheel or by dragging. */
export function StripScrollView({ ref, ...props }: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const strip = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => strip.current!);
  useMouseScroll(strip);
  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...props}
    />
  );
}
