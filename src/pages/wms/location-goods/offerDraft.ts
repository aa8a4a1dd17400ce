import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { isUnanswered } from './LocationDraft';
import type { LocationGoodsStore } from './LocationGoodsStore';

/** Asks whether to carry on with what was entered on a new form before the app was closed. */
export async function offerDraft(store: LocationGoodsStore) {
  const draft = await store.loadDraft();
  // The user was faster.
  if (!draft || store.shoppingCarList.length) return;
  const { inventoryLocat, offLocat, onLocat } = draft;
  const names = [inventoryLocat, offLocat, onLocat].flatMap((location) => location?.name ?? []);
  const question = i18n.t(isUnanswered(draft) ? 'continueUnanswered' : 'continueEntries');
  const restore = () => {
    store.restore(draft);
    return Promise.all([store.reload(), store.loadChosen()]);
  };
  alertHelper.alertConfirm(
    [question, ...(names.length ? [names.join(' → ')] : [])].join('\n'),
    restore,
    () => store.draft.clearStorage(),
    {
      confirmTitle: i18n.t('draft.carryOn'),
      cancleTitle: i18n.t('draft.discard'),
      // The draft stays for the next time.
      onBackKey() {},
    },
  );
}
