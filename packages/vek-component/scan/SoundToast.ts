import { toast } from '@client/base/dialogs/toast';
import { scanSound } from './scanSound';

interface SoundToastOptions {
  type?: 'fail';
  /** Seconds. */
  duration?: number;
  onClose?(): void;
  /** Blocks touches on the screens below. */
  mask?: boolean;
}

const show = (message: string, { duration, onClose, mask }: SoundToastOptions = {}) =>
  toast.show(message, duration, onClose, mask);

/** Messages for users who look at the goods and not at the screen. */
export const SoundToast = {
  show(message: string, options: SoundToastOptions = {}): void {
    if (options.type === 'fail') SoundToast.fail(message, options);
    else show(message, options);
  },

  fail(message: string, options?: SoundToastOptions): void {
    scanSound.playSound(scanSound.ADD_MAT_INTERRUPT_FILE);
    show(message, options);
  },

  success(message: string, options?: SoundToastOptions): void {
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    show(message, options);
  },
};
