/*
 * Builds the functions that run when a batch action is chosen for the checked rows of the goods
 * list. Style ids travel as one comma-separated string, either to a page or sheet that reports
 * back through a callback, or to a store request behind a loading indicator. The first kind
 * settles a promise that the store's uncheckAfter waits on. Enabling, disabling and catalogue
 * changes instead take rows out of a list that is filtered by the value just changed. The handlers
 * keep no state and read the checked rows when they are called.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { sharePictures } from '@/components/image-view/exportPictures';
import { DocSvc } from '@/core/documents/DocSvc';
import type { Navigation } from '@/core/navigation/Navigation';
import { show as showAdjustSheet } from '../batch-adjust/GoodsBatchAdjusrPriceDiscountView';
import { announceGoodsChange } from '../form/announceGoodsChange';
import { type GoodsListStore, idsOf, StyleFlag } from './GoodsListStore';
import type { BatchActionKey } from './listOptions';

const { t } = i18n;
const HINT_SECONDS = 2;

/** What each batch action does with the checked styles. `reload` loads the list from its first page. */
export function batchHandlers(
  store: GoodsListStore,
  navigation: Pick<Navigation, 'navigate'>,
  reload: () => void,
): Record<BatchActionKey, () => unknown> {
  const checkedWith = (flag: string) => store.checkedRows.filter((row) => row.flag === flag);

  // The ids are read when the returned function runs, not when the table is built, so a handler
  // sees the current selection. With nothing checked, idsOf gives an empty string and the hint is
  // shown instead of running the action.
  const withChecked = (run: (ids: string) => unknown) => () => {
    const ids = idsOf(store.checkedRows);
    return ids ? run(ids) : toast.show(t('selectedHintPrefixSomeOne', { name: t('goods') }), HINT_SECONDS);
  };

  /** Starts an action that calls `done` once it has succeeded, on another page for example. */
  const start = (ids: string, action: (done: () => void) => void) =>
    void store.uncheckAfter(new Promise<void>(action), ids);

  /** Removes the rows if the list is filtered by the value that they no longer have. */
  function dropIfFiltered(ids: string, key: string, oldValue: string) {
    // After disabling, for example, rows leave only a list whose flag filter is StyleFlag.enabled;
    // under another filter, or none, they stay.
    if (store.filterStore.getFilterParam()[key] !== oldValue) return;
    store.removeModelForID(ids);
    // Paging can make up for less than a page of removed rows.
    if (store.rows.length && ids.split(',').length < store.pageSize) return;
    // With a pageSize of 20, removing 5 rows while others remain has returned above. Removing 20,
    // or the last rows shown, gets here and starts the list again.
    store.checkAll(false);
    reload();
  }

  /** Resolves to the ids of the checked styles with that flag once the user has agreed, and otherwise to "". */
  async function confirmedIds(flag: string, action: string, hint: string): Promise<string> {
    // Declining ends quietly, while agreeing without a suitable row shows the hint. Both give an
    // empty string, which the callers take as the sign to stop.
    if (!(await askToConfirm(punctuate`${t('confirm')}${action}？`))) return '';
    const ids = idsOf(checkedWith(flag));
    if (!ids) toast.show(hint);
    return ids;
  }

  async function upToCloud(up: boolean, ids: string) {
    const success = t(up ? 'addedToCatalogue' : '_goodsList.unlistedDone');
    const { ok } = await runWithLoading(() => store.marketGoodsToCloudBill(up, ids), { success });
    // The old value is the opposite of the new state: listing passes '0', so rows vanish from a
    // list filtered by '0'. A failed request leaves the rows alone.
    if (ok) dropIfFiltered(ids, 'cloudBillState', up ? '0' : '1');
  }

  return {
    printBarCode: withChecked((ids) =>
      start(ids, (onPrinted) =>
        navigation.navigate('PrintBarCodeBatch', { styleIds: ids.split(','), onPrinted }),
      ),
    ),

    editProperty: withChecked((ids) =>
      start(ids, (onSaveSuccess) => navigation.navigate('GoodsForm', { ids, onSaveSuccess })),
    ),

    syncToMicroMall: withChecked(() =>
      runWithLoading(() => store.goodsSyncToMicroMall(), { success: t('operateSuccess') }),
    ),

    resetBarCode: withChecked(() =>
      alertHelper.alertConfirm(t('_goodsList.askResetBarcodes'), () =>
        runWithLoading(() => store.batchResetBarCode(), { success: t('operateSuccess') }),
      ),
    ),

    adjustPrice: withChecked((styleids) =>
      start(styleids, (done) =>
        showAdjustSheet({
          styleids,
          navigation,
          completeHandler() {
            // Settles the promise held by uncheckAfter first; the announcement is then sent
            // without waiting for it.
            done();
            void announceGoodsChange();
          },
        }),
      ),
    ),

    share() {
      const docSvc = container.resolve(DocSvc);
      // A row without a picture adds nothing and the others add one URL each, so three rows of
      // which one has no picture give two URLs.
      const urls = store.checkedRows.flatMap(
        ({ fileid }) => docSvc.getFirstBigImageURLFromDocIDs(fileid) || [],
      );
      if (urls.length) start(idsOf(store.checkedRows), (onShared) => sharePictures(urls, onShared));
      else toast.show(t('selectGoodsWithPictures'), HINT_SECONDS);
    },

    async enable() {
      const ids = await confirmedIds(StyleFlag.disabled, t('enable'), t('selectDisabledGoods'));
      if (!ids) return;
      const { ok, value } = await runWithLoading(() => store.enableBatch(ids), {
        success: t('goodsEnabled'),
      });
      if (!ok) return;
      dropIfFiltered(ids, 'flag', StyleFlag.disabled);
      // The ids were captured before the rows could be dropped from the list, so the catalogue
      // question still covers all the styles just enabled.
      if (value.needCloudBillUp) alertHelper.alertConfirm(t('cloudBillUpPrompt'), () => upToCloud(true, ids));
    },

    async disable() {
      const ids = await confirmedIds(StyleFlag.enabled, t('disableStop'), t('selectGoodsInUse'));
      if (!ids) return;
      const { ok } = await runWithLoading(() => store.disableBatch(ids), { success: t('goodsDisabled') });
      if (ok) dropIfFiltered(ids, 'flag', StyleFlag.enabled);
    },

    /** Disabled styles are named in a question and then left out. */
    async cloudBillUp() {
      const disabled = checkedWith(StyleFlag.disabled);
      // Leaves out disabled rows rather than picking enabled ones, so a row with some other flag
      // would go along. If only disabled rows are checked, nothing is left and the hint below
      // appears.
      const ids = idsOf(store.checkedRows.filter((row) => !disabled.includes(row)));
      if (!ids) return toast.show(t('selectGoodsInUseToUpload'));
      const question = t('existDisableGoods', { name: disabled.map(({ code }) => code).join(',') });
      const buttons = { confirmTitle: t('continueCatalogueUpload'), cancleTitle: t('cancelButton') };
      // Without disabled rows the question is skipped and the upload starts at once.
      if (!disabled.length || (await askToConfirm(question, buttons))) await upToCloud(true, ids);
    },

    cloudBillDown: withChecked((ids) => upToCloud(false, ids)),
  };
}
