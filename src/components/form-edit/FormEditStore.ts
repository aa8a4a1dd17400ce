import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { isNumberKeyboard } from '@client/base/math/useDecimalComma';
import { isSameValue, type Merges, mergeFields, OwnChanges } from '@client/base/util/ownChanges';
import { action, computed, makeObservable, observable } from 'mobx';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { BasicDict } from '@/core/session/UserStore';
import { dropDownOptions } from './dropDownOptions';
import { type FormItem, FormMode, formItemOf, type MarkedOption, optionName } from './formItem';
import { type FormSection, formSections } from './formSections';
import { type FormPicture, storePictures } from './storePictures';

const ADDRESS_KEY = 'addr';
const MOST_ROWS = 3;

/**
 * Base class of edit page stores. A subclass builds its items in `setup`, fetches its record in
 * `loadGoodsForm` and sends it in `save`; `FormEditView` renders it. Items are immutable: each edit replaces
 * the item under its key.
 */
export class FormEditStore<Model extends object = object, Item extends FormItem = FormItem> {
  /** The record being edited; unset for a new record. */
  @observable.ref model?: Model | null;
  /** The items by key, in display order. */
  @observable.shallow rowsMap: Map<string, Readonly<Item>> = new Map();
  /** Options of the drop-down that was opened last. */
  @observable.ref oprationList: readonly MarkedOption[] = [];
  /** The `propShowKey` codes of the items to show. If undefined, all are shown. */
  @observable.ref filterProps?: readonly string[];
  /** Id of the record being edited, empty for a new one. */
  id = '';

  /** How fields that hold several entries are merged with what others have saved. The others are replaced. */
  protected readonly merges: Merges<Partial<Model>> = {};

  /** The items' values when the form was last opened or saved. */
  private knownValues = new Map<string, string>();
  /** Items that the last save has not stored, although it has stored the others. */
  protected unsavedKeys: readonly string[] = [];
  /** The record when the form was last opened or saved, and what a save without any change would send. */
  private opened?: {
    record: Partial<Model>;
    fields: Partial<Model>;
    changes: OwnChanges<Partial<Model>>;
    /** Has every field that the service has sent so far: it may leave one out once others have emptied it. */
    known: Partial<Model>;
  };
  /** What the last save has sent. */
  private sentFields?: Partial<Model>;

  constructor(public docSvc?: DocSvc) {
    makeObservable(this);
  }

  // Loading

  /** Loads the record, or starts a new one if `id` is empty. */
  async setID(id: string | number | null | undefined): Promise<void> {
    this.id = String(id ?? '');
    try {
      if (this.id) return await this.loadGoodsForm();
      await this.startFrom(null);
    } catch (error) {
      toast.show((error as Error).message);
    }
  }

  /** Sets the record and rebuilds the form. */
  @action setModel(model: Model | null): void | Promise<void> {
    this.model = model;
    this.sentFields = undefined;
    this.opened = undefined;
    return this.setup();
  }

  /** Override to request the record with `id`. It is requested again by `mergedFields`. */
  protected fetchRecord?(): Promise<Model>;

  /** Shows the record with `id`. Override it if `fetchRecord` is not all that the form needs. */
  @action async loadGoodsForm(): Promise<void> {
    if (this.fetchRecord) await this.showRecord(this.fetchRecord());
  }

  /** Shows a record when it arrives, unless another was requested in the meantime. */
  protected async showRecord(request: Promise<Model>): Promise<Model> {
    const { id } = this;
    const record = await request;
    if (id === this.id) await this.startFrom(record);
    return record;
  }

  /** What the user enters while `setup` still loads something is a change. */
  private async startFrom(record: Model | null): Promise<void> {
    const isBuilt = this.setModel(record);
    this.markUnchanged();
    await isBuilt;
  }

  /** Override to build the items. Call `super.setup()` first to clear the form. */
  @action setup(): void | Promise<void> {
    this.rowsMap.clear();
  }

  /** Override to send the record: `mergedFields`, or `recordToSend` if it has a `version`. Resolves with the response. */
  @action async save(): Promise<unknown> {
    return undefined;
  }

  // Items

  getFormItem(props: Partial<Item>): Item {
    return formItemOf(props);
  }

  /** Appends items to the form. An item with an existing key replaces that item. */
  @action addItems(items: readonly Partial<Item>[]) {
    for (const props of items) {
      this.rowsMap.set(props.key ?? `item ${this.rowsMap.size}`, this.getFormItem(props));
    }
  }

  @action updateItemPropsForKey(key: string | undefined, props: Partial<Item> | undefined) {
    const item = key === undefined ? undefined : this.rowsMap.get(key);
    if (item && props) this.rowsMap.set(key!, { ...item, ...props });
  }

  /** Stores an item's images, given in grid order: existing ones and new local files. */
  async onImageChangedForItem(item: Readonly<FormItem>, images: readonly FormPicture[]): Promise<[]> {
    const { docSvc } = this;
    if (!docSvc) throw new Error('This form has no document service for pictures');
    const ids = await storePictures(docSvc, images);
    const stored: Partial<FormItem> = {
      paramValue: ids.join(','),
      value: docSvc.docURLThumbsFromFileIDs(ids.join(',')).join(','),
    };
    this.updateItemPropsForKey(item.key, stored as Partial<Item>);
    return [];
  }

  /** Fills `oprationList` with the options of a drop-down item. */
  @action getDropDownOprationList(item: Readonly<FormItem>, dict: BasicDict) {
    this.oprationList = dropDownOptions(item, dict);
  }

