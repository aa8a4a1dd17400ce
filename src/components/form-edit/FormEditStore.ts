import { toast } from '@client/base/dialogs/toast';
import { action, computed, makeObservable, observable } from 'mobx';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { BasicDict } from '@/core/session/UserStore';
import { dropDownOptions } from './dropDownOptions';
import { type FormItem, FormMode, type MarkedOption, optionName } from './formItem';
import { type FormSection, formSections } from './formSections';
import { type FormPicture, storePictures } from './storePictures';

const ADDRESS_KEY = 'addr';
const MOST_ROWS = 3;

/**
 * The base of every edit page's store. A page store builds its items in `setup`, fetches its record in
 * `loadGoodsForm` and sends it in `save`; `FormEditView` draws it. Items are never changed in place: each edit puts a
 * new one under the same key.
 */
export class FormEditStore<Model extends object = object, Item extends FormItem = FormItem> {
  /** The record being edited; nothing while a new one is made. */
  @observable.ref model?: Model | null;
  /** The form by item key, in the order in which it is shown. */
  @observable.shallow rowsMap: Map<string, Readonly<Item>> = new Map();
  /** Options of the drop-down that was opened last. */
  @observable.ref oprationList: readonly MarkedOption[] = [];
  /** Codes of the items with a `propShowKey` that are shown; all are without a list. */
  @observable.ref filterProps?: readonly string[];
  /** Id of the record being edited, empty for a new one. */
  id = '';

  constructor(public docSvc?: DocSvc) {
    makeObservable(this);
  }

  // Loading

  /** Loads the record, or begins a new one without an id. */
  async setID(id: string | number | null | undefined): Promise<void> {
    this.id = String(id ?? '');
    try {
      await (this.id ? this.loadGoodsForm() : this.setModel(null));
    } catch (error) {
      toast.show((error as Error).message);
    }
  }

  /** Shows the record in a form that is built anew. */
  @action setModel(model: Model | null): void | Promise<void> {
    this.model = model;
    return this.setup();
  }

  /** Hook: fetches the record of `id` and shows it, best through `showRecord`. */
  @action async loadGoodsForm(): Promise<void> {}

  /** Shows a record once it arrives, unless another one was asked for meanwhile. */
  protected async showRecord(request: Promise<Model>): Promise<Model> {
    const { id } = this;
    const record = await request;
    if (id === this.id) await this.setModel(record);
    return record;
  }

  /** Hook: builds the items, after `super.setup()` has emptied the form. */
  @action setup(): void | Promise<void> {
    this.rowsMap.clear();
  }

  /** Hook: sends the record, best made by `recordToSend`; settles with the service's answer. */
  @action async save(): Promise<unknown> {
    return undefined;
  }

  // Items

  getFormItem(props: Partial<Item>): Item {
    const item: FormItem = {
      value: '',
      paramValue: '',
      placeholder: '',
      keyboardType: 'default',
      arrowHidden: false,
      disabled: false,
      handler: null,
      valueCheckProcessHandler: null,
      hidden: false,
      isRequired: false,
      ...props,
    };
    return item as Item;
  }

  /** Adds items at the end of the form; one with a known key takes that one's place. */
  @action addItems(items: readonly Partial<Item>[]) {
    for (const props of items) {
      this.rowsMap.set(props.key ?? `item ${this.rowsMap.size}`, this.getFormItem(props));
    }
  }

  @action updateItemPropsForKey(key: string | undefined, props: Partial<Item> | undefined) {
    const item = key === undefined ? undefined : this.rowsMap.get(key);
    if (item && props) this.rowsMap.set(key!, { ...item, ...props });
  }

  /** Stores the pictures of an item: those that are kept and new local files, in the order of the grid. */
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

  /** Adds a row to the address (1), or takes away (-1) the further row at `index`. */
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
   * What a save sends: the loaded record with what every item sends under its key. `own` gives the fields of those
   * items that send something else.
   */
  protected recordToSend(own: Record<string, (item: Readonly<Item>) => object> = {}): Partial<Model> {
    const record: Record<string, unknown> = this.model ? { ...this.model, action: 'edit' } : {};
    for (const item of this.rowsMap.values()) {
      if (!item.key) continue;
      Object.assign(record, own[item.key]?.(item) ?? { [item.key]: item.paramValue });
    }
    return record as Partial<Model>;
  }

  // What follows from the items

  @computed get sections(): FormSection<Item>[] {
    const { filterProps } = this;
    const shown = [...this.rowsMap.values()].filter(
      ({ propShowKey }) => !filterProps || !propShowKey || filterProps.includes(propShowKey),
    );
    return formSections<Item>(shown);
  }

  /** Whether every required item has a value. Items that `filterProps` leaves out count, hidden ones don't. */
  @computed get canSave(): boolean {
    return ![...this.rowsMap.values()].some((item) => !item.hidden && this.isMissing(item));
  }

  /** The same with hidden items, and the last item that is missing. */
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
