/*
 * Keeps the state of one match and carries it from a bill's code to an own bill form. `open`
 * resets everything and `load` fills `details`; afterwards the answers of the service replace
 * single rows, while `sessionRels` gathers the user's choices and `removed` holds the keys of
 * discarded rows. The counts, the export gate and the shown rows are derived from `details` and
 * `removed`. An export checks the local goods, stores the relations and only then navigates. Work
 * that may outlast its match compares the `code` it started with to `this.code`, or asks
 * `previews`, and drops its result if another match has begun.
 */
import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberOf } from '@client/base/math/numberOf';
import { KWError } from '@client/base/request/KWError';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { localStorage } from '@client/base/storage/localStorage';
import { isIdSet } from '@client/base/util/isIdSet';
import type { GoodsQuery } from '@client/contract/selectMats';
import {
  type SelvoDetail,
  type SelvoPreview,
  SelvoRefusal,
  type SelvoRelation,
  type SelvoSource,
} from '@client/contract/selvo';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import { extractStyleIds } from '@/billing/selvoUtils';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { master_dispatch, master_get_root_state, master_navigate } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { clearAppCache } from '@/core/sync/clearAppCache';
import type { SelvoGoodsSaveResult } from '@/pages/goods-flow/form/selvoGoodsRules';
import { loadColorSizeOptions, optionsWithIds } from './colorSizeOptions';
import {
  buildCommitRelsParams,
  buildExportSkus,
  collectSelvoExportStyleIds,
  type ExportTerms,
  mergeSessionRel,
} from './exportLines';
import { type ExportTarget, exportTargets } from './exportTargets';
import { ensureSelvoLocalGoods, SELVO_LOCAL_SYNC_TYPES } from './localGoodsGuard';
import {
  buildSelvoReopenNavigateAction,
  classifySelvoExportTarget,
  commitRelsUnlessExportBlocked,
  findOpenBillRoute,
} from './openBillForm';
import {
  buildRelListRows,
  type ColorSizeOptions,
  decideRelateAfterCreateGoods,
  findPreselectedSid,
  mapSearchResultToStyleForSkuExpand,
  type PickerRow,
  resolveColorSheetOptions,
  type SelvoOption,
  type StyleForSkuExpand,
} from './pickerRows';
import { SelvoApi } from './SelvoApi';
import {
  applySkuRelRow,
  computeStats,
  getExportGate,
  isPending,
  needsColorSheetAfterRelate,
  type OwnStyle,
  ownStyleOf,
  type RemovedRows,
  type SelvoActionKey,
} from './selvoRows';
import { showColorSizeModal } from './showColorSizeModal';
import { showSelvoGoodsUnsyncedDialog } from './showSelvoGoodsUnsyncedDialog';
import { showSelvoRelSelectModal } from './showSelvoRelSelectModal';

/**
 * Removed rows appear under "removed" alone, so "all" means all that are kept, and "pending" is
 * the part of those for which `isPending` holds.
 */
export type SelvoTab = 'all' | 'pending' | 'removed';

/** "change": the row is matched already. "candidates": only the styles that the service proposes. */
export type RelSelectMode = 'change' | 'search' | 'candidates';

export interface RelSelectProps {
  detail: SelvoDetail;
  mode: RelSelectMode;
}

/**
 * With "colorPending" the relation is recorded, but the sheet for colour and size has been opened
 * to complete it. "error" also covers an answer that came after another bill was opened.
 */
export type RelateResult = 'matched' | 'colorPending' | 'error';

/**
 * Also the measure for further pages: see `searchLocalStyles`.
 */
export const SELVO_SEARCH_PAGE_SIZE = 20;

const STORAGE_KEY = 'SelvoLastExportBillType';

/**
 * Looked up by the text of an error's id or code. Whatever is not listed here gets the general
 * text that offers a retry.
 */
