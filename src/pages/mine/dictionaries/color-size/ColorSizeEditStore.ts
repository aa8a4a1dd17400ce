/*
 * Holds the state of the pages that maintain or pick colours and sizes. `open` chooses the kind
 * and clears earlier results, a load fills `groups` from the local database, and `groupDatas`
 * derives the visible list with selection marks and add tiles. Dialogs work on `inputs`, which
 * `setInputValue` or `fillFrom` must fill before a save reads them. A save goes to the server
 * first, then synchronises the table to the device and reloads, so the lists show what the local
 * database holds.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { hasSameMembers } from '@client/base/util/hasSameMembers';
import { mergeFields, OwnChanges } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import { goodsBaseDataOps } from '@client/contract/goodsBaseData';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { PositionApi } from '@/core/api/PositionApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { ColorSizeGroupDao, type GroupFilter } from '@/core/database/dao/ColorSizeGroupDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { NotRefreshedError, refreshAfterSave } from '../saveAndRefresh';
import {
  ADD_TILE,
  type DialogInput,
  type DictGroup,
  type DictItem,
  dictionaryKinds,
  EditType,
  EmptyDataType,
  type EnableCheck,
  itemsOf,
} from './colorSizeModel';

const { t } = i18n;

/**
 * For reads where hiding disabled records would give a wrong answer, such as judging an empty
 * search or finding the stored version of a record.
 */
const INCLUDING_DISABLED = { isAll: true, isSubAll: true };

/** The record that a dialog saves. A new one has no `id`. */
export type EditedRecord = Partial<Pick<DictItem, 'id' | 'parentid'>>;

/** What a save can change of an item or a group. */
type RecordValues = Partial<Record<DialogInput['key'], string>> & { parentid?: string; delflag?: number };

interface RecordSave {
  isAdd: boolean;
  isGroup: boolean;
  /** The list page sends sizes to an interface of their own. */
  isSizeInterface: boolean;
  /**
   * Off for the first of two linked saves, because the second one reloads anyway.
   */
  reload: boolean;
  skipMsgIds?: string;
}

/**
 * The sort order becomes text because dialog inputs hold text. Otherwise a stored 5 and a typed
 * "5" would differ in type.
 */
const groupValues = ({ name, parenttypeid, delflag }: Omit<DictGroup, 'datas'>): RecordValues => ({
  name,
  parenttypeid: String(parenttypeid),
  delflag,
});

/**
 * Uses the keys of the dialog inputs and the same text forms. Pieces of 0 become an empty string
 * and 3 becomes "3", just as `setInputValue` shows them, so an untouched input equals its starting
 * value.
 */
function recordValues(record: DictItem | DictGroup): RecordValues {
  if ('datas' in record) return groupValues(record);
  const { code = '', num, internationalSize = '', parentid } = record;
  return { ...groupValues(record), code, num: String(num || ''), internationalSize, parentid };
}

/** Maintains the colours or the sizes, and lets another page pick some of them. */
@injectable()
export class ColorSizeEditStore {
  static moduleName = 'colorSize';

  /**
   * Not observable, although computed values read it through `kind`. They follow a switch of kind
   * because `open` also replaces `groups` and `selectedItems`.
   */
  type = EditType.EditTypeColor;
  /** False while picking. */
  isEdit = true;

  /** The company's word for colour or size. */
  @observable title = '';
  @observable isShowDisableItem = false;
  @observable searchText = '';
  /** The groups of the last load without a search. */
  @observable.ref allGroupDatas: DictGroup[] = [];
  /**
   * Tracked by reference: assign a new array, since pushing into this one would notify nobody.
   */
  @observable.ref selectedItems: DictItem[] = [];
  /**
   * Tells why a search found nothing and is set together with `emptyDisableItem`. A load that
   * finds groups does not clear them; `resetEmptyStatus` does.
   */
  @observable emptyDataType?: EmptyDataType;
  @observable.ref emptyDisableItem?: DictItem | DictGroup<DictItem>;
  @observable.ref currentGroup?: DictGroup;
  @observable.ref inputs: DialogInput[] = [];
  /** Absent for a new record. */
  @observable.ref enableCheck?: EnableCheck;
  /** The name of the group chosen in the item dialog. */
  @observable dropName = '';

