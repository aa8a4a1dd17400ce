/*
 * Replaces each animation with one timer that reports the final value. `running` holds the
 * unfinished ones by id, and an entry leaves it either when its timer fires or when
 * `stopAnimation` cancels it, so `end` is called once.
 */
import { host, type Timer } from './host';
import { withFallback } from './imitate';

interface AnimationConfig {
  frames?: readonly number[];
  toValue?: number;
}

type AnimationEnd = (result: { finished: boolean; value?: number; offset?: number }) => void;

const FRAME_MS = 16;
const LONGEST_MS = 400;
const UNKNOWN_FRAMES = 20;

const running = new Map<number, { timer: Timer; end: AnimationEnd }>();

/** Animations show only their end, which the client renders when it is told. */
export const animations = withFallback(
  {
    startAnimatingNode(id: number, _tag: number, { frames, toValue }: AnimationConfig, end: AnimationEnd) {
      // 10 frames take 160 ms, 30 are cut from 480 to 400 ms, and a config without frames counts
      // as 20, or 320 ms.
      const ms = Math.min((frames?.length ?? UNKNOWN_FRAMES) * FRAME_MS, LONGEST_MS);
      const timer = host.later(() => {
        // Removed before `end` runs, so that a stop from within the callback finds nothing to end
        // again.
        running.delete(id);
        end({ finished: true, value: toValue ?? frames?.at(-1) ?? 0, offset: 0 });
      }, ms);
      running.set(id, { timer, end });
    },
    stopAnimation(id: number) {
      const animation = running.get(id);
      if (!animation) return;
      running.delete(id);
      host.cancel(animation.timer);
      animation.end({ finished: false });
    },
    getValue: (_tag: number, done: (value: number) => void) => done(0),
    getConstants: () => ({}),
  },
  () => () => undefined,
);