const errorTexts: Record<string, TextKey> = {
  [SelvoRefusal.disabled]: 'selvoErrorDisabled',
  [SelvoRefusal.notFound]: 'selvoErrorNotFound',
  [SelvoRefusal.foreign]: 'selvoErrorForeign',
};

const buildGoodChooseListParams = (invid: Id | undefined, keyword: string): GoodsQuery => ({
  flag: '0',
  invid,
  stylename: keyword,
});

/**
 * Pairs by position. An id without a name stays selectable with an empty one: ids 5 and 6 with the
 * single name "Red" give 5 "Red" and 6 "".
 */
const zipOptions = (sids: readonly string[], names: readonly string[]): SelvoOption[] =>
  sids.map((sid, index) => ({ sid, name: names[index] ?? '' }));

/**
 * A rejection still reaches the caller, after the indicator is gone, so each caller decides
 * whether to show it or to go on.
 */
async function behindLoading<Value>(work: () => Promise<Value>): Promise<Value> {
  toast.loading();
  try {
    return await work();
  } finally {
    toast.dismissLoading();
  }
}

/** Matches the lines of a partner's bill to own goods, and hands them to an own bill. */
@injectable()
export class SelvoMatchStore {
  @observable loading = false;
  /** Key of the text that explains the last failed load. */
  @observable errorKey: TextKey | null = null;
  @observable.ref src?: SelvoSource;
  /**
   * Observed by reference, as are the fields around it: changing the array or a row in place would
   * not update the views, so each change assigns a new array.
   */
  @observable.ref details: SelvoDetail[] = [];
  /**
   * Holds row keys, not rows, so a row stays removed when an answer of the service replaces its
   * object.
   */
  @observable.ref removed: RemovedRows = new Set();
  @observable activeTab: SelvoTab = 'all';
  @observable.ref specialSkipped: SelvoPreview['specialSkipped'];
  @observable lastSelectedBillTypeKey?: string;
  /** An export is running, or has succeeded. */
  @observable committing = false;

  /**
   * Also identifies the match: asynchronous steps remember it and compare it when they resume.
   */
  code = '';
  /** What the user has related in this match. */
  sessionRels: readonly SelvoRelation[] = [];
  /** The picker to show again when the goods form is left without saving. */
  relSelectReopenSnapshot?: RelSelectProps;

  /**
   * Tells a `load` whether a later one has started since.
   */
  private readonly previews = new LatestRequest();

  constructor(
    private readonly selvoApi: SelvoApi,
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly selectMatsApi: SelectMatsApi,
    private readonly goodsDao: GoodsDao,
    private readonly bizParamsStore: BizParamsStore,
    private readonly dbSvc: DBSyncSvc,
  ) {
    // The decorators above take effect only through this call.
    makeObservable(this);
  }

  @computed get stats() {
    return computeStats(this.details, this.removed);
  }

  /**
   * Rests on the counts alone, so removing or restoring a row can change it just as matching one
   * can.
   */
  @computed get exportGate() {
    return getExportGate(this.stats);
  }

  /** The bill has other charges, which are not taken over. */
  get hasSkippedCharges(): boolean {
    // The service may send a list or a single value. The text "0" is truthy in JavaScript and has
    // to be excluded by name: [] and "0" give false, "12" gives true.
    const { specialSkipped: skipped } = this;
    return Array.isArray(skipped) ? skipped.length > 0 : Boolean(skipped) && skipped !== '0';
  }

  /** The rows of the active tab. */
  @computed get shownDetails(): SelvoDetail[] {
    const { activeTab, removed } = this;
    // The first comparison keeps removed rows on their own tab and the others off it. On
    // "pending", a removed row gives true === false and drops out, even if it is still unmatched.
    return this.details.filter(
      (row) =>
        removed.has(row.rowKey) === (activeTab === 'removed') && (activeTab !== 'pending' || isPending(row)),
    );
  }