  /**
   * The latest load as read, without selection marks or add tiles.
   */
  @observable.ref private groups: DictGroup<DictItem>[] = [];
  /**
   * Holds `id`s, although `preselect` receives `sid`s.
   */
  private preselected: readonly string[] = [];
  /** What the user changes in the record that fills the dialog, and in the open group. Absent for new ones. */
  private dialogChanges?: OwnChanges<RecordValues>;
  private groupChanges?: OwnChanges<RecordValues>;
  /**
   * The inputs as the dialog was last filled. Typing replaces `inputs` only, so `resetInputValue`
   * can bring these back.
   */
  private cacheInputs: DialogInput[] = [];
  private cacheCheckData?: EnableCheck;
  private readonly loads = new LatestRequest();

  constructor(
    private readonly userStore: UserStore,
    private readonly colorSizeGroupDao: ColorSizeGroupDao,
    private readonly dBSvc: DBSyncSvc,
    private readonly bizParamsStore: BizParamsStore,
    private readonly goodsBaseDataApi: GoodsBaseDataApi,
    private readonly permissionSvc: PermissionSvc,
    private readonly api: PositionApi,
  ) {
    makeObservable(this);
  }

  get kind() {
    return dictionaryKinds[this.type];
  }

  private get isSize(): boolean {
    return this.type === EditType.EditTypeSize;
  }

  /**
   * Decides both whether the item dialog has a `num` input and whether a save sends `num`.
   */
  private get hasPiecesPerGroup(): boolean {
    return this.isSize && this.bizParamsStore.isSaleGroup();
  }

  may(right: 'add' | 'edit' | 'disable'): boolean {
    return this.permissionSvc.hasPermission(this.kind.rights[right].id);
  }

  // Loading

  /** Starts afresh, because a page that is still closing may have shared this store. */
  @action open(type: EditType, isEdit: boolean): void {
    // `allGroupDatas`, `currentGroup` and the dialog are not cleared here. `allGroupDatas` keeps
    // its old groups until the next load without a search.
    Object.assign(this, {
      type,
      isEdit,
      searchText: '',
      isShowDisableItem: false,
      groups: [],
      selectedItems: [],
      preselected: [],
    });
    this.resetEmptyStatus();
    this.readTitle();
  }

  @action private readTitle(): void {
    this.title = this.isSize ? this.bizParamsStore.getSizeName() : this.bizParamsStore.getColorName();
  }

  getBaseData(): Promise<void> {
    this.readTitle();
    return this.onShowDisableItem();
  }

  /** Loads the groups that match the search. A superseded load changes nothing. */
  async onShowDisableItem(): Promise<void> {
    // Taken before the first await, so the order of the calls decides which load is newest, not
    // the order in which they end.
    const isNewest = this.loads.start();
    // Copied now because the user may type on while the query runs.
    const { isShowDisableItem: isAll, searchText } = this;
    const groups = await this.readGroups({ isAll, isSubAll: isAll, searchText });
    // Judged before the empty list is published, so the reason is already there when the list
    // appears.
    if (!groups.length && isNewest()) await this.judgeEmptyType(searchText);
    // Asked again, since a newer load may have started during either query.
    if (!isNewest()) return;
    runInAction(() => {
      this.groups = groups;
      // A search for "Neon green" can shrink `groups` to one group while this list stays complete.
      if (!searchText) this.allGroupDatas = groups;
    });
  }

  /**
   * Sizes and colours arrive under different field names. Both become `datas` here, so the rest of
   * the store need not tell them apart.
   */
  private async readGroups(filter: GroupFilter): Promise<DictGroup<DictItem>[]> {
    if (this.isSize) {
      const groups = await this.colorSizeGroupDao.getSizeGroupItems(filter);
      return groups.map(({ sizes, ...group }) => ({ ...group, datas: sizes }));
    }
    const groups = await this.colorSizeGroupDao.getColorGroupItems(filter);
    return groups.map(({ colors, ...group }) => ({ ...group, datas: colors }));
  }

