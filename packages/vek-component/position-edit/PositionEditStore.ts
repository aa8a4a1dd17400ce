import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { mergeFields, mergeIds, OwnChanges } from '@client/base/util/ownChanges';
import {
  type ColumnConfig,
  type PermissionNode,
  type RoleParam,
  RoleTree,
  roleParamCodes,
  sensitiveColumnGroups,
} from '@client/contract/roles';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { PositionApi } from './PositionApi';
import {
  checkItem,
  currentOf,
  findItem,
  getAllSelectedTargetids,
  handleResult,
  markCurrent,
  type PermissionItem,
  selectedAllSub,
} from './permissionTree';

export interface RoleParamSection {
  items: RoleParam[];
}

/** The parts of a role that load separately. */
export type RolePart = 'menu' | 'notify' | 'cloudBill' | 'columns' | 'params';

export type SavedPart = 'permissions' | 'columns' | 'params';

const MODIFY_AFTER_PRINT = 'modifyafterprint';
const SHOWN_PARAMS = new Set<string>([...roleParamCodes, MODIFY_AFTER_PRINT]);

const sectionsOf = (response: object | undefined): RoleParamSection[] =>
  Object.values(response ?? {}).flatMap((items) => (Array.isArray(items) ? [{ items }] : []));

const withOfferedOptions = (item: RoleParam): RoleParam =>
  item.code === MODIFY_AFTER_PRINT
    ? { ...item, listOption: item.listOption?.filter(({ id }) => id !== '1') }
    : item;

const readMenuFlag = ({ checked }: PermissionNode) => ({ checked: Boolean(checked) });
const readFlag = ({ checked }: PermissionNode) => ({ checked: checked === 1 });

/** The rights of one role while they are edited. A host adapts it by overriding the protected members. */
@injectable()
export class PositionEditStore {
  static moduleName = 'vek-component-position-edit';

  @observable tabIndex = 0;
  /** The four columns of the menu tree. */
  @observable permissions: PermissionItem[] = [];
  @observable permissions1: PermissionItem[] = [];
  @observable permissions2: PermissionItem[] = [];
  @observable permissions3: PermissionItem[] = [];
  /** True for each sensitive column that the role sees. */
  @observable sensitiveObj: Record<string, boolean | undefined> = {};
  @observable roleParamSections: RoleParamSection[] = [];
  @observable userRoleParamSections: RoleParamSection[] = [];
  @observable notifySections: PermissionItem[] = [];
  @observable cloudBillSections: PermissionItem[] = [];
  /** The edited role. Change it with `setRole`. */
  @observable id = '';
  @observable.shallow failures: Partial<Record<RolePart, Error>> = {};
  /** The role that each part was last loaded for. */
  @observable private loadedFor: Partial<Record<RolePart, string>> = {};

  /** The logged-in user's role ids, joined by ",". The first is their own role. */
  curRoleId = '';

  private readonly requests: Partial<Record<RolePart, LatestRequest>> = {};
  private readonly grantChanges: Partial<Record<RolePart, OwnChanges<Id[]>>> = {};
  private paramChanges?: OwnChanges<Record<string, string>>;

  constructor(readonly api: PositionApi) {
    makeObservable(this);
  }

  // Members for hosts to override

  protected get menuProductId(): string {
    return RoleTree.menu;
  }

  /** The name under which a node of the menu tree is shown. */
  protected nameOf(node: PermissionNode): string {
    return node.name;
  }

  /** The name of the price type with this number, from 1 to 5. */
  protected nameOfPriceType(digit: number): string {
    return `${i18n.t('standardPricePrefix')}${digit}`;
  }

  /** Throws if the menu tree must not be saved with its present rights. */
  protected checkGranted(): void {}

  /** Called after a successful save, with the saved values by code for columns and parameters. */
  protected onSaved(_part: SavedPart, _values: Record<string, string>): void {}

  // Derived values

  get isOwnRole(): boolean {
    return this.id === this.ownRoleId;
  }

