/*
 * Drives the form page of a return notice, for whichever store implements ReturnNoticeForm. Saving
 * and stocking out share a list of checks, and each runs its own extra check first. After a
 * success the page closes and the list behind it is refreshed, with an id for a single row or
 * without one for the whole list. The returned flags tell the page which buttons to offer.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { sameId } from '@client/base/util/sameId';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { Keyboard } from 'react-native';
import { fieldText } from '@/billing/billRecord';
import { changedBillChoices } from '@/billing/save/changedBillChoices';
import { checkBusinessDate, passesChecks, requireThat, type SaveCheck } from '@/billing/save/saveChecks';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { useNavigation } from '@/core/navigation/useNavigation';
import { isChangeable, type ReturnNoticeForm } from './ReturnNoticeForm';

/**
 * The interval for the guard around the stock-out, which books goods and must not run twice on a
 * double press.
 */
const PRESS_INTERVAL_MS = 1000;

interface NoticePage {
  texts: Record<'partnerChanged' | 'dateChanged' | 'noPartner', TextKey>;
  /** Run before the checks that both notices share. */
  beforeSave?: SaveCheck<ReturnNoticeForm>;
  beforeStockOut?: SaveCheck<ReturnNoticeForm>;
  /** Tells the list that one notice has changed or, without an id, that it must reload. */
  refresh(id?: string): void;
  /** Further entries of the menu. */
  actions?: MenuActions;
}

const passes = () => true;

/** Opens, saves, stocks out and voids a return notice. */
export function useReturnNoticeForm(
  store: ReturnNoticeForm,
  id: string | undefined,
  { texts, beforeSave = passes, beforeStockOut = passes, refresh, actions }: NoticePage,
) {
  const { t } = i18n;
  const navigation = useNavigation();
  useBillOpening(store, { id }, { draftQuestion: t('restoreReturnNotice') });

  // Without an id the whole list reloads, as after a save or a voiding.
  function close(changedId?: string) {
    navigation.goBack();
    refresh(changedId);
  }

  // A notice that can't be changed skips the question about its date, since a new date could not
  // be entered. The partner and the goods are required in either case.
  const checks: SaveCheck<ReturnNoticeForm>[] = [
    (form) =>
      !isChangeable(form) ||
      checkBusinessDate(form, {
        alsoSaved: true,
        confirmTitle: t('changeNoticeToToday'),
        cancleTitle: t('keepDate'),
      }),
    ({ customerItemValue }) => requireThat(Boolean(customerItemValue), texts.noPartner),
    ({ spus }) => requireThat(spus.length > 0, 'chooseGoodsFirst'),
  ];
  /** Intended: a new partner or date must be saved first, although the stock-out saves the notice, too. */
  const isAsSaved = (form: ReturnNoticeForm, key: 'dwId' | 'prodate') =>
    !form.isEdit || sameId(form.fromItemsMap.get(key)?.paramValue, fieldText(form.getModel(), key));

  const road = useSaveRoad(store, {
    checks: [beforeSave, ...checks],
    skipsSettlement: true,
    openSuccess() {
      toast.success(t('recordSaved'), 2);
      close();
    },
  });

  // The comparisons with the saved notice stand before the shared checks, so a changed partner or
  // date is reported before the question about the date comes up.
  const stockOut = useGuardedHandler(async () => {
    Keyboard.dismiss();
    const mayGoOn = await passesChecks(store, [
      beforeStockOut,
      (form) => requireThat(isAsSaved(form, 'dwId'), texts.partnerChanged),
      (form) => requireThat(isAsSaved(form, 'prodate'), texts.dateChanged),
      ...checks,
    ]);
    if (mayGoOn) await sendStockOut();
  }, PRESS_INTERVAL_MS);

  async function sendStockOut() {
    const { ok } = await runWithLoading(() => store.stockOut(), {
      success: t('operationDone'),
      // The choices after a conflict get sendStockOut and not stockOut, so a repeat from there
      // doesn't go through the checks again.
      failure: (error) => showSaveFailure(error, changedBillChoices(store, sendStockOut)),
    });
    // For a notice that was opened as new, id is undefined and the whole list reloads, because it
    // has no row for it yet.
    if (ok) return close(id);
    // A notice that had an id is in the list already, and without store.id the save itself has
    // failed. In both cases the list has nothing new to show.
    if (id || !store.id) return;
    // The new notice was saved before the failure.
    refresh();
    // The route now carries the id, so the page goes on as that of a saved notice.
    navigation.setParams({ id: store.id });
  }

  // A refusal or a failure leaves the page as it is. After a success the event reaches lists that
  // listen for it, and close refreshes the one that opened the page.
  async function cancel() {
    if (!(await askToConfirm(t('confirmVoidReturnNotice')))) return;
    const send = () => store.cancelBill({ pk: store.id });
    const { ok } = await runWithLoading(send, { success: t('operationDone'), failure: 'toast' });
    if (!ok) return;
    store.emitChanged();
    close();
  }

  const menu = store.navRightItems;
  // Stocking out a new notice saves it first, so it takes the right to save as well; for a saved
  // one the right to stock out is enough. Without menu entries onMore is undefined.
  return {
    save: road.confirm,
    canSave: isChangeable(store),
    stockOut,
    canStockOut: store.formEditable && store.hasStockOutAuth && (store.isEdit || store.hasSaveAuth),
    onMore: menu.length ? () => showBillMenu(menu, { ...actions, cancel }) : undefined,
  };
}
