/*
 * Holds the items of the goods form and turns them into requests for a new style, an existing one
 * or several at once. `open` picks the case, `setup` builds the matching items, and changes pass
 * through `updateItemPropsForKey`, which keeps picture links, SKU prices, opening stock and the
 * barcode count in line with the colours and sizes. `save` checks the visible items, sends the
 * style and then its barcodes and stock limits, which need the style's id. A new style is
 * remembered in `stored`, so the next save changes it. Before a change is sent, the form's own
 * changes are merged with what the service has by then.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import {
  isSameValue,
  type Merges,
  mergeIdTexts,
  mergeRequiredIds,
  mergeRows,
  OwnChanges,
} from '@client/base/util/ownChanges';
import type { ColorDoc, GoodsRecord, SkuPriceRow } from '@client/contract/goods';
import { action, computed, makeObservable, observable, override } from 'mobx';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { type FormSection, formSections } from '@/components/form-edit/formSections';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BrandDiscountDao } from '@/core/database/dao/BrandDiscountDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { awaitNewRecords } from '@/core/database/newRecords';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { UserStore } from '@/core/session/UserStore';
import { resolveIsComboStyle } from '@/pages/select-mat-flow/detail/comboStyle';
import { GoodsFormMedia } from '../media/GoodsFormMedia';
import { colorSizeKey, readGoodsRecord } from '../record/goodsRecord';
import { barcodesIn, buildBarcodeParam, buildMultiEditParam, type SkuBarcode } from '../record/goodsRequests';
import type { GoodsFormParams } from './GoodsFormParams';
import { GoodsItemsStore } from './GoodsItemsStore';
import { checkItems } from './items/checkItems';
import { ALL_SHOPS_VALUE, GoodsItemBuilder, rowsForCopy } from './items/GoodsItemBuilder';
import { type GoodsFormItem, listIn, type OpeningStockRow } from './items/goodsFormItem';
import { arrangeItems, calculateConfig, keysIn } from './items/itemLayout';
import { assembleSKuPriceMap, extendSkuPrices, keepSkuPrices } from './items/skuPriceRows';
import { styleFieldsOf, styleValuesOf } from './items/styleFields';
import { NewStyleDraft, type StyleDraft } from './NewStyleDraft';
import { labelOf, NewStyleSave } from './NewStyleSave';
import type { GoodsSaveResult } from './selvoGoodsRules';
import { axesOfRecord, type SkuAxes, skusOf } from './sku-table/skuAxes';
import { GoodsSKUInvRemindStore, type StockLimitRow } from './stock-limits/GoodsSKUInvRemindStore';

const { t } = i18n;

/** The style is stored, but its barcodes, stock limits or opening stock are not. */
export class PartlySavedError extends Error {
  /**
   * The `name` is the part that is missing and `reason` the message behind it. The caller can save
   * again, because the style itself is kept in `stored`.
   */
  constructor(name: string, reason: string) {
    super(t('_goodsForm.partlySaved', { name, reason }));
  }
}

/** The save may not be meant for the style that this form has stored. Nothing was sent. */
export class StoredAlreadyError extends Error {
  constructor(
    readonly storedLabel: string,
    isDisabled = false,
  ) {
    super(t(isDisabled ? 'savedButDisabled' : '_goodsForm.storedAlready', { name: storedLabel }));
  }
}

/**
 * What the form knows of a style that it has created. It is replaced after each save, so that
 * `changes` starts from the fields sent last.
 */
interface StoredStyle {
  id: string;
  label: string;
  /** What the user changes after the last save. */
  changes: OwnChanges<Partial<GoodsRecord>>;
  /** Set if the opening stock was posted without a response. */
  openingStock?: unknown;
}

/** Creates, changes or copies a style, or changes several. In the warehouse mode it has only a few items. */
@injectable()
export class GoodsFormStore extends GoodsItemsStore<GoodsRecord> {
  /** The items that `setupFormCopy` starts from, unless the form holds a style that it has just saved. */
  copyRows: readonly GoodsFormItem[] = [];

