/*
 * Runs the steps around the goods form's store: filling it on opening, saving and handling the
 * outcome, and switching a style on or off. A save passes its checks first, then leads to the
 * follow-up, to a question about a style that is stored already, or to an error report. With a
 * prefill, or when stored styles were edited, the form closes after a save; a new style leads to a
 * choice between billing and a similar style. Both choices wait for the promise that
 * handleSaveSuccess returned before they rely on the local tables.
 */
import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { Keyboard } from 'react-native';
import { BillType } from '@/billing/BillType';
import { contextOf } from '@/billing/goods/pickingParams';
import { sameValue } from '@/components/form-edit/formItem';
import { askToDropChanges } from '@/components/navigation-header/askBeforeLeaving';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import type { Navigation } from '@/core/navigation/Navigation';
import { MOST_VIDEOS } from '../media/mediaList';
import { announceGoodsChange } from './announceGoodsChange';
import type { GoodsFormParams } from './GoodsFormParams';
import { type GoodsFormStore, PartlySavedError, StoredAlreadyError } from './GoodsFormStore';
import { reportSaveError } from './reportSaveError';
import {
  buildSelvoGoodsSaveResult,
  canSaveSelvoGoods,
  type GoodsSaveResult,
  needsSelvoDictSelection,
} from './selvoGoodsRules';

const { t } = i18n;

/** What the goods form does around its store: opening, saving and what follows, enabling and disabling. */
export class GoodsFormFlow {
  private readonly dbSvc = container.resolve(DBSyncSvc);

  constructor(
    private readonly store: GoodsFormStore,
    private readonly params: GoodsFormParams,
    private readonly navigation: Pick<Navigation, 'push' | 'goBack' | 'canGoBack'>,
    private readonly scrollToTop: () => void,
  ) {}

  /**
   * The order matters: the prefill is applied after markUnchanged, so that mark does not cover the
   * prefilled values. The draft is offered last and not awaited, so opening is complete while the
   * offer may still be showing.
   */
  readonly open = async (): Promise<void> => {
    await this.store.open(this.params);
    this.store.markUnchanged();
    await this.applySelvoPrefill();
    if (!this.params.rows) void this.store.draft?.offer();
  };

  /** Keeps a new style in case the app ends. Call the returned function when the page closes. */
  keepDraft(): (() => void) | undefined {
    const { id, ids, selvoPrefill } = this.params;
    // Forms that edit stored styles or start from a prefill keep no draft, and the caller then
    // gets undefined instead of a function to call.
    return id || ids || selvoPrefill ? undefined : this.store.keepDraft();
  }

  private get hasColorsAndSizes(): boolean {
    return this.store.rowsMap.has('colorids') && this.store.rowsMap.has('sizeids');
  }

  /**
   * Fills in the code and name, then tries to match the wanted colour and size by name in the
   * local tables. Does nothing without a prefill.
   */
  private async applySelvoPrefill(): Promise<void> {
    const { store } = this;
    const { selvoPrefill } = this.params;
    if (!selvoPrefill) return;
    const { code, name, colorName, sizeName } = selvoPrefill;
    store.handleInputForItem('code', code);
    store.updateItemPropsForKey('name', sameValue(name));
    // A form that lacks either row takes only the code and name; save skips its colour and size
    // check under the same condition.
    if (!this.hasColorsAndSizes) return;

    // A matched entry fills the row with its name and its sid as text. Without a usable match only
    // the hint with the wanted name is set, so the user has to choose.
    const preselect = (key: string, prop: string, wanted: string, entry?: { sid: Id; name: string }) =>
      store.updateItemPropsForKey(
        key,
        needsSelvoDictSelection(entry)
          ? { subTitle: t('selvoGoodsDictHint', { name: wanted, prop }) }
          : { value: entry.name, paramValue: String(entry.sid), subTitle: t('selvoGoodsAutoSelected') },
      );
    const dao = container.resolve(ColorSizeDao);
    const [color, size] = await Promise.all([
      dao.getColorItemByName(colorName),
      dao.getSizeItemByName(sizeName),
    ]);
    preselect('colorids', store.colorPropName, colorName, color);
    preselect('sizeids', store.sizePropName, sizeName, size);
  }

  /**
   * With mayChange the store may overwrite the style that it saved earlier; only the answer to
   * askWhatIsMeant passes true. The checks below run again on that second pass.
   */
  async save(mayChange = false): Promise<void> {
    const { store } = this;
    Keyboard.dismiss();
    const isAllowed = canSaveSelvoGoods(
      this.params.selvoPrefill,
      store.textOf('colorids'),
      store.textOf('sizeids'),
    );
    // Both refusals return before the store is called, so nothing is sent and the form keeps its
    // entries.
    if (this.hasColorsAndSizes && !isAllowed) return toast.show(t('selvoGoodsSaveBlocked'));
    if (store.media.videos.length > MOST_VIDEOS) return toast.show(t('tooManyVideos'), 1);

    const outcome = await runWithLoading(() => store.save(mayChange), {
      success: t('recordSaved'),
      // A style that is stored already is a question for the user, not a failure to report.
      failure: (error) =>
        error instanceof StoredAlreadyError ? this.askWhatIsMeant(error) : reportSaveError(error),
    });
    // After a partial save the change is still announced, but onSaveSuccess is not called, the
    // form stays open and no next step is offered. Other errors change nothing here.
    if (outcome.ok) this.onSaved(outcome.value);
    else if (outcome.error instanceof PartlySavedError) this.handleSaveSuccess();
  }

