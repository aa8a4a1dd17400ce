import { deviceInfo } from '@client/platform/device';
import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import { type ColorValue, StyleSheet, useWindowDimensions as useNativeWindow, View } from 'react-native';
import { SafeAreaFrameContext, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { DuoWidthDeduct, useDuoWidthDeduction } from './DuoWidthDeduct';
import { isDuoHardware } from './duoHardware';
import type { SideInsets } from './duoInsets';
import { useInsets } from './useInsets';

/** `left` and `right` are the margins that enclosing layouts apply already; `raw…` are the device's side insets. */
export interface DuoGutterMargin extends SideInsets {
  rawLeft: number;
  rawRight: number;
}

export const DuoGutterMarginContext = createContext<DuoGutterMargin | null>(null);

/** `requestFullBleed` returns the function that ends the request. */
export const DuoFullBleedContext = createContext({ requestFullBleed: () => () => {} });

export function useDuoRootSideInsets(): SideInsets {
  const { rawLeft = 0, rawRight = 0 } = useContext(DuoGutterMarginContext) ?? {};
  return useMemo(() => ({ left: rawLeft, right: rawRight }), [rawLeft, rawRight]);
}

/** The part of the side insets that no enclosing layout has applied. */
export function useDuoResidualInsets(): SideInsets {
  const margin = useContext(DuoGutterMarginContext);
  const left = margin ? Math.max(0, margin.rawLeft - margin.left) : 0;
  const right = margin ? Math.max(0, margin.rawRight - margin.right) : 0;
  return useMemo(() => ({ left, right }), [left, right]);
}

/** Asks the root gutter to apply no margins, for a layout that handles the side insets itself. */
export function useDuoFullBleed(on = true): void {
  const { requestFullBleed } = useContext(DuoFullBleedContext);
  useEffect(() => (on ? requestFullBleed() : undefined), [on, requestFullBleed]);
}

/** Tells the children that `left` and `right` are taken: their window is narrower and has no side insets. */
export function DuoNarrowed({ left, right, children }: PropsWithChildren<SideInsets>) {
  const { top, bottom } = useInsets();
  const { width, height } = useNativeWindow();
  const deduction = useDuoWidthDeduction();
  const outer = useContext(DuoGutterMarginContext);
  const innerWidth = width - deduction.left - deduction.right - left - right;

  const insets = useMemo(() => ({ top, bottom, left: 0, right: 0 }), [top, bottom]);
  const frame = useMemo(() => ({ x: 0, y: 0, width: innerWidth, height }), [innerWidth, height]);
  const margin = useMemo(
    () => outer && { ...outer, left: outer.left + left, right: outer.right + right },
    [outer, left, right],
  );
  return (
    <DuoGutterMarginContext value={margin}>
      <SafeAreaFrameContext value={frame}>
        <SafeAreaInsetsContext value={insets}>
          <DuoWidthDeduct left={left} right={right}>
            {children}
          </DuoWidthDeduct>
        </SafeAreaInsetsContext>
      </SafeAreaFrameContext>
    </DuoGutterMarginContext>
  );
}

interface GutterProps {
  /** Without it the gutters are transparent. */
  stripColor?: ColorValue;
  /** Overlays the parent and lets touches through its empty parts. */
  absolute?: boolean;
  clip?: boolean;
}

function Gutter({
  left,
  right,
  stripColor,
  absolute,
  clip,
  children,
}: PropsWithChildren<GutterProps & SideInsets>) {
  const pointerEvents = absolute ? 'box-none' : 'auto';
  const strip = (side: keyof SideInsets, width: number) =>
    stripColor && width > 0 ? (
      <View
        testID={`duo-inset-strip-${side}`}
        style={[styles.column, { [side]: 0, width, backgroundColor: stripColor }]}
      />
    ) : null;

  return (
    <View style={absolute ? StyleSheet.absoluteFill : styles.fill} pointerEvents={pointerEvents}>
      {strip('left', left)}
      {strip('right', right)}
      <View
        testID="duo-inset-gutter"
        style={[styles.column, { left, right }, clip && styles.clip]}
        pointerEvents={pointerEvents}
      >
        <DuoNarrowed left={left} right={right}>
          {children}
        </DuoNarrowed>
      </View>
    </View>
  );
}

/** Lays its children out between the side insets that no enclosing layout has applied. */
export function DuoInsetGutter(props: PropsWithChildren<GutterProps>) {
  return <Gutter {...props} {...useDuoResidualInsets()} />;
}

/** The root gutter: keeps the whole app clear of a foldable's side insets, unless a full-bleed request is held. */
export function DuoSafeAreaGutter({ children }: PropsWithChildren) {
  return isDuoHardware() ? <RootGutter>{children}</RootGutter> : children;
}

function RootGutter({ children }: PropsWithChildren) {
  const measured = useInsets();
  const insets = deviceInfo.simulatedFoldable?.insets ?? measured;
  const { left: rawLeft, right: rawRight } = insets;
  const [requests, setRequests] = useState(0);

  const requestFullBleed = useCallback(() => {
    setRequests((count) => count + 1);
    return () => setRequests((count) => count - 1);
  }, []);
  const fullBleed = useMemo(() => ({ requestFullBleed }), [requestFullBleed]);
  const margin = useMemo(() => ({ left: 0, right: 0, rawLeft, rawRight }), [rawLeft, rawRight]);

  return (
    <DuoFullBleedContext value={fullBleed}>
      <DuoGutterMarginContext value={margin}>
        <SafeAreaInsetsContext value={insets}>
          <Gutter left={requests ? 0 : rawLeft} right={requests ? 0 : rawRight} clip>
            {children}
          </Gutter>
        </SafeAreaInsetsContext>
      </DuoGutterMarginContext>
    </DuoFullBleedContext>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { position: 'absolute', top: 0, bottom: 0 },
  clip: { overflow: 'hidden' },
});