  /**
   * Read once in the constructor, so a change of the app's mode does not reach a form that is
   * already open.
   */
  readonly isWarehouse: boolean;
  /** Absent while the form changes styles. */
  draft?: NewStyleDraft;

  /**
   * Fields that need more than a choice between two values when the form and the service have both
   * changed them. Rows are matched by the key given here, for example '1_2' for colour 1 in size
   * 2.
   */
  protected override readonly merges: Merges<Partial<GoodsRecord>> = {
    colorids: mergeRequiredIds,
    sizeids: mergeRequiredIds,
    skuPriceDTOList: mergeRows(({ colorId, sizeId }) => colorSizeKey(colorId, sizeId)),
    fileid: mergeIdTexts,
    colorDocs: mergeRows(({ colorId }) => colorId),
    videoDocs: mergeRows(({ videoId }) => videoId),
  };

  /** A new style that is stored, while its form stays open: the next save changes it instead of creating another. */
  @observable.ref private stored?: StoredStyle;
  /** The styles that other devices have added, for `newStyleSave`. */
  private othersLoaded?: Promise<unknown>;

  constructor(
    api: GoodsApi,
    private readonly builder: GoodsItemBuilder,
    commonSvc: CommonSvc,
    goodsDao: GoodsDao,
    userStore: UserStore,
    bizParamStore: BizParamsStore,
    readonly media: GoodsFormMedia,
    private readonly newStyleSave: NewStyleSave,
    docSvc: DocSvc,
    ruleSvc: ProviderPriceRuleSvc,
    brandDiscountDao: BrandDiscountDao,
  ) {
    super(api, commonSvc, goodsDao, userStore, bizParamStore, docSvc, ruleSvc, brandDiscountDao);
    this.isWarehouse = userStore.appStore.isWms;
    media.attach(this);
    makeObservable(this);
  }

  protected get styleId(): string {
    // The id from the route comes first, then that of a style created by this form. The empty
    // string means that neither exists, and `save` will create one.
    return this.id || this.stored?.id || '';
  }

  /** Whether the next save changes a style. */
  get isEdit(): boolean {
    return Boolean(this.styleId);
  }

  get mayBeStored(): boolean {
    return this.newStyleSave.mayBeStored;
  }

  // Loading

  /** Builds the form for the route's parameters. Rejects if the style cannot be loaded. */
  async open({ id, ids, rows }: Pick<GoodsFormParams, 'id' | 'ids' | 'rows'> = {}): Promise<void> {
    this.id = String(id ?? '');
    this.ids = ids || undefined;
    // Started here without waiting, so the form opens at once. `sendStyle` waits for it before it
    // creates a style.
    if (!this.id && !ids) this.othersLoaded = awaitNewRecords('goods');
    await this.builder.loadSettings();
    if (this.id) return this.loadGoodsForm();
    // A form opened without rows gets an empty list, so nothing of an earlier copy is left for
    // `setupFormCopy`.
    this.copyRows = rowsForCopy(rows ?? []);
    return rows ? this.setupFormCopy() : this.setModel(null);
  }

  protected override async fetchRecord(): Promise<GoodsRecord> {
    return readGoodsRecord(await this.api.fetchGoodsForm({ pk: this.styleId, action: 'edit' }));
  }

  @override async loadGoodsForm(): Promise<void> {
    // The record has to come first, because its provider and brand decide which price rules are
    // loaded next.
    const record = await this.fetchRecord();
    [this.isComboStyle] = await Promise.all([
      resolveIsComboStyle(record.comboFlag, this.goodsDao, this.id),
      this.prices.load(record.dwid ?? '', record.brandid ?? ''),
      this.isWarehouse || this.media.loadSignedUrls(record),
    ]);
    this.setModel(record);
    this.media.showLoaded();
    // Comes after the pictures are shown, so that what loading puts into the items is not taken
    // for a change by the user.
    this.markUnchanged();
    // Not awaited: the form can be used before its barcodes have arrived.
    this.loadBarCode();
  }