  /** A new form keeps the style that it has saved, so the user may have typed the next one over it. */
  private askWhatIsMeant({ message, storedLabel }: StoredAlreadyError): void {
    const options = [t('_goodsForm.changeStored', { name: storedLabel }), t('_goodsForm.add')];
    actionSheet.showActionSheetWithOptions(
      { title: message, options, cancelText: t('cancel') },
      async (index) => {
        if (index === 0) return this.save(true);
        // Cancelling leaves the form as it was. Choosing the new style only turns the form into a
        // copy; the user checks it and saves again.
        if (index !== 1) return;
        await this.store.setupFormCopy();
        this.scrollToTop();
        toast.show(t('_goodsForm.checkCopy'));
      },
    );
  }

  private onSaved(saved: GoodsSaveResult): void {
    const { store } = this;
    const { selvoPrefill, onSaveSuccess } = this.params;
    this.scrollToTop();
    // With a prefill the callback is held back here, because the next line calls it directly with
    // the result. Passing it in both places would call it twice.
    const synchronised = this.handleSaveSuccess(selvoPrefill ? undefined : onSaveSuccess);
    if (selvoPrefill) onSaveSuccess?.(buildSelvoGoodsSaveResult(selvoPrefill, saved) ?? undefined);
    // Only a form that created a style without a prefill stays open, and it offers the next step
    // while the local tables may still be catching up.
    if (selvoPrefill || store.model || store.ids) this.close();
    else this.offerNextStep(saved.val, synchronised);
  }

  private offerNextStep(styleid: string, synchronised: Promise<void>): void {
    const { store } = this;
    actionSheet.showActionSheetWithOptions(
      { options: [t('_billing._billingButton.gotoBilling'), t('addSimilarStyle')], cancelText: t('cancel') },
      async (index) => {
        if (index === 0) await this.gotoBilling(styleid, synchronised);
        if (index !== 1) return;
        // The copy is set up before the wait, so the user sees the new form at once and only the
        // check of its code comes later.
        await store.setupFormCopy();
        // The number is known to be taken only once the local table has the saved style.
        await synchronised;
        await store.checkHasSameStyleCode(store.textOf('code'));
      },
    );
  }

  /**
   * The returned promise settles the question of when the local tables are up to date; callers
   * that do not read those tables ignore it.
   */
  private handleSaveSuccess(onSynchronised?: () => void): Promise<void> {
    this.store.markUnchanged();
    return announceGoodsChange(this.store.model?.pk, onSynchronised);
  }

  /** Opens the colour and size page of a new style, which reads its SKUs and prices from the local tables. */
  private async gotoBilling(styleid: string, synchronised: Promise<void>): Promise<void> {
    const { store } = this;
    const { billType = BillType.Sale, isFormSelectMats, backToSelectMatsHandler } = this.params;
    const { ok } = await runWithLoading(async () => {
      await synchronised;
      // If the style is still absent after the wait, its two tables are synchronised explicitly. A
      // failure in here makes ok false, and the page is not opened.
      const goods = await store.goodsDao.getGoodsWithID(styleid);
      kwlog(`kwlog:gotoBilling:pk${styleid}:goods:${JSON.stringify(goods ?? {})}`);
      if (!goods) await this.dbSvc.syncDataWithTypes(['dres_style', 'dres_style_detail']);
    });
    if (!ok) return;
    this.navigation.push('SelectMatDetail', {
      ...contextOf(this.params),
      billType,
      styleid,
      // The pad's bill form is no picking list, but it wants the lines too, not a second bill.
      needPushBilling: !isFormSelectMats && !backToSelectMatsHandler,
      isFromGoodsAdd: true,
      localFirstImage: store.media.uploadQueueStore.firstLocalImage(styleid),
      completeHanlder: (lines) => {
        // Without a handler and outside horizontal mode the form stays where it is. Otherwise it
        // closes first, and then the handler, if there is one, receives the lines.
        if (!backToSelectMatsHandler && !store.userStore.horizontalMode) return;
        this.close();
        backToSelectMatsHandler?.(lines);
      },
    });
  }

  /**
   * Asks about unsaved changes first, since the form closes afterwards. Disabling needs a second
   * confirmation, enabling does not.
   */
  async handleChangeEnableState(): Promise<void> {
    const { store } = this;
    const isDisabled = store.model?.delflag === '1';
    if (!(await askToDropChanges(store))) return;
    if (!isDisabled && !(await askToConfirm(t('confirmDisableGoods')))) return;
    const { ok } = await runWithLoading(() => (isDisabled ? store.enableGoods() : store.disableGoods()), {
      success: t(isDisabled ? 'goodsEnabled' : 'goodsDisabled'),
    });
    // On failure the form stays open and the handler is not told. On success the form is marked
    // unchanged before it closes.
    if (!ok) return;
    this.handleSaveSuccess();
    this.params.enableStateChangeHandler?.(store.id);
    this.close();
  }

  /**
   * Does nothing when there is no page to go back to.
   */
  private close(): void {
    if (this.navigation.canGoBack()) this.navigation.goBack();
  }
}
