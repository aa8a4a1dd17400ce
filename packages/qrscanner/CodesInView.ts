import type { ScannedCode } from '@client/platform/camera/types';

/** Decoders miss single frames, so a code has left the view only once frames have lacked it for this time. */
const GONE_AFTER_MS = 900;

/**
 * Remembers which codes were delivered, so that a label held in front of the camera counts once. It also counts once
 * if the camera stops in between, because another page covers it.
 */
export class CodesInView {
  /** The delivered codes, each with the time of the first frame that lacks it. */
  private readonly delivered = new Map<string, number | undefined>();
  private lastFrame = 0;

  /** Takes a frame's codes and returns the first one that was not delivered since it came into view. */
  update(codes: readonly ScannedCode[], now: number): ScannedCode | undefined {
    const hasStopped = now - this.lastFrame > GONE_AFTER_MS;
    this.lastFrame = now;
    for (const [value, missedSince = now] of this.delivered) {
      if (codes.some((code) => code.value === value)) this.delivered.set(value, undefined);
      else if (hasStopped) this.delivered.set(value, now);
      else if (now - missedSince >= GONE_AFTER_MS) this.delivered.delete(value);
      else this.delivered.set(value, missedSince);
    }
    return codes.find(({ value }) => !this.delivered.has(value));
  }

  markDelivered({ value }: ScannedCode): void {
    this.delivered.set(value, undefined);
  }
}