  /**
   * Repeats the search with disabled records and judges only the first group found. With no group
   * at all, every test below falls through to `Default`.
   */
  async judgeEmptyType(searchText: string): Promise<void> {
    if (!searchText) return;
    const [group] = await this.readGroups({ ...INCLUDING_DISABLED, searchText });
    // The text has changed during the query, so this answer belongs to an older search.
    if (searchText !== this.searchText) return;
    const [first] = group?.datas ?? [];
    const exact = group?.datas.find(({ name, delflag }) => name === searchText && delflag);
    // Both disabled has to be tested before the group alone, or the item would stay disabled after
    // its group was enabled. The group is narrowed to the exact item because `enableOneItem` takes
    // the first one.
    if (group?.delflag && exact)
      this.setEmptyStatus(EmptyDataType.GroupAndItemDisable, { ...group, datas: [exact] });
    else if (group?.delflag) this.setEmptyStatus(EmptyDataType.GroupDisable, group);
    else if (first?.delflag) this.setEmptyStatus(EmptyDataType.ItemDisable, first);
    else this.setEmptyStatus(EmptyDataType.Default);
  }

  @action private setEmptyStatus(type?: EmptyDataType, record?: DictItem | DictGroup<DictItem>): void {
    this.emptyDataType = type;
    this.emptyDisableItem = record;
  }

  resetEmptyStatus(): void {
    this.setEmptyStatus();
  }

  @action setSearchText(text: string): void {
    this.searchText = text;
  }

  @action setShowDisableItem(isShown: boolean): void {
    this.isShowDisableItem = isShown;
  }

  /**
   * Selection is worked out here on copies, so changing `selectedItems` is enough to update the
   * marks. The add tile comes last: two items give three tiles with the right to add, and two
   * without it.
   */
  @computed get groupDatas(): DictGroup[] {
    const selected = new Set(this.selectedItems.map(({ sid }) => sid));
    const addTiles = this.may('add') ? [ADD_TILE] : [];
    return this.groups.map((group) => ({
      ...group,
      datas: [...group.datas.map((item) => ({ ...item, isSelected: selected.has(item.sid) })), ...addTiles],
    }));
  }

  // Picking

  /**
   * Selects the items with these `sid`s, disabled ones too: confirming must not take them off a style. Resolves with the
   * `sid`s that the device lacks.
   */
  async preselect(sids: readonly string[]): Promise<string[]> {
    if (!sids.length) return [];
    const items = (await this.readGroups(INCLUDING_DISABLED)).flatMap(({ datas }) => datas);
    // Keeps the order of the given `sid`s and drops those without an item.
    const named = sids.flatMap((sid) => items.find((item) => item.sid === sid) ?? []);
    // Extends the starting selection along with the actual one, so preselecting does not count as
    // a choice by the user.
    this.preselected = [...this.preselected, ...named.map(({ id }) => id)];
    this.select(named, true);
    return sids.filter((sid) => !named.some((item) => item.sid === sid));
  }

  /** The user has selected other items than the page opened with. */
  get hasNewSelection(): boolean {
    // Selecting an item and then deselecting it leaves nothing new.
    return !hasSameMembers(
      this.selectedItems.map(({ id }) => id),
      this.preselected,
    );
  }

  /**
   * The wanted state is read from the item, so pass a copy whose `isSelected` already has its new
   * value.
   */
  saveSelected(item: DictItem): void {
    this.select([item], Boolean(item.isSelected));
  }

  handleSelectOneGroup(selected: boolean, group: DictGroup): void {
    this.select(itemsOf(group), selected);
  }

  /**
   * Reaches only the items on show. Selected items that a search hides keep their state.
   */
  checkedAll(selected: boolean): void {
    this.select(this.groupDatas.flatMap(itemsOf), selected);
  }

  /**
   * Keyed by `id`, so selecting an item twice keeps one entry in its old position, with the newer
   * copy. Selecting B again in A, B, C leaves that order.
   */
  @action private select(items: readonly DictItem[], selected: boolean): void {
    const byId = new Map(this.selectedItems.map((item) => [item.id, item]));
    for (const item of items) {
      if (selected) byId.set(item.id, item);
      else byId.delete(item.id);
    }
    this.selectedItems = [...byId.values()];
  }

  /**
   * Needs a group from `groupDatas`, where the marks are set. The length test matters because
   * `every` is true for an empty list, and a group without items must not count as selected.
   */
  judgeGroupSeleVal(group?: DictGroup): boolean {
    const items = group ? itemsOf(group) : [];
    return items.length > 0 && items.every(({ isSelected }) => isSelected);
  }