  /** Leaving would lose what the user has matched or removed. An export has stored it. */
  get hasChanges(): boolean {
    // Restoring the last removed row empties the set, so removals that were undone do not count as
    // changes.
    return !this.committing && (this.sessionRels.length > 0 || this.removed.size > 0);
  }

  private get billKey() {
    return { srcEpid: this.src?.epid ?? '', srcSn: this.src?.sn ?? '' };
  }

  /** The kinds of bill that the user may write. */
  get billTypeOptions(): ExportTarget[] {
    // `chooseBillType` searches this list too, so a kind without the right cannot be exported to
    // by passing its key.
    return exportTargets.filter(({ right }) => this.permissionSvc.hasPermission(right.id));
  }

  async loadLastBillType(): Promise<void> {
    // A failed read counts as no earlier choice and leaves the field as it is.
    const key = await localStorage.load<string>({ key: STORAGE_KEY }).catch(() => undefined);
    if (key) runInAction(() => (this.lastSelectedBillTypeKey = key));
  }

  /** Starts a new match. */
  @action open(code: string): Promise<void> {
    // Has to precede `load`, which sends it. From here on, steps begun under another code find
    // that theirs no longer applies.
    this.code = code;
    this.sessionRels = [];
    this.relSelectReopenSnapshot = undefined;
    this.src = undefined;
    this.details = [];
    this.removed = new Set();
    this.activeTab = 'all';
    this.specialSkipped = undefined;
    // Ends the lock that a successful export leaves behind.
    this.committing = false;
    return this.load();
  }

  async load(): Promise<void> {
    const isLatest = this.previews.start();
    runInAction(() => {
      this.loading = true;
      this.errorKey = null;
    });
    try {
      const preview = await this.selvoApi.preview({ code: this.code });
      // A late answer changes nothing, not even `loading`, which now belongs to the newer request.
      if (!isLatest()) return;
      runInAction(() => {
        this.src = preview?.src;
        this.details = preview?.details ?? [];
        this.specialSkipped = preview?.specialSkipped;
        // A new preview starts with all its rows kept.
        this.removed = new Set();
        this.loading = false;
      });
    } catch (error) {
      if (!isLatest()) return;
      // The message id takes precedence over the error code. Another kind of error has neither, so
      // the lookup uses the text "undefined", finds nothing and falls back to the general text.
      const { msgId, errorCode } = error instanceof KWError ? error : {};
      runInAction(() => {
        this.loading = false;
        this.errorKey = errorTexts[String(msgId ?? errorCode)] ?? 'loadFailedRetry';
      });
    }
  }

  @action setActiveTab(tab: SelvoTab): void {
    this.activeTab = tab;
  }

  @action remove(rowKey: string): void {
    // A new set, because the field is observed by reference. Removing the same row twice has no
    // further effect.
    this.removed = new Set([...this.removed, rowKey]);
  }

  @action restore(rowKey: string): void {
    this.removed = new Set([...this.removed].filter((key) => key !== rowKey));
  }

  /**
   * An arrow function, so that it keeps its `this` when a view passes it on as a callback.
   */
  openSheet = (row: SelvoDetail, key: SelvoActionKey): void => {
    // The record type demands an entry for each action key, so a new action does not compile until
    // it is handled here. The entries are functions, so only the chosen one runs.
    const effects: Record<SelvoActionKey, () => unknown> = {
      change: () => this.showRelSelect({ detail: row, mode: 'change' }),
      relate: () => this.showRelSelect({ detail: row, mode: 'search' }),
      select: () => this.showRelSelect({ detail: row, mode: 'candidates' }),
      matchColor: () => this.openColorSheet(row),
      createGoods: () => this.goCreateGoods(row),
      remove: () => this.remove(row.rowKey),
      restore: () => this.restore(row.rowKey),
    };
    effects[key]();
  };

  showRelSelect(props: RelSelectProps): void {
    showSelvoRelSelectModal({ ...props, store: this });
  }

