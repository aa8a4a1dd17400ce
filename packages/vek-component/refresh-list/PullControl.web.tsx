import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { ignoreClickOfDrag } from '@client/base/util/ignoreClickOfDrag';
import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type RefreshControlProps, StyleSheet, View } from 'react-native';

/** The pull distance that triggers a refresh. */
const FAR_ENOUGH = 64;
const FARTHEST = 96;
/** Delay before showing the indicator, so that fast loads don't flash it. */
const PATIENCE = 300;
const SIZE = 36;

const TREMOR = 8;

type Point = Pick<MouseEvent, 'clientX' | 'clientY'>;

/** Pull-to-refresh by touch or mouse. Browsers have no built-in control for it. */
export function PullControl({ refreshing, onRefresh, children }: PropsWithChildren<RefreshControlProps>) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const frame = useRef<View>(null);
  const latest = useRef(onRefresh);
  latest.current = onRefresh;
  const [pulled, setPulled] = useState(0);
  const isSlow = useSlow(refreshing);

  useEffect(() => {
    const list = frame.current as unknown as HTMLElement;
    let from: Point | undefined;
    let distance = 0;

    function begin({ clientX, clientY }: Point) {
      from = list.firstElementChild?.scrollTop ? undefined : { clientX, clientY };
    }
    function move(event: Event, to: Point) {
      if (!from) return;
      const down = to.clientY - from.clientY;
      // Ignore the jitter of a press, and horizontal row swipes.
      if (!distance && (down < TREMOR || Math.abs(to.clientX - from.clientX) > down)) return;
      if (!distance) ignoreClickOfDrag();
      distance = Math.max(1, Math.min(FARTHEST, down / 2));
      setPulled(distance);
      if (event.cancelable) event.preventDefault();
    }
    function end() {
      if (distance >= FAR_ENOUGH) latest.current?.();
      from = undefined;
      distance = 0;
      setPulled(0);
    }

    const listeners = new AbortController();
    const options = { signal: listeners.signal, passive: false };
    list.addEventListener('touchstart', ({ touches }) => begin(touches[0]!), options);
    list.addEventListener('touchmove', (event) => move(event, event.touches[0]!), options);
    list.addEventListener('touchend', end, options);
    list.addEventListener('touchcancel', end, options);
    list.addEventListener('mousedown', begin, options);
    window.addEventListener('mousemove', (event) => event.buttons === 1 && move(event, event), options);
    window.addEventListener('mouseup', end, options);
    return () => listeners.abort();
  }, []);

  const offset = refreshing && !pulled ? FAR_ENOUGH : pulled;
  return (
    <View ref={frame} style={styles.frame}>
      {children}
      {(pulled > 0 || isSlow) && (
        <View style={[styles.sign, { transform: [{ translateY: offset - SIZE }] }]}>
          <ActivityIndicator
            size="small"
            color={colors.primaryThemeColor}
            animating={refreshing || pulled >= FAR_ENOUGH}
            hidesWhenStopped={false}
          />
        </View>
      )}
    </View>
  );
}

function useSlow(isBusy: boolean): boolean {
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    if (!isBusy) return setSlow(false);
    const timer = setTimeout(() => setSlow(true), PATIENCE);
    return () => clearTimeout(timer);
  }, [isBusy]);
  return isSlow;
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    frame: { flex: 1, overflow: 'hidden' },
    sign: {
      position: 'absolute',
      top: 0,
      alignSelf: 'center',
      width: SIZE,
      height: SIZE,
      borderRadius: SIZE / 2,
      alignItems: 'center',
      justifyContent: 'center',
      pointerEvents: 'none',
      backgroundColor: colors.primaryBackgroundColor,
      boxShadow: `0 1px 6px ${colors.borderShadowColor}`,
    },
  });