  @override setup(): void {
    super.setup();
    const { builder, ids, isWarehouse } = this;
    const record = this.model ?? undefined;
    if (isWarehouse) this.addItems(builder.warehouseItems(record));
    else if (ids) this.addItems(builder.batchItems());
    else this.addItems(record ? builder.shopItems(record) : builder.newItems());
    this.markStylePrices();
    // Everything from here on forgets the previous style. With `stored` cleared, `isEdit` depends
    // on `id` alone, and the barcodes count as untouched.
    this.warnText = '';
    this.stored = undefined;
    this.unsavedKeys = [];
    this.barcodeDidChanged = false;
    this.barcodeChanges = undefined;
    this.limitChanges = undefined;
    // In an edit of several styles no item is marked as required, since one that is left empty
    // just means that this field stays as it is.
    if (ids) this.updateItemPropsForKey('colorsizeBarCode', { disabled: true });
    else this.markRequired();
  }

  /** Starts a new style from `copyRows`, or from the style that was just saved. */
  @action async setupFormCopy(): Promise<void> {
    // Has to happen before `setModel`, which rebuilds the items and clears `stored`. Otherwise
    // there would be nothing left to copy.
    if (this.stored) {
      this.media.detachFromSavedStyle();
      this.copyRows = rowsForCopy(this.rowsMap.values());
    }
    this.setModel(null);
    const { copyRows } = this;
    // The rows serve for one copy. A later call without a stored style starts empty.
    this.copyRows = [];
    // The warehouse form also shows the copied items that it does not build itself.
    this.addItems(
      copyRows.filter((item) => (this.isWarehouse || item.isUnseen) && !this.rowsMap.has(item.key)),
    );
    this.markRequired();
    // The values are put on items that exist by now. A market date is shown with a two-digit year,
    // so '24-05-01' gets the parameter '2024-05-01', while other items keep the parameter they
    // had.
    this.updateItemPropsList(
      copyRows.map(({ key, value, paramValue }) => ({
        propKey: key,
        props: { value, paramValue: (key === 'marketdate' && withCentury(value)) || paramValue },
      })),
    );
    this.markStylePrices();
    // Both read the copied texts, so they have to follow the update of the items.
    await Promise.all([
      this.checkHasSameStyleCode(this.textOf('code')),
      this.prices.load(this.textOf('dwid'), this.textOf('brandid')),
    ]);
  }

  // The draft of a new style

  keepDraft(): () => void {
    this.draft = new NewStyleDraft(this);
    return this.draft.follow();
  }

  get draftKey(): string {
    // One draft for each user and mode, so a draft of the warehouse form is not offered in the
    // shop form.
    return `${this.userStore.getUserIdentifier()}-new-${this.isWarehouse ? 'warehouse-' : ''}style`;
  }

  toDraft(): StyleDraft | undefined {
    const { media, newStyleSave, rowsMap } = this;
    // A stored style has no draft. This is why `keepStored` sets `stored` first and then saves the
    // draft.
    if (this.isEdit) return undefined;
    const { pendingImages } = media;
    return { items: [...rowsMap.values()], pendingImages, unanswered: newStyleSave.unanswered };
  }

  async restore({ items, pendingImages, unanswered }: StyleDraft): Promise<boolean> {
    this.copyRows = items;
    // Brings back the request that got no response before the app ended, so the next save can look
    // for its style instead of creating a second one.
    this.newStyleSave.unanswered = unanswered;
    await this.setupFormCopy();
    // `setupFormCopy` has reset this flag. Without setting it again, `saveImportBarcode` would
    // skip the barcodes of the draft.
    this.barcodeDidChanged = this.currentRowsOf('colorsizeBarCode').length > 0;
    return this.media.restorePending(pendingImages);
  }

  dropDraft(): void {
    this.draft?.clear();
  }

  // Layout

