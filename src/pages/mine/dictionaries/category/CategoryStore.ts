/*
 * Reads the category tree from the local database and carries one category through editing, moving
 * and saving. `edit` fills `currentItem` and takes a snapshot of it, `change` and `chooseParent`
 * alter it, and `saveCategory` merges it with the stored state and sends it. Saves and imports do
 * not touch `list`: they sync the local table and emit an event, on which the pages read the tree
 * again.
 */
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { mergeFields, OwnChanges } from '@client/base/util/ownChanges';
import type { StdClassNode } from '@client/contract/goodsBaseData';
import { action, makeObservable, observable, runInAction } from 'mobx';
import {
  codeOf,
  codesLeadingTo,
  flattenTree,
  type TreeEntry,
  type TreeNode,
} from '@/components/tree-check-list/treeItems';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GoodsClassDao } from '@/core/database/dao/GoodsClassDao';
import { refreshAfterSave } from '../saveAndRefresh';
import { type CategoryNode, categoryTreeOf, TOP_LEVEL } from './categoryTreeOf';

const { t } = i18n;

/**
 * The top level counts as 1.
 */
const MOST_LEVELS = 3;

/**
 * The height of a branch with its own node: 1 for a leaf, 2 for a node with only leaves below it.
 * The 0 covers a node without children, where `Math.max()` would give -Infinity.
 */
const levelsOf = ({ items = [] }: TreeNode): number => 1 + Math.max(0, ...items.map(levelsOf));

export interface EditedCategory {
  /** Absent for a new category. */
  code?: string;
  value: string;
  parentCode: string;
  /**
   * For display only; a save sends `parentCode`.
   */
  parentName: string;
  showorder: string;
  isEnabled: boolean;
}

const NEW_CATEGORY: EditedCategory = {
  value: '',
  parentCode: TOP_LEVEL,
  parentName: '',
  showorder: '',
  isEnabled: true,
};

/**
 * The form holds `TOP_LEVEL` where a tree node has no parent code, and `isEnabled` is the reverse
 * of the node's `flag`.
 */
const editedOf = (node: CategoryNode): EditedCategory => ({
  code: codeOf(node),
  value: node.value,
  parentCode: String(node.parentCode ?? TOP_LEVEL),
  parentName: node.parentName,
  showorder: node.showorder,
  isEnabled: !node.flag,
});

/** The tree of goods categories, the category being edited, and the import of standard categories. */
@injectable()
export class CategoryStore {
  static moduleName = 'category';

  @observable isShowDisableItem = false;
  /** The top-level nodes; undefined until they are loaded. */
  @observable.ref list?: CategoryNode[];
  @observable.ref currentItem = NEW_CATEGORY;
  @observable.ref importList: StdClassNode[] = [];

  /** With the disabled categories, which count towards the depth of a branch that is moved. */
  private wholeTree: CategoryNode[] = [];
  private readonly loads = new LatestRequest();
  /**
   * The category as it was when editing began. `hasChanges` compares with it, and `mergedItem`
   * needs it to tell the user's changes from those of others.
   */
  private changes = new OwnChanges(NEW_CATEGORY, mergeFields());

