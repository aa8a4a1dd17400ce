/*
 * Imitates an audio player whose controls do nothing and whose volume is a plain field.
 */
import { SharedObject } from '../native/expo/sharedObjects';

class AudioPlayer extends SharedObject {
  volume = 1;
  async seekTo(): Promise<void> {}
  play(): void {}
  pause(): void {}
  replace(): void {}
}

/** Plays nothing. */
export const sound = { AudioPlayer, async setAudioModeAsync() {} };
