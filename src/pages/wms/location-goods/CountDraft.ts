import type { UnansweredSave } from '@client/base/request/Submission';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isNumber, isText, listOf, recordOf } from '@client/base/storage/shapes';
import type { Id } from '@client/contract/session';
import type { UserStore } from '@/core/session/UserStore';
import { type LocationRow, markOf, type NamedLocation } from './locationRow';

export interface CountDraftContent {
  inventoryLocat?: NamedLocation;
  remark: string;
  shoppingCarList: readonly LocationRow[];
  stockVersion?: Id;
  /** Those of the form's `Submission`. */
  hashkey?: string;
  unanswered?: readonly UnansweredSave[];
}

interface StoredDraft extends CountDraftContent {
  /** The company, since another one may have a warehouse with the same id. */
  epid: string;
  timestamp: number;
}

const isDraft = recordOf<StoredDraft>({
  epid: isText,
  remark: isText,
  shoppingCarList: listOf<LocationRow>(recordOf()),
  timestamp: isNumber,
});

/** The last save of the count had no response, so it may be stored. */
export function isUnanswered({ inventoryLocat, shoppingCarList, unanswered = [] }: CountDraftContent) {
  const marks = shoppingCarList.map((row) => markOf(inventoryLocat?.id, row));
  return unanswered.some((save) => !save.addedPk && save.marks.some((mark) => marks.includes(mark)));
}

/** Keeps an unsaved count on the device. There is one for each warehouse. */
export class CountDraft {
  static readonly AUTO_SAVE_DELAY = 500;
  private autoSaveTimer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly userStore: UserStore,
    private readonly read: () => CountDraftContent,
  ) {}

  getStorageKey(): string {
    return `STOCK&INVENTORY&DRAFT&${this.userStore.user?.invid ?? 'unknown'}`;
  }

  /** Writes once, when no further edit has come for half a second. */
  autoSave(): void {
    clearTimeout(this.autoSaveTimer);
    this.autoSaveTimer = setTimeout(() => this.saveToStorage(), CountDraft.AUTO_SAVE_DELAY);
  }

  /** Writes the draft now. Without counted goods an older draft stays. */
  async saveToStorage(): Promise<void> {
    this.cancel();
    const content = this.read();
    if (!content.shoppingCarList.length) return;
    const draft: StoredDraft = { ...content, epid: String(this.userStore.epid), timestamp: Date.now() };
    // The storage logs a failure, and the count goes on without a draft.
    await localStorage.save({ key: this.getStorageKey(), data: draft }).catch(() => {});
  }

  /** The draft of this company's warehouse, if goods were counted. */
  async loadFromStorage(): Promise<CountDraftContent | undefined> {
    const draft = await loadStored(this.getStorageKey(), isDraft);
    const isOwn = draft?.epid === String(this.userStore.epid);
    return isOwn && draft?.shoppingCarList.length ? draft : undefined;
  }

  async clearStorage(): Promise<void> {
    this.cancel();
    await localStorage.remove({ key: this.getStorageKey() }).catch(() => {});
  }

  /** Writes what a pending save would write. */
  dispose(): void {
    if (this.autoSaveTimer) void this.saveToStorage();
  }

  private cancel() {
    clearTimeout(this.autoSaveTimer);
    this.autoSaveTimer = undefined;
  }
}
