import type { ViewStyle } from 'react-native';

const style: object = CSS.supports('scrollbar-gutter', 'stable')
  ? { scrollbarGutter: 'stable' }
  : { overflowY: 'scroll' };

/**
 * Keeps the space of the scroll bar free while there is none. Otherwise a list whose rows need more lines beside a
 * bar, and fit without one, would measure itself forever.
 */
export const scrollBarSpace = style as ViewStyle;
