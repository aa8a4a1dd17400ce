import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useEffect } from 'react';
import { type DraftRecord, isUnanswered } from '../draft/draftRecord';
import { type PausableForm, useDuoBillTimerPause } from './useDuoBillTimerPause';

export interface DraftForm<Draft extends DraftRecord> extends PausableForm {
  readonly id: string;
  loadCacheFormData(): Promise<Draft | undefined>;
  restoreDraft(draft: Draft): void;
  /** Names what is in a draft, so that the user knows which bill is meant. */
  describeDraft(draft: Draft): string;
  forceCleanCache(): void;
  /** Leaves the draft that was loaded on the device. The next new bill is offered another one, if there is any. */
  postponeDraft(): void;
  startTimer(): void;
  stopTimer(): void;
}

export interface DraftOffer<Draft> {
  /** Translated. A draft whose last save had no response has a question of its own. */
  question?: string;
  /** Runs after a confirmed restore; its failure is logged. */
  afterRestore?(draft: Draft): unknown;
}

interface DraftAnswers {
  /** Whether the form still shows the bill. Otherwise an answer changes nothing. */
  isCurrent(): boolean;
  /** The form has loaded the bill for which the draft was written, and its save changes that bill. */
  isEdit?: boolean;
  restore(): void;
  decline(): void;
  /** The stored draft stays. The back key does the same. */
  postpone(): void;
}

interface DraftTexts {
  question: string;
  /** Names what is in the draft. */
  content: string;
  /** The button that postpones. Absent for a loaded bill, which has one draft: new input would replace it. */
  later?: string;
}

/** Asks whether to take a draft back. */
export function askAboutDraft(
  { sent }: DraftRecord,
  { question, content, later }: DraftTexts,
  { isCurrent, isEdit, restore, decline, postpone }: DraftAnswers,
) {
  const asked = isUnanswered(sent) ? i18n.t('continueUnanswered') : question;
  const answer = (step: () => void) => () => {
    if (isCurrent()) step();
  };
  const leave = (step: () => void) =>
    answer(() => {
      step();
      // It may be stored. A user who enters it again would save a second bill.
      if (!isEdit && isUnanswered(sent)) alertHelper.alert(i18n.t('lastSaveUnanswered'));
    });
  alertHelper.alertConfirm([asked, content].filter(Boolean).join('\n'), answer(restore), leave(decline), {
    confirmTitle: i18n.t('draft.carryOn'),
    cancleTitle: i18n.t('draft.discard'),
    backTitle: later,
    onBackKey: leave(postpone),
  });
}

/**
 * Offers the stored draft of a new bill, then starts the draft timer. `asked` resolves when the question is shown, or
 * when there is no draft. After `withdraw` an answer changes nothing.
 */
export function offerDraft<Draft extends DraftRecord>(
  store: DraftForm<Draft>,
  { question = punctuate`${i18n.t('continueUnsavedBillPrefix')}？`, afterRestore }: DraftOffer<Draft> = {},
): { asked: Promise<void>; withdraw(): void } {
  let isWithdrawn = false;
  const applies = () => !isWithdrawn && !store.id;
  const startEmpty = () => {
    store.forceCleanCache();
    store.startTimer();
  };
  const restore = async (draft: Draft) => {
    try {
      store.restoreDraft(draft);
      store.startTimer();
      await afterRestore?.(draft);
    } catch (error) {
      kwlog(`kwlog:repriceMissingPricesAfterRestore:${error}`);
    }
  };

  const asked = store.loadCacheFormData().then((draft) => {
    if (!applies()) return;
    if (!draft) return startEmpty();
    const texts = { question, content: store.describeDraft(draft), later: i18n.t('draft.later') };
    askAboutDraft(draft, texts, {
      isCurrent: applies,
      restore: () => void restore(draft),
      decline: startEmpty,
      postpone() {
        store.postponeDraft();
        store.startTimer();
      },
    });
  });
  return {
    asked,
    withdraw() {
      isWithdrawn = true;
    },
  };
}

/** The draft of a bill screen: offered on mount unless `skip`, paused on a foldable device, written on unmount. */
export function useBillDataCache<Draft extends DraftRecord>(
  store: DraftForm<Draft>,
  skip = false,
  offer?: DraftOffer<Draft>,
) {
  const makeOffer = useLatestCallback(() => offerDraft(store, offer));
  useEffect(() => (skip || store.id ? undefined : makeOffer().withdraw), [store, skip, makeOffer]);
  useEffect(() => () => store.stopTimer(), [store]);
  useDuoBillTimerPause(store);
}