  private configOf(item: Readonly<GoodsFormItem>) {
    const { key, propShowKey } = item;
    const { goodsPropsTds, goodsPropsRequires } = this.userStore;
    // Warehouse items without a `propShowKey` are shown regardless of the configuration and keep
    // their own `isRequired`. The others follow the user's lists.
    if (this.isWarehouse) {
      if (!propShowKey) return { shouldShow: true, shouldRequired: item.isRequired };
      return {
        shouldShow: keysIn(goodsPropsTds).includes(propShowKey),
        shouldRequired: keysIn(goodsPropsRequires).includes(propShowKey),
      };
    }
    // Later entries win over the general configuration, and a condition that is false adds
    // nothing. So the style number is required unless it is generated, and the opening stock is
    // hidden as soon as the record has a `pk`.
    return {
      ...calculateConfig(item, this.userStore),
      ...(key === 'code' && { shouldRequired: !this.bizParamStore.isAutoGenCode() }),
      ...(key === 'purinjson' && { shouldShow: !this.model?.pk }),
      // The limits of an existing style are loaded only by their page.
      ...(key === 'maxminInv' && this.model && { shouldRequired: false }),
    };
  }

  private markRequired(): void {
    // Goes through a copy of the values, because the loop writes to the same map.
    for (const item of [...this.rowsMap.values()]) {
      this.rowsMap.set(item.key, { ...item, isRequired: this.configOf(item).shouldRequired });
    }
  }

  /** The items that the user's configuration shows, including those that another item hides. */
  @computed get rows(): Readonly<GoodsFormItem>[] {
    // In an edit of several styles neither `isUnseen` nor the configuration removes an item.
    return [...this.rowsMap.values()].filter(
      (item) => this.ids || (!item.isUnseen && this.configOf(item).shouldShow),
    );
  }

  @override get sections(): FormSection<GoodsFormItem>[] {
    return this.isWarehouse
      ? formSections(this.rows, ({ groupName }) => groupName)
      : arrangeItems(this.rows, keysIn(this.userStore.allPropsTds));
  }

  // Changing items

  @override updateItemPropsForKey(key: string | undefined, props: Partial<GoodsFormItem> | undefined): void {
    // Unknown keys are ignored, so the other methods can name an item without checking whether the
    // current form has it.
    if (!key || !props || !this.rowsMap.has(key)) return;
    super.updateItemPropsForKey(key, props);
    if (key === 'colorids') this.dropUnusedColorDocs();
    if (key === 'colorids' || key === 'sizeids') this.onSkusChanged();
    // An emptied shop item falls back to all shops. For several styles it may stay empty, which
    // leaves their shops as they are. The call to `super` avoids running this method's own steps
    // again.
    if (key === 'shopid' && !this.ids && !this.textOf(key)) super.updateItemPropsForKey(key, ALL_SHOPS_VALUE);
  }

  // Colours and sizes

  /** The warehouse form has no colour and size items and uses the record's. */
  get chosenAxes(): SkuAxes {
    return this.rowsMap.has('colorids') ? super.chosenAxes : axesOfRecord(this.model ?? {});
  }

  private dropUnusedColorDocs(): void {
    const colors = splitIds(this.textOf('colorids'));
    const links = listIn<ColorDoc>(this.rowsMap.get('colorDocs'));
    // With colours 1 and 2 reduced to 1, a link to colour 2 is dropped. `String` lets a numeric id
    // match the texts from `splitIds`.
    this.media.setGoodsColorDocs(links.filter(({ colorId }) => colors.includes(String(colorId))));
  }

