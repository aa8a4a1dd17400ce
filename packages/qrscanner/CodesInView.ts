import type { ScannedCode } from '@client/platform/camera/types';

/** Decoders miss single frames, so a code has left the view only after this time without it. */
const GONE_AFTER_MS = 900;

/** Remembers which codes were delivered, so that a label held in front of the camera counts once. */
export class CodesInView {
  private readonly lastSeen = new Map<string, number>();

  /** Takes a frame's codes and returns the first one that was not delivered since it came into view. */
  update(codes: readonly ScannedCode[], now: number): ScannedCode | undefined {
    for (const [value, seen] of this.lastSeen) {
      if (codes.some((code) => code.value === value)) this.lastSeen.set(value, now);
      else if (now - seen >= GONE_AFTER_MS) this.lastSeen.delete(value);
    }
    return codes.find(({ value }) => !this.lastSeen.has(value));
  }

  markDelivered({ value }: ScannedCode, now: number): void {
    this.lastSeen.set(value, now);
  }
}
