/*
 * Holds the form for one custom property, from loading through editing to saving. `open` sets the
 * owner and the id, blanks the form and then loads what is needed. Each edit replaces `item` with
 * a changed copy, from which the getters derive what the page shows. For a stored property, `save`
 * puts the user's changes on a freshly fetched copy, so it depends on an earlier successful load.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isSameValue, mergeFields, mergeStoredRows, OwnChanges } from '@client/base/util/ownChanges';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { UserStore } from '@/core/session/UserStore';
import { ownerTextOf, PropOwner } from '../propOwner';
import { hasOptions, optionsToSend, type PropOption } from './propOptions';

const { t } = i18n;

interface PropItem {
  name: string;
  parentid: Id;
  /** The code of the data type. */
  parenttypeid: string;
  delflag: string;
  children?: PropOption[];
}

const mergeItems = mergeFields<PropItem>({ children: mergeStoredRows(({ name }) => name.trim()) });

/** The form of one custom property. */
@injectable()
export class CustomPropEditStore {
  /** Empty for a new property. */
  id = '';
  parentid: PropOwner = PropOwner.goods;
  @observable title = t('_properties.custom');
  /**
   * Only a replacement of the whole object is noticed, so edits must copy it and not write into
   * it. `blank` reads `parentid`, which therefore has to be initialised above.
   */
  @observable.ref item: PropItem = this.blank();
  /** Absent until the property has loaded. */
  private changes?: OwnChanges<PropItem>;

  constructor(
    private readonly api: GoodsPropsApi,
    readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  get dataTypeOptions() {
    return this.userStore.customPropDataTypeOptions;
  }

  get parentTypeName(): string {
    const { parenttypeid } = this.item;
    // An unknown code is shown as it is. With no type chosen the result is empty, and the page
    // puts a prompt in its place.
    return this.dataTypeOptions.find(({ value }) => String(value) === parenttypeid)?.name ?? parenttypeid;
  }

  get needsChildren(): boolean {
    return hasOptions(this.item.parenttypeid);
  }

  get parentidName(): string {
    return t(ownerTextOf(this.parentid));
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    // Without loaded data the form is compared with a blank one, so a new property counts as
    // changed once something is entered.
    return this.changes?.isChanged(this.item) ?? !isSameValue(this.item, this.blank());
  }

  /** Why the form cannot be saved yet, if it cannot. */
  get fault(): string | undefined {
    if (!this.item.name.trim()) return t('_goods.nameCanNotBeEmpty');
    if (!this.item.parenttypeid) return t('selectOne', { name: t('type') });
    // One named option is enough. Options of spaces alone do not count, and `optionsToSend` drops
    // them unless they have an id.
    if (this.needsChildren && !this.children.some(({ name }) => name.trim()))
      return t('_properties.needsOption');
    return undefined;
  }

  get children(): readonly PropOption[] {
    return this.item.children ?? [];
  }

  @action setup(): void {
    this.item = this.blank();
  }

  @action updateItemValueForKey<Key extends keyof PropItem>(key: Key, value: PropItem[Key]): void {
    this.item = { ...this.item, [key]: value };
  }

  /** Rejects if the property or the data types cannot be loaded. */
  async open(parentid: PropOwner, id = ''): Promise<void> {
    this.parentid = parentid;
    this.id = id;
    // Must follow the assignment of `parentid`, which the blank item copies.
    this.setup();
    await Promise.all([
      id && this.load(),
      this.dataTypeOptions.length || this.userStore.loadCustomPropDataTypeOptions(),
    ]);
    // The request may succeed and still bring no data types, and then no type could be chosen or
    // named.
    if (!this.dataTypeOptions.length) throw new Error(t('actionFailed'));
  }

  async load(): Promise<void> {
    const item = await this.fetchItem();
    runInAction(() => {
      this.item = item;
    });
    // Set only after a successful fetch, so its presence also tells `save` that the form holds
    // real data.
    this.changes = new OwnChanges(item, mergeItems);
  }

  private async fetchItem(): Promise<PropItem> {
    const prop = await this.api.fetchCustomPropDetail({ pk: this.id });
    // Codes become strings because the form compares them with texts such as '0'. A missing
    // `delflag` counts as '0', which the page shows as enabled.
    return {
      name: prop.name ?? '',
      parentid: prop.parentid ?? this.parentid,
      parenttypeid: String(prop.parenttypeid ?? ''),
      delflag: String(prop.delflag ?? '0'),
      children: prop.children?.map((option) => ({ ...option, name: option.name ?? '' })),
    };
  }

  addChild(): void {
    const option = { name: '', parentid: this.item.parenttypeid, delflag: '0' };
    this.updateItemValueForKey('children', [...this.children, option]);
  }

  updateChild(index: number, name: string): void {
    const children = this.children.map((option, place) => (place === index ? { ...option, name } : option));
    this.updateItemValueForKey('children', children);
  }

  removeChild(index: number): void {
    this.updateItemValueForKey(
      'children',
      this.children.filter((_, place) => place !== index),
    );
  }

  async save(): Promise<void> {
    const { id, parentid } = this;
    // After a failed load, a save would overwrite the property with a blank form.
    if (id && !this.changes) throw new Error(t('loadingFailedTryAgain'));
    // Fetching again lets the edits go onto the current record instead of the one seen on opening.
    // A new property has no `changes` and is sent as entered.
    const item = this.changes?.putOn(await this.fetchItem(), this.item) ?? this.item;
    const { name, parenttypeid, delflag, children = [] } = item;
    // The ids go along only for a stored property, and the options only for a type that has them:
    // '3' sends `children`, '1' leaves the field out.
    await this.api.saveCustomProp({
      jsonparam: {
        parentid,
        name,
        parenttypeid,
        delflag,
        ...(id && { id, pk: id }),
        ...(hasOptions(parenttypeid) && { children: optionsToSend(children) }),
      },
    });
    if (!id) this.setup();
    // Not awaited, so the save is finished before the shared properties have been reloaded.
    void this.userStore.loadCustomerProps();
  }

  private blank(): PropItem {
    return { name: '', parentid: this.parentid, parenttypeid: '', delflag: '0' };
  }
}