  @computed get isAllChecked(): boolean {
    return this.groupDatas.length > 0 && this.groupDatas.every((group) => this.judgeGroupSeleVal(group));
  }

  // The group page

  openGroup(group: DictGroup): void {
    this.setCurrentGroup(group);
    // The starting point is fixed on opening. Typing goes through `setCurrentGroup`, which must
    // not move it, or `hasChanges` would have nothing to compare with.
    this.groupChanges = new OwnChanges(groupValues(group), mergeFields());
  }

  /** Whether leaving the group page would lose input. */
  get hasChanges(): boolean {
    // Compares the name, the sort order and the enabled state. Items do not count, because their
    // own dialog saves them.
    return Boolean(this.currentGroup && this.groupChanges?.isChanged(groupValues(this.currentGroup)));
  }

  @action setCurrentGroup(changes: DictGroup | Partial<DictGroup>): void {
    this.currentGroup = { ...this.currentGroup, ...changes } as DictGroup;
  }

  /** Reads all items of the open group, whatever the list page is searching for or hiding. */
  async updateCurrentGroup(): Promise<void> {
    if (!this.currentGroup) return;
    const groups = await this.readGroups(INCLUDING_DISABLED);
    const group = groups.find(({ id }) => id === this.currentGroup?.id);
    // Passes only `datas`, so a name or sort order typed but not yet saved survives the reload. If
    // the group is not found, the old items stay.
    if (group) this.setCurrentGroup({ datas: [...group.datas, ...(this.may('add') ? [ADD_TILE] : [])] });
  }

  /**
   * Shows the enabled part of the open group. The add tile is kept by its own test, apart from
   * `delflag`.
   */
  @computed get currentGroupData(): DictGroup | undefined {
    const group = this.currentGroup;
    return group && { ...group, datas: group.datas.filter((tile) => tile.isAdd || !tile.delflag) };
  }

  @computed get currentGroupDisableData(): DictGroup | undefined {
    const group = this.currentGroup;
    return group && { ...group, datas: itemsOf(group).filter(({ delflag }) => delflag) };
  }

  // The dialog

  @action setInputValue(
    name = '',
    order = '',
    num?: number,
    code = '',
    internationalSize = '',
    isGroup = false,
  ): void {
    const textInput = (key: DialogInput['key'], title: string, value: string) => ({
      key,
      title,
      value,
      placeholder: t('inputOne', { name: title }),
    });
    const numberInput = (key: DialogInput['key'], title: string, placeholder: string, value: string) =>
      ({ key, title, placeholder, value, keyboardType: 'numeric' }) as const;
    // Without pieces per pack the `num` input is left out altogether, which `onEditItem` tells
    // apart from an input left empty.
    const ofItems = [
      ...(this.hasPiecesPerGroup
        ? [numberInput('num', t('piecesPerPack'), t('enterPiecesPerPack'), String(num || ''))]
        : []),
      textInput('code', t('code'), code),
      ...(this.isSize ? [textInput('internationalSize', t('internationalSize'), internationalSize)] : []),
    ];
    this.inputs = [
      textInput('name', t('name'), name),
      numberInput('parenttypeid', t('sortOrder'), t('enterSortNumber'), order),
      ...(isGroup ? [] : ofItems),
    ];
    this.cacheInputs = this.inputs;
    // The dialog counts as one for a new record until `fillFrom` says otherwise. That is why
    // `fillFrom` sets these two after calling this method.
    this.enableCheck = undefined;
    this.dialogChanges = undefined;
  }

  /** Fills the dialog to edit an item or a group. */
  fillFrom(record: DictItem | DictGroup, delflag = record.delflag): void {
    const order = String(record.parenttypeid);
    if ('datas' in record) this.setInputValue(record.name, order, undefined, '', '', true);
    else this.setInputValue(record.name, order, record.num, record.code, record.internationalSize);
    this.setCheckData(delflag);
    // Starts from the record, not from the `delflag` argument. Enabling from a search passes 0
    // while the record holds 1, so the difference counts as a change to save.
    this.dialogChanges = new OwnChanges(recordValues(record), mergeFields());
  }

  @action setCheckData(delflag: number): void {
    this.enableCheck = { title: t('enable'), enable: !delflag };
    this.cacheCheckData = this.enableCheck;
  }