  private get ownRoleId(): string {
    return this.curRoleId.split(',')[0] ?? '';
  }

  isLoaded(part: RolePart): boolean {
    return this.loadedFor[part] === this.id;
  }

  /** Whether leaving the editor would lose what the user has granted, revoked or chosen. */
  get hasChanges(): boolean {
    const trees = { menu: this.permissions, notify: this.notifySections, cloudBill: this.cloudBillSections };
    return (
      (['menu', 'notify', 'cloudBill'] as const).some(
        (part) =>
          this.isLoaded(part) && this.grantChanges[part]?.isChanged(getAllSelectedTargetids(trees[part])),
      ) ||
      (this.isLoaded('params') && Boolean(this.paramChanges?.isChanged(this.shownParams)))
    );
  }

  @computed get stdpriceItem() {
    return [1, 2, 3, 4, 5].map((digit) => {
      const key = `stdprice${digit}`;
      return { title: this.nameOfPriceType(digit), key, value: this.sensitiveObj[key] };
    });
  }

  @computed get roleParamSectionsShow(): RoleParamSection[] {
    return this.roleParamSections.map(({ items }) => ({
      items: items.filter(({ code }) => SHOWN_PARAMS.has(code)).map(withOfferedOptions),
    }));
  }

  @computed get notifyGroup1() {
    return currentOf(this.notifySections);
  }

  @computed get cloudBillGroup1() {
    return currentOf(this.cloudBillSections);
  }

  @computed get cloudBillGroup2() {
    return currentOf(this.cloudBillGroup1?.children);
  }

  @action setTabIndex(index: number) {
    this.tabIndex = index;
  }

  // Loading

  /** Switches to a role and drops everything that was loaded for another one. */
  @action setRole(id: Id, curRoleId = this.curRoleId) {
    this.curRoleId = curRoleId;
    if (String(id) === this.id) return;
    this.id = String(id);
    this.showMenuTree([]);
    this.notifySections = [];
    this.cloudBillSections = [];
    this.roleParamSections = [];
    this.sensitiveObj = {};
    this.failures = {};
    this.loadedFor = {};
  }

  /** Loads every part. Never rejects: see `failures`. */
  async loadAll(): Promise<void> {
    await Promise.allSettled([
      this.loadPermissions(),
      this.loadRoleColumnConfig(),
      this.loadRoleParam(),
      this.ownRoleId && this.loadUserRoleParam(),
    ]);
  }

  /** Loads the menu tree, then starts loading the other two trees. */
  async loadPermissions(): Promise<void> {
    const read = (node: PermissionNode) => ({ ...readMenuFlag(node), name: this.nameOf(node) });
    await this.load('menu', this.fetchTree(this.menuProductId), (nodes) =>
      this.showMenuTree(handleResult(nodes, read)),
    );
    Promise.allSettled([this.loadNotifyPermission(), this.loadCloudBillPermission()]);
  }

  loadNotifyPermission(): Promise<void> {
    return this.load('notify', this.fetchTree(RoleTree.notify), (nodes) => this.initNotifySections(nodes));
  }

  loadCloudBillPermission(): Promise<void> {
    return this.load('cloudBill', this.fetchTree(RoleTree.cloudBill), (nodes) =>
      this.initCloudBillSections(nodes),
    );
  }

  loadRoleColumnConfig(): Promise<void> {
    const request = this.api.getRoleColumnConfigByRoleId({ roleid: this.id });
    return this.load('columns', request, (config) => this.handleRoleColumnConfigData(config));
  }

  loadRoleParam(): Promise<void> {
    return this.load('params', this.api.fetchRoleParams({ roleid: this.id }), (response) => {
      this.roleParamSections = sectionsOf(response);
      this.watchParams(this.shownParams);
    });
  }

  async loadUserRoleParam(): Promise<void> {
    const response = await this.api.fetchRoleParams({ roleid: this.ownRoleId });
    runInAction(() => {
      this.userRoleParamSections = sectionsOf(response);
    });
  }

