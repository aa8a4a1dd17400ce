import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isFlag } from '@client/base/storage/shapes';
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';

const SHARED_KEY = 'skuPriceEditGuideCacheKey';

export interface GuideEntry {
  /** A text or number is the tip's text; an element is rendered unchanged. */
  title: ReactNode;
  /** The width of the tip. */
  width: number;
}

/** The frame of an explained element in window coordinates. An entry without `x` is not rendered. */
export interface GuideLayout {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
}

export type Guider = ReturnType<typeof useNewGuide>;

const FIELDS = ['x', 'y', 'width', 'height'] as const;

const areEqual = (a: readonly GuideLayout[], b: readonly GuideLayout[]) =>
  a.length === b.length &&
  a.every((layout, index) => FIELDS.every((field) => layout[field] === b[index]?.[field]));

interface GuideOptions {
  guides: readonly GuideEntry[];
  /** Under which it is stored that the guide has been seen. Guides without a key count as one. */
  seenKey?: string;
}

/** The state of a one-time guide, for `RenderGuide`. */
export function useNewGuide({ guides, seenKey = SHARED_KEY }: GuideOptions) {
  const [shouldShow, setShouldShow] = useState(false);
  const [guideVisible, setGuideVisible] = useState(false);
  const [layouts, storeLayouts] = useState<readonly GuideLayout[]>(() => guides.map(() => ({})));
  const latestLayouts = useRef(layouts);
  // Mutable, because hosts register these functions while they render.
  const [renders] = useState<Record<number, (() => ReactNode) | undefined>>({});

  useEffect(() => {
    loadStored(seenKey, isFlag).then((isSeen) => setShouldShow(!isSeen));
  }, [seenKey]);

  const actions = useMemo(
    () => ({
      show: () => setGuideVisible(true),
      /** Returns true if the layouts are the same as before. */
      setLayouts(next: readonly GuideLayout[]): boolean {
        if (areEqual(next, latestLayouts.current)) return true;
        latestLayouts.current = next;
        storeLayouts(next);
        return false;
      },
      /** Registers the function that renders a copy of the element. The first one for an index stays. */
      setRender(render: () => ReactNode, { index }: { index: number }) {
        renders[index] ??= render;
      },
      close() {
        localStorage.save({ key: seenKey, data: true });
        setGuideVisible(false);
        setShouldShow(false);
      },
    }),
    [renders, seenKey],
  );

  return useMemo(
    () => ({ shouldShow, guideVisible, layouts, guides, renders, ...actions }),
    [shouldShow, guideVisible, layouts, guides, renders, actions],
  );
}
