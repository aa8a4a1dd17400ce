import { useEffect, useState } from 'react';
import type { View } from 'react-native';
import type { GuideLayout, Guider } from './useNewGuide';

const POLL_MS = 500;

const measure = (view: View | null | undefined) =>
  new Promise<GuideLayout>((resolve) => {
    if (view) view.measureInWindow((x, y, width, height) => resolve(width ? { x, y, width, height } : {}));
    else resolve({});
  });

/**
 * While the guide is due, measures its targets and shows it once they have stopped moving. Returns a function that
 * gives the `ref` for the target of an entry. Targets need `collapsable={false}`.
 */
export function useGuideTargets({ shouldShow, guideVisible, guides, setLayouts, show }: Guider) {
  const [targets] = useState(() => new Map<number, View | null>());
  const count = guides.length;

  useEffect(() => {
    if (!shouldShow || guideVisible) return;
    const timer = setInterval(async () => {
      try {
        const layouts = await Promise.all(
          Array.from({ length: count }, (_, index) => measure(targets.get(index))),
        );
        kwlog(`skupriceshouldShow${JSON.stringify(layouts)}`);
        if (!setLayouts(layouts) || layouts.every(({ x }) => x === undefined)) return;
        kwlog(`skupriceshouldShow success${JSON.stringify(layouts)}`);
        show();
      } catch (error) {
        kwlog(`skupriceshouldShow err${error}`);
      }
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [shouldShow, guideVisible, count, targets, setLayouts, show]);

  return (index: number) => (view: View | null) => {
    targets.set(index, view);
  };
}
