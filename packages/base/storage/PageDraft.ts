import { AppState, type NativeEventSubscription } from 'react-native';
import { loadStored } from './loadStored';
import { localStorage } from './localStorage';
import type { Shape } from './shapes';

interface DraftSource<Content> {
  /** Must name the company, and what the draft belongs to there. */
  getStorageKey(): string;
  isContent: Shape<Content>;
  /** Undefined if the page has nothing to keep. */
  read(): Content | undefined;
}

/** Keeps the input of a page on the device, since the system may end the app at any time. */
export class PageDraft<Content extends object> {
  private static readonly AUTO_SAVE_DELAY = 500;
  private autoSaveTimer?: ReturnType<typeof setTimeout>;
  private appState?: NativeEventSubscription;

  constructor(private readonly source: DraftSource<Content>) {}

  /** Writes once no further edit has come for half a second, or when the user leaves the app, since timers stop then. */
  autoSave(): void {
    clearTimeout(this.autoSaveTimer);
    this.autoSaveTimer = setTimeout(() => this.saveToStorage(), PageDraft.AUTO_SAVE_DELAY);
    this.appState ??= AppState.addEventListener('change', () => this.saveToStorage());
  }

  /** Writes the draft now, or removes it if the page has nothing to keep. */
  async saveToStorage(): Promise<void> {
    const data = this.source.read();
    if (!data) return this.clearStorage();
    this.cancel();
    // The storage logs a failure, and the page goes on without a draft.
    await localStorage.save({ key: this.source.getStorageKey(), data }).catch(() => {});
  }

  loadFromStorage(): Promise<Content | undefined> {
    return loadStored(this.source.getStorageKey(), this.source.isContent);
  }

  async clearStorage(): Promise<void> {
    this.cancel();
    await localStorage.remove({ key: this.source.getStorageKey() }).catch(() => {});
  }

  /** Writes what a pending save would write. */
  dispose(): void {
    if (this.autoSaveTimer) void this.saveToStorage();
  }

  private cancel() {
    clearTimeout(this.autoSaveTimer);
    this.autoSaveTimer = undefined;
    this.appState?.remove();
    this.appState = undefined;
  }
}
