/** The repeating timer that writes a form's draft. */
export interface DraftTimer {
  /** 0 while none runs. */
  realtimeStorageTimer: ReturnType<typeof setInterval> | 0;
  /** The form is hidden on a foldable device. */
  timerPaused: boolean;
  /** The timer is to run once the pause ends. */
  timerWasRunning: boolean;
  cacheFormData(): void;
  startTimer(): void;
}

function clear(timer: DraftTimer) {
  if (timer.realtimeStorageTimer) clearInterval(timer.realtimeStorageTimer);
  timer.realtimeStorageTimer = 0;
}

/** True when the timer must not start now; it then starts when the pause ends. */
export function deferDraftTimerStart(timer: DraftTimer): boolean {
  if (timer.timerPaused) timer.timerWasRunning = true;
  return timer.timerPaused;
}

export function pauseDraftTimer(timer: DraftTimer) {
  timer.timerPaused = true;
  if (!timer.realtimeStorageTimer) return;
  timer.cacheFormData();
  clear(timer);
  timer.timerWasRunning = true;
}

export function resumeDraftTimer(timer: DraftTimer) {
  timer.timerPaused = false;
  if (timer.timerWasRunning) timer.startTimer();
}

export function stopDraftTimer(timer: DraftTimer) {
  clear(timer);
  timer.timerWasRunning = false;
}