  /** Lets the user choose a colour and a size of the given own style, by default the row's: see `ownStyleOf`. */
  async openColorSheet(row: SelvoDetail, style?: OwnStyle, options?: ColorSizeOptions): Promise<void> {
    // A given style wins over the row's own, which is how a style that is not yet related to the
    // row gets its sheet.
    const own = style ?? ownStyleOf(row);
    // Options handed in, as after creating a style, spare the lookup. The last argument says that
    // the style was given, so the row's candidates are not consulted for it.
    const { colors, sizes } = options ?? (await this.colorSheetOptions(row, own, Boolean(style)));
    // Hidden only once the options are there, so the present sheet stays up while they load, and
    // awaited so that two sheets do not overlap.
    await slideModal.hide();
    showColorSizeModal({
      store: this,
      detail: row,
      ...own,
      colorOptions: colors,
      sizeOptions: sizes,
      preselectedColorSid: findPreselectedSid(colors, row.colorName),
      preselectedSizeSid: findPreselectedSid(sizes, row.sizeName),
    });
  }

  /**
   * Tries the candidates that came with the row first, which needs no request, and asks the
   * service only if they do not suffice or the style is not the row's.
   */
  private async colorSheetOptions(
    { candidates }: SelvoDetail,
    { styleId }: OwnStyle,
    isOtherStyle: boolean,
  ): Promise<ColorSizeOptions> {
    if (!isOtherStyle) {
      const { fallback, ...known } = resolveColorSheetOptions({ candidates, styleId });
      if (!fallback) return known;
      kwlog(`[selvo] no colours and sizes for style ${styleId}, candidates: ${candidates?.length ?? 'none'}`);
    }
    // Without a style there is nothing to ask for; the sheet opens with empty lists.
    if (!isIdSet(styleId)) return { colors: [], sizes: [] };
    const { ok, value } = await runWithLoading(() => this.loadColorSizeOptionsFor(styleId), {
      failure: (error) => kwlog(`[selvo] colours and sizes of style ${styleId}: ${error.message}`),
    });
    // A failed request is logged and gives empty lists, so callers need not handle an error.
    return ok ? value : { colors: [], sizes: [] };
  }

  /**
   * Passing the style makes `openColorSheet` skip the row's candidates and load the style's
   * colours and sizes.
   */
  matchColorForCandidateStyle(row: SelvoDetail, style: OwnStyle): Promise<void> {
    return this.openColorSheet(row, style);
  }

  async searchLocalStyles(keyword: string, page = 1): Promise<{ rows: PickerRow[]; hasMore: boolean }> {
    const { dataList = [] } = await this.selectMatsApi.fetchGoodChooseList({
      doc_sign: 1,
      curpageno: page,
      pagesize: SELVO_SEARCH_PAGE_SIZE,
      jsonparam: buildGoodChooseListParams(this.userStore.user?.invid, keyword),
    });
    const rows = await this.expandStylesToSkuRows(mapSearchResultToStyleForSkuExpand(dataList));
    // Counts the styles in the answer, not the rows, since expanding can change their number. A
    // full page is taken to have a successor: with 40 hits page 2 still says true, and page 3
    // comes back empty and says false.
    return { rows, hasMore: dataList.length === SELVO_SEARCH_PAGE_SIZE };
  }

  async expandStylesToSkuRows(styles: readonly StyleForSkuExpand[]): Promise<PickerRow[]> {
    // One lookup serves the whole page: the ids of all styles are collected first, and
    // `buildRelListRows` gives each style its own again.
    const { colors, sizes } = await optionsWithIds(
      styles.flatMap(({ colorIds }) => colorIds),
      styles.flatMap(({ sizeIds }) => sizeIds),
    );
    return buildRelListRows(styles, colors, sizes);
  }

  loadColorSizeOptionsFor(styleId: string): Promise<ColorSizeOptions> {
    return loadColorSizeOptions(styleId);
  }