  private async fetchTree(productId: string): Promise<PermissionNode[]> {
    return (await this.api.fecthPositionPermissions({ roleId: this.id, productId })).children ?? [];
  }

  /** Applies a response, unless the role has changed or the part was requested again. */
  private async load<Value>(part: RolePart, request: Promise<Value>, apply: (value: Value) => void) {
    const { id } = this;
    this.requests[part] ??= new LatestRequest();
    const isLatest = this.requests[part].start();
    const ifCurrent = (change: () => void) => isLatest() && id === this.id && runInAction(change);
    ifCurrent(() => delete this.failures[part]);
    try {
      const value = await request;
      ifCurrent(() => {
        apply(value);
        this.loadedFor[part] = id;
      });
    } catch (error) {
      ifCurrent(() => {
        this.failures[part] = error as Error;
      });
      throw error;
    }
  }

  // The menu tree

  private showMenuTree(tree: PermissionItem[]) {
    this.permissions = tree;
    this.watchGrants('menu', tree);
    this.permissions1 = [];
    this.permissions2 = [];
    this.permissions3 = [];
    if (this.permissions[0]) this.selectedOneItem(this.permissions[0], 0);
  }

  /** Opens a node in its column and fills the columns to its right. */
  @action selectedOneItem(item: PermissionItem, level: number) {
    const column = [this.permissions, this.permissions1, this.permissions2, this.permissions3][level];
    if (!column || (level === 0 && item.current)) return;
    for (const other of column) other.current = other === item;
    const children = item.children ?? [];
    const [first] = children;
    if (level === 0) {
      this.permissions1 = children;
      for (const child of children) child.current = child === first;
      this.permissions2 = first?.children ?? [];
      this.permissions3 = this.permissions2[0]?.children ?? [];
    } else if (level === 1) {
      this.permissions2 = children;
      this.permissions3 = [];
      if (first) this.selectedOneItem(first, 2);
    } else if (level === 2) {
      this.permissions3 = children;
    }
  }

  /** Flips a node with its descendants. In levels 1 and 2 its ancestors are granted either way. */
  @action handleChildren(item: PermissionItem, level: number) {
    const grantParent = (child: PermissionItem, column: PermissionItem[]) => {
      const parent = column.find(({ id }) => id === child.parentid);
      if (parent) parent.checked = true;
      return parent;
    };
    const second = level === 2 ? grantParent(item, this.permissions1) : level === 1 && item;
    if (second) grantParent(second, this.permissions);
    selectedAllSub([item], !item.checked);
  }

  // The notification and cloud-bill trees

  @action initNotifySections(nodes: readonly PermissionNode[]) {
    this.notifySections = handleResult(nodes, readFlag);
    this.watchGrants('notify', this.notifySections);
  }

  @action initCloudBillSections(nodes: readonly PermissionNode[]) {
    this.cloudBillSections = handleResult(nodes, readFlag);
    this.watchGrants('cloudBill', this.cloudBillSections);
  }

  @action checkedNotifyItem(item: PermissionItem, checked: boolean, skipsDescendants = false) {
    checkItem(this.notifySections, item, checked, skipsDescendants);
  }

  @action checkedCloudBillItem(item: PermissionItem, checked: boolean, skipsDescendants = false) {
    checkItem(this.cloudBillSections, item, checked, skipsDescendants);
  }

  readonly setCurrentForNotifyItem = action(markCurrent);
  readonly setCurrentCloudBillItem = action(markCurrent);
  readonly getNotifyItemForId = findItem;

  // Saving the trees

  /** Saves the three trees one after another. The first failure stops the rest. */
  async savePositionPermissions(): Promise<void> {
    const granted = getAllSelectedTargetids(this.permissions);
    if (granted.length === 0) throw new Error(i18n.t('chooseAtLeastOnePermission'));
    this.checkGranted();
    await this.saveTree('menu', this.menuProductId, this.permissions);
    await this.saveNofityPermission();
    await this.saveCloudBillPermission();
    this.onSaved('permissions', {});
  }

