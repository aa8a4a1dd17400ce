import { soundPlayer } from '@client/platform/sound';
import failure from './sounds/add_mat_failure.mp3';
import interrupt from './sounds/add_mat_interrupt.mp3';
import success from './sounds/add_mat_success.mp3';
import otherSku from './sounds/change_color_size.mp3';
import overCount from './sounds/count_out.mp3';
import statusRepeat from './sounds/status_repeat.mp3';

const FILES = {
  'add_mat_success.mp3': success,
  'add_mat_failure.mp3': failure,
  'add_mat_interrupt.mp3': interrupt,
  'count_out.mp3': overCount,
  'change_color_size.mp3': otherSku,
  'status_repeat.mp3': statusRepeat,
};
const VOLUME = 0.8;

export type ScanSoundFile = keyof typeof FILES;

/** The feedback sounds of scanning. */
export const scanSound = {
  ADD_MAT_SUCCESS_FILE: 'add_mat_success.mp3',
  ADD_MAT_FAILURE_FILE: 'add_mat_failure.mp3',
  /** A warning that needs the user's attention. */
  ADD_MAT_INTERRUPT_FILE: 'add_mat_interrupt.mp3',
  /** More pieces were scanned than the bill allows. */
  OVER_COUNT_FILE: 'count_out.mp3',
  /** The colour or size is not the one that was ordered. */
  CHANGE_COLOR_SIZE_FILE: 'change_color_size.mp3',
  /** A parcel has the status already. */
  STATUS_REPEAT_FILE: 'status_repeat.mp3',

  /** Never fails: a sound that cannot be played is logged. */
  playSound(file: ScanSoundFile): void {
    soundPlayer.play(FILES[file], VOLUME).catch((error) => kwlog(`playSound ${file}: ${error}`));
  },
} as const;
