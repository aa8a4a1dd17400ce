import { type Ref, useCallback, useImperativeHandle, useRef } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

type Size = Pick<HTMLElement, 'clientWidth' | 'clientHeight'>;

/** Until its first measurement on a displayed page. */
const ESTIMATE: Size = { clientWidth: 0, clientHeight: 200 };

/**
 * A row of a recycled list. A browser gives the rows of a covered page no size, from which the list would conclude
 * that its rows have no height and display none, so such a row keeps the size that it had.
 */
export function RecycledCell({ ref, onLayout, ...props }: ViewProps & { ref?: Ref<Size> }) {
  const view = useRef<View & HTMLElement>(null);
  const size = useRef(ESTIMATE);
  const latestOnLayout = useRef(onLayout);
  latestOnLayout.current = onLayout;
  // Layout events come late: the view may show another row by then, and the earlier row may no longer exist.
  const reportLayout = useCallback((event: LayoutChangeEvent) => latestOnLayout.current?.(event), []);

  useImperativeHandle(ref, () => {
    const measure = (): Size => {
      const element = view.current;
      if (element?.getClientRects().length) {
        size.current = { clientWidth: element.clientWidth, clientHeight: element.clientHeight };
      }
      return size.current;
    };
    return {
      get clientWidth() {
        return measure().clientWidth;
      },
      get clientHeight() {
        return measure().clientHeight;
      },
    };
  }, []);
  return <View {...props} ref={view} onLayout={reportLayout} />;
}
