/*
 * Plays sounds in a browser with one kept audio element per source, so a repeat rewinds that
 * element instead of overlapping.
 */
import type { SoundPlayer, SoundSource } from './types';

const players = new Map<SoundSource, HTMLAudioElement>();

export const soundPlayer: SoundPlayer = {
  async play(source, volume) {
    const player = players.get(source) ?? new Audio(String(source));
    players.set(source, player);
    player.volume = volume;
    player.currentTime = 0;
    // Rejects if the browser blocks playback.
    await player.play();
  },
};
