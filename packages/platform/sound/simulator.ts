import type { SoundPlayer, SoundSource } from './types';

class SoundSimulator implements SoundPlayer {
  /** Under Jest a sound file's import is its file name. */
  played: SoundSource[] = [];

  async play(source: SoundSource) {
    this.played.push(source);
  }
}

export const soundPlayer = new SoundSimulator();