  /**
   * Builds a new array, which notifies observers and leaves `cacheInputs` as it was.
   */
  @action setInputText(key: DialogInput['key'], value: string): void {
    this.inputs = this.inputs.map((input) => (input.key === key ? { ...input, value } : input));
  }

  @action setDropName(name: string): void {
    this.dropName = name;
  }

  resetDropName(): void {
    this.setDropName('');
  }

  /**
   * Works once for each filling: the cache is emptied, so a second call in a row would leave no
   * inputs.
   */
  @action resetInputValue(): void {
    this.inputs = this.cacheInputs;
    this.enableCheck = this.cacheCheckData;
    this.cacheInputs = [];
    this.cacheCheckData = undefined;
  }

  /**
   * Gives undefined if the dialog has no such input and an empty string if it was left blank.
   */
  private inputValue(key: DialogInput['key']): string | undefined {
    return this.inputs.find((input) => input.key === key)?.value.trim();
  }

  // Saving

  /** Saves the list page's dialog: an item or, with `isGroup`, a group. */
  async onEditItem(
    record: EditedRecord,
    isAdd: boolean,
    isGroup: boolean,
    reload: boolean,
    skipMsgIds?: string,
  ): Promise<void> {
    const num = this.inputValue('num');
    if (!this.inputValue('name')) throw new Error(t('_goods.nameCanNotBeEmpty'));
    if (!isGroup && !record.parentid) throw new Error(t('chooseGroupFirst'));
    // Written as a negation so that NaN is refused too: "two" fails just like "0" or an empty
    // input.
    if (!isGroup && num !== undefined && !(Number(num) > 0)) throw new Error(t('piecesPerPackAboveZero'));
    // For sizes, groups take the size interface as well.
    await this.saveRecord(record, { isAdd, isGroup, isSizeInterface: this.isSize, reload, skipMsgIds });
  }

  /** Saves the group page's dialog. With `parentid` it adds an item to that group. */
  async onGroupEditItem(
    record: EditedRecord,
    parentid?: string,
    isGroup = false,
    skipMsgIds?: string,
  ): Promise<void> {
    if (!this.inputValue('name')) throw new Error(t('enterColorOrSizeName'));
    // A `parentid` argument alone makes this an addition. The pieces are not checked on this path,
    // and a blank value is sent as 0.
    const options = { isAdd: Boolean(parentid), isGroup, isSizeInterface: false, reload: true, skipMsgIds };
    await this.saveRecord(parentid ? { parentid } : record, options);
  }

  /**
   * Both dialogs end here. The typed values are merged with the stored record, sent, synchronised
   * and reloaded, in that order.
   */
  private async saveRecord({ id, parentid }: EditedRecord, options: RecordSave): Promise<void> {
    const { isAdd, isSizeInterface, skipMsgIds } = options;
    const { typeid, table } = options.isGroup ? this.kind.group : this.kind.item;
    const saveAction = isAdd ? 'add' : 'edit';
    // A new record is always enabled. An edit takes its state from `enableCheck` and counts as
    // disabled without one, so `fillFrom` has to run before an edit.
    const typed: RecordValues = {
      ...Object.fromEntries(this.inputs.map(({ key, value }) => [key, value.trim()])),
      parentid,
      delflag: isAdd || this.enableCheck?.enable ? 0 : 1,
    };
    // `num` and `internationalSize` are split off because they are sent only under the conditions
    // below.
    const { num, internationalSize, ...values } = isAdd
      ? typed
      : await this.withOthersChanges(typed, this.dialogChanges, id, options.isGroup);
    // The size interface names an existing record by `pk`, the general one by `id`; a new record
    // has neither. Where sizes are sold by the pack, a size group is sent with `num` 0, having no
    // such input.
    const { sid } = await this.goodsBaseDataApi.saveDictFull({
      jsonparam: {
        ...values,
        typeid,
        action: saveAction,
        ...(!isAdd && { [isSizeInterface ? 'pk' : 'id']: id }),
        ...(isSizeInterface && internationalSize && { internationalSize }),
        ...(this.hasPiecesPerGroup && { num: num || 0 }),
        skipMsgIds,
      },
      epid: this.userStore.user?.epid,
      skipMsgIds,
      checkInvNum: '1',
      ...(isSizeInterface && { interfaceid: goodsBaseDataOps.saveSize.id, action: saveAction }),
    });
    // The server has the record from here on. A failure inside must surface as
    // `NotRefreshedError`, so that nobody takes it for a failed save and adds the record twice.
    await refreshAfterSave(async () => {
      // Must finish before the reload, which reads the local database.
      await this.dBSvc.syncDataWithTypes([table]);
      if (!options.reload) return;
      await this.getBaseData();
      await this.updateCurrentGroup();
      // While picking, a new item is one that the user wants.
      if (isAdd && !options.isGroup && !this.isEdit) await this.selectAdded(sid);
    });
  }

