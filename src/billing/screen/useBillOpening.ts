import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { runInAction } from 'mobx';
import { useEffect, useReducer, useRef } from 'react';
import { AppState } from 'react-native';
import { SyncSvc } from '@/core/sync/SyncSvc';
import { useWhenFocused } from '@/hooks/useWhenFocused';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { BillLine } from '../lines/billLine';
import type { BillFormParams } from './BillFormParams';
import { askAboutDraft, offerDraft } from './useBillDataCache';
import { useDuoBillTimerPause } from './useDuoBillTimerPause';
import { useShopMove } from './useShopMove';

export interface OpeningSteps {
  /** Loads a saved bill into the form. Default: `loadForm` of the store. */
  load?(): Promise<unknown>;
  /** The question whether to take the stored draft back; translated. */
  draftQuestion?: string;
  /**
   * Puts the route's lines into the new bill, and prices them. Default: they keep their prices, but copied lines take
   * the transfer price on a bill that has it.
   */
  takeLines?(lines: readonly BillLine[]): unknown;
  /** Runs for every new bill, after its lines are in and before its draft is offered. */
  afterNew?(): unknown;
  /** Runs when a bill from the pending list has loaded. */
  afterPendingLoaded?(): unknown;
}

/** A failure of a form's own step leaves the bill as it is. */
async function logged(name: string, step: () => unknown): Promise<void> {
  try {
    await step();
  } catch (error) {
    kwlog(`${name}: ${error}`);
  }
}

interface Opened {
  /** Resolves when a new bill has offered its draft. */
  asked?: Promise<void>;
  /** The screen shows another bill, or has closed. */
  withdraw(): void;
}

/** Offers what the user has left on a loaded bill, and starts the draft timer. `goOn` runs if the bill stays as it is. */
async function offerInput(store: CoreBillFormStore, isCurrent: () => boolean, goOn: () => void) {
  const draft = await store.loadCacheFormData();
  if (!isCurrent()) return;
  const starting = (step: () => void) => () => {
    step();
    store.startTimer();
  };
  if (!draft) return starting(goOn)();
  const texts = { question: i18n.t('continueUnsavedBill'), content: store.describeDraft(draft) };
  askAboutDraft(draft, texts, {
    isCurrent,
    isEdit: store.isEdit,
    restore: starting(() => {
      store.resume(draft);
      if (!store.keepsInput)
        void logged('repriceMissingPrices', () => store.repriceMissingPricesAfterRestore());
    }),
    decline: starting(() => {
      store.forceCleanCache();
      goOn();
    }),
    postpone: starting(() => {
      // Input on this bill takes the place of the stored draft.
      store.draft.replaceFound();
      goOn();
    }),
  });
}

function openSaved(
  store: CoreBillFormStore,
  isPending: boolean,
  steps: OpeningSteps,
  retry: () => void,
): Opened {
  let isCurrent = true;
  const work = async () => {
    await (steps.load?.() ?? store.loadForm());
    if (store.useByGroup) await store.initSkuNumberOfGroup();
  };
  const failure = (error: Error) => {
    if (!isCurrent) return;
    // The bill is there, and only something that belongs to it is missing.
    if (store.formModel) return alertHelper.alert(error);
    runInAction(() => {
      store.openingFailure = { message: error.message, retry };
    });
  };
  void runWithLoading(work, { failure }).then(async () => {
    if (!store.formModel || !isCurrent) return;
    store.setShowConfirm(true);
    if (!isPending && !store.keepsInput) return;
    store.initLocalCache();
    const goOn = () => isPending && void logged('afterPendingLoaded', () => steps.afterPendingLoaded?.());
    await offerInput(store, () => isCurrent, goOn);
  });
  return {
    withdraw() {
      isCurrent = false;
    },
  };
}

function takeOver(
  store: CoreBillFormStore,
  { skus = [], isFromCopy, selvo }: BillFormParams,
  steps: OpeningSteps,
): Promise<void> {
  async function takeAsTheyAre(lines: readonly BillLine[]) {
    store.setSelvo(selvo);
    await store.setOnlySkus(lines, isFromCopy);
    // The lines of a partner's bill have no prices.
    if ((isFromCopy || selvo) && store.pricing.prices === 'transfer') await store.prices.takeListPrices();
    store.handleTotalSumToPayway();
  }
  const { takeLines = takeAsTheyAre } = steps;
  if (isFromCopy) store.prices.noteFormerPartner();
  const taken = logged('takeLines', () => takeLines(skus));
  store.startTimer();
  return taken;
}