  private onSkusChanged(): void {
    if (!this.isSkuPriced) this.updateSkuPrices();
    const types = this.commonSvc.filterAvailablePriceTypeItems;
    const generated = assembleSKuPriceMap(this.skuAxes, types, this.stylePrices);
    // With SKU prices on, a new colour takes the prices of the others: 75 and 90 for two sizes of
    // colour 1 become the same for colour 2. With them off, the new rows start from the style's
    // prices.
    const fill = this.isSkuPriced ? extendSkuPrices : keepSkuPrices;
    this.updateItemPropsForKey('skuPriceDTOList', {
      paramValue: fill(generated, listIn<SkuPriceRow>(this.rowsMap.get('skuPriceDTOList'))),
    });
    this.keepOpeningStock(generated);
    // Just the shown count changes. The rows of a removed colour stay in the item and are filtered
    // by `currentRowsOf`, so they count again if the colour is chosen once more.
    this.updateItemPropsForKey('colorsizeBarCode', {
      value: this.barcodeCount(this.currentRowsOf('colorsizeBarCode')),
    });
  }

  /** Tells the user which stock was entered for colours and sizes that the style no longer has. */
  private keepOpeningStock(skus: ReadonlyMap<string, unknown>): void {
    const entered = listIn<OpeningStockRow>(this.rowsMap.get('purinjson'));
    const kept = entered.filter(({ colorid, sizeid }) => skus.has(colorSizeKey(colorid, sizeid)));
    // `kept` is a part of `entered`, so equal lengths mean that nothing was lost and the item can
    // stay untouched.
    if (kept.length === entered.length) return;
    this.setOpeningStock(kept);
    // Adds up the pieces of the dropped rows. `includes` finds them by identity, which works
    // because `filter` keeps the same objects.
    const num = decimalMath.plus(0, ...entered.filter((row) => !kept.includes(row)).map((row) => row.num));
    if (num) toast.show(t('_goodsForm.openingStockRemoved', { num: String(num) }), 3);
  }

  /** An item's rows, without those of a colour or size that was removed since they were entered. */
  private currentRowsOf<Row extends { key: string }>(itemKey: string): Row[] {
    // With colour 1 in sizes 1 and 2 the keys are '1_1' and '1_2', so a row '2_1' from a removed
    // colour is left out.
    const keys = new Set(skusOf(this.skuAxes).map(({ key }) => key));
    return listIn<Row>(this.rowsMap.get(itemKey)).filter(({ key }) => keys.has(key));
  }

  // Saving

  protected override fieldsToSend(): Partial<GoodsRecord> {
    const { colorIds, sizeIds } = this.skuAxes;
    // Later entries win: the fields of the media replace those of the items, and the ids from
    // `skuAxes` come last. These are also there in the warehouse form, which has no items for
    // them.
    return {
      ...styleValuesOf(this.rowsMap.values(), this.model),
      ...this.media.beginSave().fields,
      colorids: colorIds,
      sizeids: sizeIds,
    };
  }

  protected override merge(
    mine: Partial<GoodsRecord>,
    loaded: Partial<GoodsRecord>,
    stored: Partial<GoodsRecord>,
  ): Partial<GoodsRecord> {
    const merged = super.merge(mine, this.media.withArrived(loaded, stored), stored);
    // A style without prices per SKU is stored without rows, so those of the form are new, changed or not.
    const isNew = mine.multiSpecification === '1' && !stored.skuPriceDTOList?.length;
    return isNew ? { ...merged, skuPriceDTOList: mine.skuPriceDTOList } : merged;
  }