  /** Relates the row to an own colour and size. The service keeps the relation only after an export. */
  async confirmRelate(
    row: SelvoDetail,
    styleId: string,
    colorId: string,
    sizeId: string,
    { chainColorSheet = true } = {},
  ): Promise<RelateResult> {
    // Kept to notice that another bill was opened while the request ran.
    const { code } = this;
    const relation = {
      srcStyleCode: row.styleCode,
      srcColorName: row.colorName,
      srcSizeName: row.sizeName,
      styleId,
      colorId,
      sizeId,
    };
    try {
      const { srcEpid, srcSn } = this.billKey;
      // A trial run. The earlier choices go along because the service has not stored them yet.
      const result = await behindLoading(() =>
        this.selvoApi.saveRel({ srcEpid, srcSn, ...relation, dryRun: '1', sessionRels: this.sessionRels }),
      );
      // The row belongs to a match that is gone, or nothing came back: state stays untouched and
      // no alert appears.
      if (code !== this.code || !result) return 'error';
      runInAction(() => {
        // The row and the list of relations change in one action, so no view sees one without the
        // other.
        this.details = applySkuRelRow(this.details, row.rowKey, result.row);
        this.sessionRels = mergeSessionRel(this.sessionRels, relation);
      });
      // `row` is the object from before the answer. The new state has to be read from the replaced
      // row.
      const updated = this.details.find(({ rowKey }) => rowKey === row.rowKey) ?? row;
      // A caller that declines the follow-up sheet gets "matched" even if the row still needs a
      // colour or size.
      if (!chainColorSheet || !needsColorSheetAfterRelate(updated.matchState)) return 'matched';
      // Both ids were chosen and the row still is not settled, so the user is told why the sheet
      // appears again.
      if (isIdSet(colorId) && isIdSet(sizeId)) toast.show(i18n.t('selvoSkuMissing'));
      await this.openColorSheet(updated);
      return 'colorPending';
    } catch (error) {
      this.showSelvoError(error);
      return 'error';
    }
  }

  showSelvoError(error: unknown): void {
    alertHelper.alert(error as Error);
  }

  goCreateGoods(row: SelvoDetail): void {
    master_navigate('GoodsForm', {
      selvoPrefill: {
        name: row.styleName,
        code: row.styleCode,
        colorName: row.colorName,
        sizeName: row.sizeName,
        srcEpid: this.src?.epid,
      },
      // The snapshot goes first. Otherwise `consumeRelSelectReopen` would bring the picker back
      // although a style was saved.
      onSaveSuccess: (saved) => {
        this.relSelectReopenSnapshot = undefined;
        if (saved) void this.relateAfterCreateGoods(row, saved);
      },
    });
  }

  /** As `goCreateGoods`, from the open picker, which returns if no style is saved. */
  async createGoodsFromPicker(props: RelSelectProps): Promise<void> {
    await slideModal.hide();
    // Taken before navigating, so that it is in place whenever the user comes back from the form.
    this.relSelectReopenSnapshot = props;
    this.goCreateGoods(props.detail);
  }

  /**
   * Takes the shortest way that the saved style allows: relate at once if the decision names a
   * SKU, else offer the saved colours and sizes, else load them from the service. A style with
   * neither only gets a message.
   */
  async relateAfterCreateGoods(row: SelvoDetail, saved: SelvoGoodsSaveResult): Promise<void> {
    // Not awaited, so the other lines are matched in the background. This row is left out because
    // the steps below relate it.
    void this.matchAgain(
      this.details.filter(({ rowKey, styleCode }) => rowKey !== row.rowKey && styleCode === row.styleCode),
    );
    const { styleId, code, name, colorSids, sizeSids } = saved;
    const options = {
      colors: zipOptions(colorSids, saved.colorNames),
      sizes: zipOptions(sizeSids, saved.sizeNames),
    };
    const style = { styleId, code, name: row.styleName, colorIds: colorSids, sizeIds: sizeSids };
    const decision = decideRelateAfterCreateGoods(
      saved,
      buildRelListRows([style], options.colors, options.sizes),
    );
    const own = { styleId, styleCode: code, styleName: name };
    if (decision.kind === 'relateSku') {
      const { colorSid, sizeSid } = decision;
      // No follow-up sheet, since the colour and size are settled by the decision.
      await this.confirmRelate(row, styleId, colorSid, sizeSid, { chainColorSheet: false });
    } else if (decision.kind === 'pickSku') {
      await this.openColorSheet(row, own, options);
    } else if (colorSids.length || sizeSids.length) {
      await this.openColorSheet(row, own);
    } else {
      toast.show(i18n.t('selvoGoodsNoColorSizeToRelate'));
    }
  }