function openNew(
  store: CoreBillFormStore,
  params: BillFormParams,
  steps: OpeningSteps,
  whenFocused: () => Promise<void>,
): Opened | undefined {
  const { skus = [], isFromCopy, selvo, isPicked = false } = params;
  const taken = skus.length ? takeOver(store, params, steps) : undefined;
  const prepared = logged('afterNew', () => steps.afterNew?.());
  // Lines that are nowhere else are input.
  const lines = (isFromCopy && !selvo) || isPicked ? skus : [];
  void store.input.noteFilledIn({ lines, isPicked }, Promise.all([taken, prepared]));
  if (taken) return undefined;
  let isOpen = true;
  let offer: Opened | undefined;
  // After a save this bill opens behind the success page, where the question would seem to be about the saved bill.
  const asked = whenFocused().then(() => {
    if (!isOpen) return undefined;
    offer = offerDraft(store, {
      question: steps.draftQuestion ?? i18n.t('continueUnsavedBill'),
      afterRestore: () => store.repriceMissingPricesAfterRestore(),
    });
    return offer.asked;
  });
  return {
    asked,
    withdraw() {
      isOpen = false;
      offer?.withdraw();
    },
  };
}

/**
 * Opens what the route names: a saved or pending bill, handed-over lines, or a new bill with its draft. It opens
 * again when those parameters change; only a new `nonce` hands its lines to the bill that is open. If a saved bill can't be
 * loaded, the page offers another try in place of the form. The draft is written when the screen closes.
 */
export function useBillOpening(
  store: CoreBillFormStore,
  params: BillFormParams = {},
  steps: OpeningSteps = {},
) {
  const id = (!params.isFromCopy && params.id) || '';
  const { nonce } = params;
  const lines = params.skus?.length ? params.skus : undefined;
  const openedNonce = useRef(nonce);
  const whenFocused = useWhenFocused();
  const [attempt, retry] = useReducer((count: number) => count + 1, 0);
  const open = useLatestCallback(() => {
    const isHandOver = !id && nonce !== undefined && nonce !== openedNonce.current;
    openedNonce.current = nonce;
    if (isHandOver) return void takeOver(store, params, steps);
    const isPending = Boolean(id && (params.isFromPending || params.pendingBill));
    store.draft.disarm();
    runInAction(() => {
      store.setID(id);
      store.setModel(null);
      store.isFromPending = isPending;
      store.openingFailure = undefined;
      // A bill that failed to load must not be saved as a new one.
      store.setShowConfirm(!id);
    });
    return id ? openSaved(store, isPending, steps, retry) : openNew(store, params, steps, whenFocused);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of these parameters names another bill
  useEffect(() => {
    let isOpen = true;
    let opened: Opened | undefined;
    const start = async () => {
      if (isOpen) opened = open() ?? undefined;
      await opened?.asked;
    };
    const failure = (error: Error) => {
      if (!isOpen) return;
      runInAction(() => {
        store.openingFailure = { message: error.message, retry };
      });
    };
    // Right after the start of the app or a change of shop, a form would be built without the user's accounts and rights.
    const awaited = container.resolve(SyncSvc).awaitShopData();
    const started = awaited
      ? runWithLoading(() => awaited, { failure }).then(({ ok }) => (ok ? start() : undefined))
      : start();
    const opening = started.finally(() => {
      if (store.opening === opening) store.opening = undefined;
    });
    store.opening = opening;
    return () => {
      isOpen = false;
      opened?.withdraw();
      store.stopTimer();
    };
  }, [store, open, id, params.key, lines, params.customerItem, params.dwItem, nonce, attempt]);
  useDuoBillTimerPause(store);
  useShopMove(store);

  // Timers stop in the background, where the system may kill the app.
  useEffect(() => {
    const subscription = AppState.addEventListener('change', () => store.draft.flush());
    return () => subscription.remove();
  }, [store]);
}
