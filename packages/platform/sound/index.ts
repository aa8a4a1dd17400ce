import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';
import type { SoundPlayer, SoundSource } from './types';

/** Players are kept, so that a repeated sound starts without loading. */
const players = new Map<SoundSource, AudioPlayer>();

export const soundPlayer: SoundPlayer = {
  async play(source, volume) {
    // Feedback sounds must not pause the shop's music.
    if (players.size === 0) await setAudioModeAsync({ interruptionMode: 'mixWithOthers' });
    const player = players.get(source) ?? createAudioPlayer(source);
    players.set(source, player);
    player.volume = volume;
    await player.seekTo(0);
    player.play();
  },
};