  /** A new style may match further lines of the partner's style. A failure leaves them to the user. */
  private async matchAgain(rows: readonly SelvoDetail[]): Promise<void> {
    // Rows that are matched already keep their relation.
    const pending = rows.filter(isPending);
    // The requests run side by side. Each catches its own failure, so one cannot stop the others.
    await Promise.all(
      pending.map(async (row) => {
        const sku = {
          srcStyleCode: row.styleCode,
          srcColorName: row.colorName,
          srcSizeName: row.sizeName,
        };
        const result = await this.selvoApi.matchOne({ ...this.billKey, ...sku }).catch(() => undefined);
        // The user may have related the row, or opened another bill, meanwhile.
        if (!result || !this.details.includes(row)) return;
        runInAction(() => {
          // Builds on the present `details`, not on a copy from the start, because parallel
          // answers may have replaced the array meanwhile.
          this.details = applySkuRelRow(this.details, row.rowKey, result.row);
        });
      }),
    );
  }

  /** Shows the picker again from which the user went to create a style, and came back without one. */
  consumeRelSelectReopen(): void {
    // Cleared before the picker opens, so one snapshot reopens it once; a second call does
    // nothing.
    const snapshot = this.relSelectReopenSnapshot;
    this.relSelectReopenSnapshot = undefined;
    if (snapshot) this.showRelSelect(snapshot);
  }

  /** The discounts and special offers of the exported styles. Without them the lines have neither. */
  async loadSelvoDiscountMap({ isSale }: ExportTarget): Promise<ExportTerms> {
    const styleIds = collectSelvoExportStyleIds(this.details, this.removed);
    if (!styleIds.length) return {};
    try {
      const goods = await this.goodsDao.getGoodsWithIDs(styleIds);
      // Compared as text, so the number 1 and the text "1" both mark a special offer.
      const special = {
        styleIds: new Set(goods.filter((one) => String(one.special) === '1').map(({ id }) => String(id))),
        remark: isSale && this.userStore.isProProductMode ? i18n.t('specialPriceRemark') : undefined,
      };
      // Discounts apply only to a sale, and only if the company's parameters turn them on. Special
      // offers are passed on in either case.
      if (!isSale || !this.bizParamsStore.isProductDiscount()) return { special };
      // A missing or zero discount becomes 1, the same value that `buildExportSkus` uses for a
      // style without an entry: 0.8 stays 0.8, 0 becomes 1.
      const discounts = goods.map(({ id, discount }) => [String(id), numberOf(discount) || 1] as const);
      return { special, discountByStyleId: new Map(discounts) };
    } catch (error) {
      kwlog(`kwerror:SelvoMatchStore:loadSelvoDiscountMap:${error}`);
      // The export goes on after a failed read.
      return {};
    }
  }

  async chooseBillType(key: string): Promise<void> {
    const option = this.billTypeOptions.find((one) => one.key === key);
    // A second press during an export, or after a successful one, does nothing.
    if (this.committing || !option) return;
    const { code } = this;
    // Set before the first wait, so no second export can slip in.
    runInAction(() => (this.committing = true));
    const isExported = await this.exportToBillType(option).catch((error) => {
      this.showSelvoError(error);
      return false;
    });
    // After an export the match stays locked, until another code is opened.
    if (!isExported && code === this.code) runInAction(() => (this.committing = false));
  }

