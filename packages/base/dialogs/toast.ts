export type ToastMark = 'loading' | 'success' | 'fail' | 'warning';

export interface ToastMessage {
  text: string;
  mark?: ToastMark;
  /** Blocks touches on the screens below. */
  blocking: boolean;
}

type Text = string | null | undefined;

const LONGEST = 5;
const SHORTEST = 2;
const SECONDS_PER_LETTER = 0.08;

/** Longer than any request timeout. Unblocks the screen if a caller forgets to dismiss the toast. */
const LONGEST_BLOCK = 60_000;

let message: ToastMessage | undefined;
let onClose: (() => void) | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
const hosts = new Set<() => void>();
/** The loading toast that `interrupt` has replaced for a moment. */
let interrupted: ToastMessage | undefined;

function update(next: ToastMessage | undefined) {
  message = next;
  for (const host of hosts) host();
}

function close() {
  clearTimeout(timer);
  const closed = onClose;
  onClose = undefined;
  interrupted = undefined;
  if (message) update(undefined);
  closed?.();
}

function expire() {
  const loading = interrupted;
  close();
  if (loading) open(loading);
}

function open(next: ToastMessage, seconds?: number, whenClosed?: () => void) {
  close();
  if (!hosts.size || !(next.text || next.mark)) {
    whenClosed?.();
    return;
  }
  onClose = whenClosed;
  update(next);
  if (next.mark === 'loading') {
    timer = setTimeout(() => update({ ...next, blocking: false }), LONGEST_BLOCK);
  } else {
    const reading = Math.min(LONGEST, Math.max(SHORTEST, next.text.length * SECONDS_PER_LETTER));
    timer = setTimeout(expire, (seconds || reading) * 1000);
  }
}

const marked =
  (mark: ToastMark) =>
  (text: Text, seconds?: number, whenClosed?: () => void): void =>
    open({ text: text ?? '', mark, blocking: false }, seconds, whenClosed);

/** One short message over the current screen, replaced by the next. Durations are in seconds. */
export const toast = {
  show: (text: Text, seconds?: number, whenClosed?: () => void, mask = false): void =>
    open({ text: text ?? '', blocking: mask }, seconds, whenClosed),

  /** Stays until `dismiss` or the next message. Blocks touches unless `mask` is false. */
  loading: (text?: Text, mask = true): void => open({ text: text ?? '', mark: 'loading', blocking: mask }),

  /** Like `show`, but a loading toast comes back afterwards, and blocks the screen meanwhile. */
  interrupt(text: Text, seconds?: number): void {
    const loading = message?.mark === 'loading' ? message : interrupted;
    open({ text: text ?? '', blocking: loading?.blocking ?? false }, seconds);
    interrupted = loading;
  },

  success: marked('success'),
  fail: marked('fail'),
  warning: marked('warning'),

  /** Closes a loading toast, but keeps a message that has replaced it. */
  dismissLoading(): void {
    if (message?.mark === 'loading') toast.dismiss();
    else if (message && interrupted) {
      interrupted = undefined;
      update({ ...message, blocking: false });
    }
  },

  isInterrupted: (): boolean => interrupted !== undefined,

  dismiss(whenClosed?: () => void): void {
    close();
    whenClosed?.();
  },
};

export const toastMessage = {
  subscribe(host: () => void) {
    hosts.add(host);
    return () => {
      hosts.delete(host);
    };
  },
  getSnapshot: () => message,
  /** Of the last message as it is drawn, in the middle of the screen. Until the first one, that of three lines. */
  height: 80,
};