  private async selectAdded(sid: Id | undefined): Promise<void> {
    // Reads without the search text, so the new item is found even when the list hides it.
    const items = (await this.readGroups(INCLUDING_DISABLED)).flatMap(({ datas }) => datas);
    const added = items.filter((item) => sameId(item.sid, sid));
    this.select(added, true);
  }

  /** What the user has changed, put on the record as others have saved it meanwhile. */
  private async withOthersChanges(
    typed: RecordValues,
    changes: OwnChanges<RecordValues> | undefined,
    id: string | undefined,
    isGroup: boolean,
  ): Promise<RecordValues> {
    if (!changes) return typed;
    // Fetches what others have saved. Without it, `stored` could be the same old copy that the
    // user started from.
    await this.dBSvc.syncDataWithType((isGroup ? this.kind.group : this.kind.item).table);
    const groups = await this.readGroups(INCLUDING_DISABLED);
    const records = isGroup ? groups : groups.flatMap(({ datas }) => datas);
    const stored = records.find((record) => sameId(record.id, id));
    // If the user renames Red to Ash while someone else moves it from place 1 to 5, Ash is sent
    // with 5. A record that is not found is sent as typed.
    return stored ? changes.putOn(recordValues(stored), typed) : typed;
  }

  /** Saves `currentGroup`, or adds a group from the dialog. */
  async onEditGroup(isEditing: boolean, skipMsgIds?: string): Promise<void> {
    const { typeid, table } = this.kind.group;
    const { currentGroup } = this;
    const { id } = currentGroup ?? {};
    const edited = currentGroup && groupValues(currentGroup);
    // An edit takes its values from `currentGroup`, which the group page changes directly, while a
    // new group comes from the dialog's inputs.
    const fields = isEditing
      ? ({
          ...(edited && (await this.withOthersChanges(edited, this.groupChanges, id, true))),
          id,
          action: 'edit',
        } as const)
      : ({
          name: this.inputValue('name'),
          parenttypeid: this.inputValue('parenttypeid'),
          delflag: 0,
          action: 'add',
        } as const);
    await this.goodsBaseDataApi.saveDictFull({
      jsonparam: { ...fields, typeid, skipMsgIds },
      skipMsgIds,
      checkInvNum: '1',
    });
    await refreshAfterSave(async () => {
      await this.dBSvc.syncDataWithTypes([table]);
      await this.getBaseData();
    });
  }

  /** Enables what a search has found: an item, a group, or a group and then its item. */
  async enableOneItem(record: DictItem | DictGroup<DictItem>, kind: EmptyDataType): Promise<void> {
    const item =
      kind === EmptyDataType.GroupAndItemDisable && 'datas' in record ? record.datas[0] : undefined;
    // Passing 0 fills the dialog as already enabled.
    this.fillFrom(record, 0);
    try {
      // With an item still to follow, the reload is skipped: the search would run again while that
      // item is disabled.
      await this.onEditItem(record, false, 'datas' in record, !item);
    } catch (error) {
      // The group is enabled on the server, so its item must follow even if the local copy is behind.
      if (item && error instanceof NotRefreshedError)
        await this.enableOneItem(item, EmptyDataType.ItemDisable);
      // Any other failure stops here with the item untouched. After a mere refresh failure the
      // item has been enabled, and the caller still learns of the stale copy.
      throw error;
    }
    if (item) await this.enableOneItem(item, EmptyDataType.ItemDisable);
  }

  async savePropName(code: string, val: string): Promise<void> {
    // The local parameter and the title change only after the server has accepted the word, so a
    // failed request leaves both alone.
    await this.api.saveParamValue({ code, val });
    this.bizParamsStore.syncSystemParamMap(code, { name: code, val });
    this.readTitle();
  }
}