  /**
   * Rejects with `StoredAlreadyError` if the form has created a style that got another number since, or was disabled,
   * unless `mayChange`.
   */
  @override async save(mayChange = false): Promise<GoodsSaveResult> {
    // A hidden item is not checked, since the user could not correct it.
    checkItems(this.sections.flatMap(({ data }) => data).filter(({ hidden }) => !hidden));
    if (this.ids) return this.saveSeveral(this.ids);

    const submittedCode = this.textOf('code').trim();
    const submittedName = this.textOf('name').trim();
    const label = labelOf({ code: submittedCode, name: submittedName });
    // Has to come before the comparison of labels, because it may set `stored` after a save that
    // got no response.
    if (!this.id && !this.stored) await this.findStored();
    // A form stored as 'Scarf' and renamed to 'Long scarf' stops here, since the user may want a
    // second style. `mayChange` confirms that the stored one is meant.
    if (this.stored && this.stored.label !== label && !mayChange)
      throw new StoredAlreadyError(this.stored.label);

    const { colorIds, colorNames, sizeIds, sizeNames } = this.skuAxes;
    const mediaSave = this.media.beginSave();
    // A snapshot of what is sent. What the user types while the request runs differs from it and
    // counts as a change for the next save.
    const form = this.fieldsToSend();
    const { val, fields } = await this.sendStyle(form);
    mediaSave.finish(val, submittedName || (this.model?.name ?? ''), fields);
    // Read before `keepStored` replaces `stored` with an object that has no `openingStock`. That
    // way the difference below is reported once and does not block the save after it.
    const openingStock = this.stored?.openingStock;
    // Comes before the barcodes and limits. If one of those fails, the style is already
    // remembered, and the next save changes it instead of creating another.
    if (!this.id) this.keepStored({ id: val, label, changes: this.changesSince(form) });
    await this.saveSkuSettings(val);
    if (openingStock && !isSameValue(openingStock, listIn(this.rowsMap.get('purinjson'))))
      throw new PartlySavedError(t('openingStock'), t('laterChangesNotSaved'));
    return {
      val,
      submittedCode,
      submittedName,
      submittedColorids: colorIds,
      submittedColorNames: colorNames,
      submittedSizeids: sizeIds,
      submittedSizeNames: sizeNames,
    };
  }

  /** Follows the style that an earlier save has stored without a response. */
  private async findStored(): Promise<void> {
    const found = await this.newStyleSave.findStored();
    if (!found) return;
    const { id, fields } = found;
    const label = labelOf(fields);
    // An empty opening stock becomes `[]`, which is truthy, so a stock entered later is still
    // noticed. If the field was not part of the request, undefined switches the comparison off.
    const openingStock = 'purinjson' in fields ? fields.purinjson || [] : undefined;
    this.keepStored({ id, label, changes: this.changesSince(fields), openingStock });
    const style = await this.goodsDao.getGoodsWithID(id);
    // The style has been kept by now, so the next save no longer searches and goes on to change
    // the disabled style.
    if (style?.delflag === '1') throw new StoredAlreadyError(label, true);
  }

  private changesSince(fields: Partial<GoodsRecord>) {
    // `merge` uses the media and the base class, so it needs to stay bound to this store.
    return new OwnChanges(fields, this.merge.bind(this));
  }

  private async sendStyle(
    form: Partial<GoodsRecord>,
  ): Promise<{ val: string; fields: Partial<GoodsRecord> }> {
    const pk = this.styleId;
    if (!pk) {
      // Waits for the styles of other devices, which `newStyleSave` relies on, before the new one
      // is created.
      await this.othersLoaded;
      const request = () => {
        // The app may end before the response.
        this.draft?.save();
        return this.api.createStyle({ ...styleFieldsOf(form), action: 'add' });
      };
      const { val, pk: id } = await this.newStyleSave.send(form, request).catch((error) => {
        // Saved again after the failure, so that the draft also has what `newStyleSave` now holds
        // as unanswered.
        this.draft?.save();
        throw error;
      });
      return { val: String(val ?? id), fields: form };
    }
    // A style created by this form is read again, and the changes since the last save are put on
    // top, so edits made elsewhere in the meantime are kept. For a style opened by its id
    // `mergedFields` does this work.
    const record = this.id ? undefined : await this.fetchRecord();
    const fields = record ? this.stored!.changes.putOn(record, form) : await this.mergedFields();
    // Without a change there is nothing to send, for which the user may lack the right to edit.
    if (!isSameValue(fields, record)) {
      // The opening stock is taken out, because an edit must not post it a second time.
      const jsonparam = { ...styleFieldsOf(fields), action: 'edit', purinjson: undefined };
      await this.api.saveGoodsForm({ pk, jsonparam });
    }
    return { val: pk, fields };
  }