  constructor(
    private readonly dao: GoodsClassDao,
    private readonly api: GoodsBaseDataApi,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {
    makeObservable(this);
  }

  get categoryList(): CategoryNode[] | undefined {
    return this.list;
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return this.changes.isChanged(this.currentItem);
  }

  /** After a failure the old tree stays. */
  async getCategoryTree(): Promise<void> {
    const isNewest = this.loads.start();
    // Disabled rows are read even while they are hidden, because `wholeTree` needs them.
    const rows = await this.dao.getAllGoodsClassItems(true).catch(() => undefined);
    if (!rows || !isNewest()) return;
    runInAction(() => {
      this.wholeTree = categoryTreeOf(rows);
      // `categoryTreeOf` drops rows whose parent is missing, so hiding a disabled category also
      // hides the enabled ones below it.
      this.list = this.isShowDisableItem
        ? this.wholeTree
        : categoryTreeOf(rows.filter(({ delflag }) => !delflag));
    });
  }

  @action setShowDisableItem(isShown: boolean): Promise<void> {
    this.isShowDisableItem = isShown;
    return this.getCategoryTree();
  }

  /** Starts editing a category, or a new one. */
  @action edit(node?: CategoryNode): void {
    this.currentItem = node ? editedOf(node) : NEW_CATEGORY;
    // Taken anew for each edit, or changes would be measured against the category opened before.
    this.changes = new OwnChanges(this.currentItem, mergeFields());
  }

  @action change(changes: Partial<EditedCategory>): void {
    // A new object is needed, as `currentItem` is observed by reference and a write to one of its
    // fields would notify nobody.
    this.currentItem = { ...this.currentItem, ...changes };
  }

  /** Moves `currentItem` below a category, or to the top level. Throws if the tree would become invalid. */
  chooseParent(parent?: TreeEntry): void {
    const { code } = this.currentItem;
    // The codes of the parent and of the categories above it, so the length of `path` is the
    // parent's level.
    const path = parent ? codesLeadingTo(this.wholeTree, (node) => codeOf(node) === codeOf(parent)) : [];
    // A new category has no code and is not found; it then counts as one level.
    const branch = flattenTree(this.wholeTree).find((node) => codeOf(node) === code);
    // The path holds the category itself when the parent is that category or lies below it, and
    // such a move would close a loop.
    if (code && path.includes(code)) throw new Error(t('_dictionary.parentInsideItself'));
    // Below a parent on level 2, a new category gives 2 + 1 = 3 and fits; a branch two levels high
    // gives 2 + 2 = 4 and is refused.
    if (parent && path.length + (branch ? levelsOf(branch) : 1) > MOST_LEVELS)
      throw new Error(t('categoryLevelLimit'));
    this.change({ parentCode: parent ? codeOf(parent) : TOP_LEVEL, parentName: parent?.value ?? '' });
  }

  async saveCategory(): Promise<void> {
    // A name of nothing but spaces is refused before the sync and the request.
    if (!this.currentItem.value.trim()) throw new Error(t('_goods.nameCanNotBeEmpty'));
    const { code, value, parentCode, showorder, isEnabled } = await this.mergedItem();
    await this.api.saveStdClass({
      pk: code,
      jsonparam: { name: value.trim(), parentid: parentCode, showorder, delflag: isEnabled ? 0 : 1 },
    });
    await this.announce();
  }

  /** What the user has changed, put on the category as others have saved it meanwhile. */
  private async mergedItem(): Promise<EditedCategory> {
    const { currentItem, changes } = this;
    if (!currentItem.code) return currentItem;
    // The sync comes before the read, so that the stored row includes what others have saved.
    // Disabled rows are read too, as the edited category may be one of them.
    await this.dbSyncSvc.syncDataWithType('dres_style_class');
    const nodes = flattenTree(categoryTreeOf(await this.dao.getAllGoodsClassItems(true)));
    const stored = nodes.find((node) => codeOf(node) === currentItem.code);
    // If the user changed the name while someone else set the order to 5, the result has the new
    // name and order 5. A category that is no longer stored is sent as edited.
    return stored ? changes.putOn(editedOf(stored), currentItem) : currentItem;
  }

  async loadStandardCategoryTree(): Promise<void> {
    const { data } = await this.api.getCenterStyleClassTree();
    runInAction(() => {
      this.importList = data?.options ?? [];
    });
  }

  /** Copies standard categories into the company's tree, each with the categories above it. */
  async importCategories(chosen: readonly TreeEntry[]): Promise<void> {
    const chosenCodes = new Set(chosen.map(codeOf));
    // The codes above the ticked ones are added: ticking a single category on level 3 sends three
    // codes.
    const codes = codesLeadingTo(this.importList, (node) => chosenCodes.has(codeOf(node)));
    if (!codes.length) throw new Error(t('selectedHintPrefixSomeOne', { name: t('class') }));
    await this.api.copyStdClass({ codes: codes.join(',') });
    await this.announce();
  }

  private async announce(): Promise<void> {
    // The table is synced before the event goes out, because the listeners read the tree from it.
    await refreshAfterSave(() => this.dbSyncSvc.syncDataWithTypes(['dres_style_class']));
    EventBus.emit(EventTypes.CartoryDidChangedEvent);
  }
}
