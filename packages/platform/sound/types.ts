/** A bundled sound file, as its import gives it: an asset id on Android, a URL in a browser. */
export type SoundSource = number | string;

export interface SoundPlayer {
  /** Plays a short sound from its start, restarting it if it is still playing. `volume` is from 0 to 1. */
  play(source: SoundSource, volume: number): Promise<void>;
}