  @action private keepStored(style: StoredStyle): void {
    this.stored = style;
    this.draft?.save();
  }

  private async saveSeveral(ids: string): Promise<GoodsSaveResult> {
    const items = [...this.rowsMap.values()];
    const request = buildMultiEditParam(items, ids);
    // The ids are in the request in any case, so a single key means that no item was set.
    if (Object.keys(request.jsonparam).length === 1) throw new Error(t('_goodsForm.nothingChanged'));
    await this.api.saveMultiGoodsForm(request);
    return { val: ids };
  }

  private async saveSkuSettings(styleid: string): Promise<void> {
    // Turns the failure of a step into a `PartlySavedError` with the name of what is missing. The
    // style itself is stored at this point.
    const step = (title: string, request: Promise<void>) =>
      request.catch(({ message }: Error) => {
        throw new PartlySavedError(title, message);
      });
    // The opening stock is posted only with the first save.
    this.updateItemPropsForKey('purinjson', { disabled: true });
    // Lists what is still to be stored. If the barcodes fail, both keys stay. If the limits fail,
    // just 'maxminInv' is left, and the form still counts as changed.
    this.unsavedKeys = ['colorsizeBarCode', 'maxminInv'];
    await step(t('barCode'), this.saveImportBarcode(styleid));
    this.unsavedKeys = ['maxminInv'];
    await step(t('stockLimits'), this.saveSKUInvRemind(styleid));
    this.unsavedKeys = [];
  }

  private async saveImportBarcode(styleid: string): Promise<void> {
    const barcodes = this.currentRowsOf<SkuBarcode>('colorsizeBarCode');
    // Nothing is sent unless the barcodes were changed and at least one belongs to a current
    // colour and size.
    if (!this.barcodeDidChanged || !barcodes.length) return;
    try {
      const rows = await this.fetchBarcodeRows(styleid);
      // Puts the form's changes on the barcodes that the service has now. Without recorded changes
      // the rows of the form are sent as they are.
      const merged = this.barcodeChanges?.putOn(barcodesIn(rows), barcodes) ?? barcodes;
      await this.api.updateGoodsBarCodes(buildBarcodeParam(styleid, merged, rows));
    } catch (error) {
      kwlog(`保存条码失败${JSON.stringify(barcodes)}`);
      // Passed on after logging, so that `step` can report it to the user.
      throw error;
    }
  }

  private async saveSKUInvRemind(styleid: string): Promise<void> {
    const shopid = this.userStore.user?.invid ?? '';
    const limits = this.currentRowsOf<StockLimitRow>('maxminInv');
    if (!limits.length) return;
    // Without recorded changes `?.` also skips the argument, so the stored limits are not
    // requested and the entered rows are sent.
    const merged = this.limitChanges?.putOn(await this.loadStockLimits(styleid), limits) ?? limits;
    // The rows may have been entered before the style had an id, so the id and the shop are filled
    // in here.
    const details = merged.map((row) => ({ ...row, styleid, shopid }));
    await this.api.saveGoodsSKUInvRemind({ jsonparam: { details } });
  }

  private async loadStockLimits(styleid: string): Promise<StockLimitRow[]> {
    // A separate store that just loads the current rows, so the limits entered in this form are
    // not touched.
    const store = new GoodsSKUInvRemindStore(this.userStore, this.api);
    await store.setRouteParam({ ...this.skuAxes, styleid });
    return store.rows;
  }

  async enableGoods(): Promise<void> {
    // Uses `id` and not `styleId`, so this applies to the style that the form was opened with. The
    // same holds for `disableGoods`.
    await this.api.enableGoods({ pk: this.id });
  }

  async disableGoods(): Promise<void> {
    await this.api.disableGoods({ pk: this.id });
  }
}

/** The full date of one that is shown as "YY-MM-DD". */
const withCentury = (shown: unknown) => textOf(shown).length === 8 && `20${shown}`;