  /** Whether the local database has the goods, which the bill forms read from it. */
  async ensureLocalGoodsReady(): Promise<boolean> {
    // Checks only the styles of kept, matched rows, the same ones that the export writes.
    const result = await ensureSelvoLocalGoods(collectSelvoExportStyleIds(this.details, this.removed), {
      fetchLocalIds: async (ids) => (await this.goodsDao.getGoodsWithIDs(ids)).map(({ id }) => id),
      sync: () => behindLoading(() => this.dbSvc.syncDataWithTypes(SELVO_LOCAL_SYNC_TYPES, false)),
      log: kwlog,
    });
    if (result.ok) return true;

    const { reason, missing } = result;
    kwlog(`selvoLocalGoodsGuard:${reason}, missing ${missing.length}: ${missing.join()}`);
    const choice = await showSelvoGoodsUnsyncedDialog(missing.length);
    kwlog(`selvoLocalGoodsGuard:${choice}`);
    if (choice === 'clear') {
      await runWithLoading(() => clearAppCache(this.dbSvc), {
        success: i18n.t('cacheCleared'),
        failure: (error) => {
          kwlog(`kwerror:selvoLocalGoodsGuard:clearAppCache:${error}`);
          toast.show(error.message);
        },
      });
    }
    // False even after the cache was cleared: the user has to start the export again.
    return false;
  }

  /** Stores the relations and hands the lines to a bill form. False: the match goes on. */
  private async exportToBillType(option: ExportTarget): Promise<boolean> {
    // Read once, so the relations and the lines come from the same rows even if the fields change
    // during the waits below.
    const { code, src, details, removed } = this;
    const { key, routeName } = option;
    const { rels } = buildCommitRelsParams(details, removed, this.sessionRels);
    const open = findOpenBillRoute(master_get_root_state(), routeName);
    const target = classifySelvoExportTarget(open);
    // With any other target no lines are handed over, so the local goods need not be checked.
    const takesLines = target === 'none' || target === 'newOpen';
    // Precedes the storing of relations, so an export that stops here has stored nothing.
    if (takesLines && !(await this.ensureLocalGoodsReady())) return false;

    const isBlocked = await commitRelsUnlessExportBlocked(target, () =>
      behindLoading(() => this.selvoApi.commitRels({ ...this.billKey, rels })),
    );
    const billName = i18n.t(option.labelI18nKey);
    if (isBlocked) {
      toast.show(i18n.t('selvoExportTargetEditing', { billName }));
      return false;
    }
    // Remembered only when the target was not blocked and the relations went through.
    runInAction(() => (this.lastSelectedBillTypeKey = key));
    void localStorage.save({ key: STORAGE_KEY, data: key });

    const lines = buildExportSkus(details, removed, await this.loadSelvoDiscountMap(option));
    // Another bill was opened during the waits, and its user must not be taken to a form with
    // these lines.
    if (code !== this.code) return false;
    // A count cannot hold returns. Since sales and returns of a SKU are separate lines, 5 sold and
    // 2 returned leave a line of 5, not of 3. Lines of zero stay.
    const skus = option.isCount ? lines.filter(({ num }) => numberOf(num) >= 0) : lines;
    if (skus.length < lines.length) toast.show(i18n.t('selvoReturnsSkipped'));
    const selvo = {
      srcEpid: src?.epid,
      srcSn: src?.sn,
      srcBillno: src?.billno,
      srcBilltype: src?.billtype,
      srcComp: src?.compName,
      styleIds: extractStyleIds(skus),
    };
    if (open) {
      // The open form is reached again with new parameters. The time makes them differ from those
      // of an earlier export, even with equal lines.
      master_dispatch(buildSelvoReopenNavigateAction(open, routeName, { nonce: Date.now(), skus, selvo }));
    } else {
      master_navigate(routeName, { skus, isFromCopy: true, selvo });
    }
    return true;
  }
}