  saveNofityPermission() {
    return this.saveTree('notify', RoleTree.notify, this.notifySections);
  }

  saveCloudBillPermission() {
    return this.saveTree('cloudBill', RoleTree.cloudBill, this.cloudBillSections);
  }

  private async saveTree(part: RolePart, productId: string, tree: PermissionItem[]) {
    const changes = this.grantChanges[part];
    // A tree that has not loaded is empty, and saving it would revoke all its rights.
    if (!this.isLoaded(part) || !changes) return undefined;
    const { id: roleid } = this;
    const granted = getAllSelectedTargetids(tree);
    const read = part === 'menu' ? readMenuFlag : readFlag;
    const stored = getAllSelectedTargetids(handleResult(await this.fetchTree(productId), read));
    const targetids = changes.putOn(stored, granted).join(',');
    const response = await this.api.savePositionPermissions({ roleid, targetids, productId });
    if (roleid === this.id) this.watchGrants(part, tree);
    return response;
  }

  private watchGrants(part: RolePart, tree: readonly PermissionItem[]) {
    this.grantChanges[part] = new OwnChanges(getAllSelectedTargetids(tree), mergeIds);
  }

  // Sensitive columns

  @action handleRoleColumnConfigData(config: ColumnConfig) {
    for (const group of [1, 2] as const) {
      for (const { code, curval } of config[group] ?? []) {
        if (curval === '1' && sensitiveColumnGroups[group].includes(code)) this.sensitiveObj[code] = true;
      }
    }
  }

  /** Saves one column, or several in one request. They keep their state until the save has succeeded. */
  async saveRoleColumnConfigByRoleId(code: string | readonly string[], visible: boolean): Promise<void> {
    const { id } = this;
    const codes = [code].flat();
    const params = Object.fromEntries(codes.map((one) => [one, visible ? '1' : '0']));
    await this.api.saveRoleColumnConfigByRoleId({ roleid: id, params });
    if (id !== this.id) return;
    runInAction(() => {
      for (const one of codes) this.sensitiveObj[one] = visible;
    });
    this.onSaved('columns', params);
  }

  // Role parameters

  hasRoleParamInUserRoleParams(code: string): RoleParam | undefined {
    return this.userRoleParamSections.flatMap(({ items }) => items).find((item) => item.code === code);
  }

  @action setRoleParam(code: string, curval: string) {
    for (const item of this.roleParamSections.flatMap(({ items }) => items)) {
      if (item.code === code) item.curval = curval;
    }
  }

  /** The values of `roleParamSectionsShow`, by code. */
  private get shownParams(): Record<string, string> {
    const shown = this.roleParamSectionsShow.flatMap(({ items }) => items);
    return Object.fromEntries(shown.map(({ code, curval }) => [code, curval]));
  }

  private watchParams(params: Record<string, string>) {
    this.paramChanges = new OwnChanges(params, mergeFields<Record<string, string>>());
  }

  async saveRoleParam(): Promise<void> {
    const { id, isOwnRole } = this;
    const { shownParams } = this;
    const newest = sectionsOf(await this.api.fetchRoleParams({ roleid: id })).flatMap(({ items }) => items);
    const stored = newest.filter(({ code }) => code in shownParams).map(({ code, curval }) => [code, curval]);
    const params = this.paramChanges?.putOn(Object.fromEntries(stored), shownParams) ?? shownParams;
    await this.api.saveRoleParams({ roleid: id, params });
    if (id === this.id) this.watchParams(shownParams);
    runInAction(() => {
      const own = isOwnRole ? this.userRoleParamSections.flatMap(({ items }) => items) : [];
      for (const item of own) item.curval = params[item.code] ?? item.curval;
    });
    if (id === this.id) this.onSaved('params', params);
  }

  /** Saves the trees and the role parameters, as far as they have loaded. */
  async saveAll(): Promise<void> {
    await this.savePositionPermissions();
    if (this.isLoaded('params')) await this.saveRoleParam();
  }
}
