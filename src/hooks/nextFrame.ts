import { afterNextFrame } from './afterNextFrame';

/** Resolves once the next frame is painted. */
export const nextFrame = (): Promise<void> => new Promise((resolve) => void afterNextFrame(resolve));