  /** Adds an address row (`step` 1), or removes the extra row at `index` (`step` -1). */
  @action mutiCellButtonClick(step: number, index?: number) {
    const { mutiCellNum, subArr = [] } = this.rowsMap.get(ADDRESS_KEY) ?? {};
    if (!mutiCellNum || (step > 0 && mutiCellNum >= MOST_ROWS)) return;
    const rows: Partial<FormItem> = {
      mutiCellNum: mutiCellNum + step,
      subArr: step < 0 && index !== undefined ? subArr.filter((_, at) => at !== index) : subArr,
    };
    this.updateItemPropsForKey(ADDRESS_KEY, rows as Partial<Item>);
  }

  /**
   * The record to save: the loaded record with each item's `paramValue` under its key. `own` supplies the
   * fields of items that send something else. Throws for a number with a comma of unknown meaning.
   */
  protected recordToSend(own: Record<string, (item: Readonly<Item>) => object> = {}): Partial<Model> {
    const record: Record<string, unknown> = this.model ? { ...this.model, action: 'edit' } : {};
    for (const item of this.rowsMap.values()) {
      if (!item.key) continue;
      if (isNumberKeyboard(item.keyboardType) && hasUnclearComma(item.paramValue)) {
        throw new Error(punctuate`${item.title}：${i18n.t('enterNumber')}`);
      }
      Object.assign(record, own[item.key]?.(item) ?? { [item.key]: item.paramValue });
    }
    return record as Partial<Model>;
  }

  /** What a save sends if nobody else has changed the record. */
  protected fieldsToSend(): Partial<Model> {
    return this.recordToSend();
  }

  /**
   * The record to save, loaded again: a save sends the whole record, so only what the user has changed may come from the
   * form. Without `fetchRecord`, and for a new record, the same as `fieldsToSend`.
   */
  protected async mergedFields(): Promise<Partial<Model>> {
    const fields = this.fieldsToSend();
    const { opened } = this;
    if (!opened || !this.fetchRecord) return fields;
    const record = await this.fetchRecord();
    const stored = { ...opened.fields };
    opened.known = { ...opened.known, ...record };
    for (const key of Object.keys(opened.known) as (keyof Model)[]) {
      const isSent = key in stored || !(key in opened.record);
      if (isSent && !isSameValue(record[key], opened.record[key])) stored[key] = record[key];
    }
    this.sentFields = opened.changes.putOn(stored, fields);
    return { ...this.sentFields };
  }

  /**
   * Call it after opening and saving, and for `keys` that get their values later: `hasChanges` and `mergedFields` are
   * about what follows.
   */
  markUnchanged(keys?: readonly string[]): void {
    const unsaved = this.unsavedKeys.map((key) => [key, this.knownValues.get(key)] as const);
    if (!keys) this.knownValues.clear();
    for (const key of keys ?? this.rowsMap.keys()) this.knownValues.set(key, this.comparableValue(key));
    for (const [key, value] of unsaved) if (value !== undefined) this.knownValues.set(key, value);
    const record = this.sentFields ?? this.model;
    if (keys || !this.id || !record || !this.fetchRecord) return;
    const fields = this.fieldsToSend();
    // A save may have sent what others had changed, which the items do not show.
    this.opened = {
      record,
      fields: this.sentFields ?? fields,
      changes: new OwnChanges(fields, this.merge.bind(this)),
      known: (this.sentFields && this.opened?.known) ?? record,
    };
  }

  /** Puts on `stored` what has changed from `loaded` to `mine`. */
  protected merge(mine: Partial<Model>, loaded: Partial<Model>, stored: Partial<Model>): Partial<Model> {
    return mergeFields(this.merges)(mine, loaded, stored);
  }

  /** Whether the user has entered anything that would be lost. */
  get hasChanges(): boolean {
    return [...this.knownValues].some(([key, value]) => this.comparableValue(key) !== value);
  }

  private comparableValue(key: string): string {
    const { paramValue = '', subArr, qrcodes, extraItems } = this.rowsMap.get(key) ?? {};
    return JSON.stringify([paramValue, subArr, qrcodes, extraItems]);
  }

  // Derived state

  @computed get sections(): FormSection<Item>[] {
    const { filterProps } = this;
    const shown = [...this.rowsMap.values()].filter(
      ({ propShowKey }) => !filterProps || !propShowKey || filterProps.includes(propShowKey),
    );
    return formSections(shown, ({ groupName }) => groupName);
  }

  /** Whether every required item has a value. Includes items excluded by `filterProps`, but not hidden ones. */
  @computed get canSave(): boolean {
    return ![...this.rowsMap.values()].some((item) => !item.hidden && this.isMissing(item));
  }

  /** Like `canSave`, but includes hidden items and returns the last missing one. */
  @computed get canSaveDetail(): { enable: boolean; requireItem?: Readonly<Item> } {
    const requireItem = [...this.rowsMap.values()].findLast((item) => this.isMissing(item));
    return { enable: !requireItem, requireItem };
  }

  @computed get mode(): FormMode {
    return this.model ? FormMode.edit : FormMode.add;
  }

  @computed get oprationListName(): string[] {
    return this.oprationList.map(optionName);
  }

  private isMissing({ key, isRequired, paramValue }: Readonly<FormItem>): boolean {
    return Boolean(key) && isRequired && !paramValue;
  }
}
