import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { mergeIds, OwnChanges } from '@client/base/util/ownChanges';
import type { DataRight, PermissionNode } from '@client/contract/roles';
import type { Id } from '@client/contract/session';
import { PositionApi as PositionRightsApi } from '@client/vek-component/position-edit/PositionApi';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { grantedIn } from './grantedIn';

type Place = 'init' | 'clickItem' | 'save';

const loadedChildren = (value: unknown): PermissionNode[] | undefined =>
  Array.isArray(value) ? value : undefined;

function takeLoadedChildren(value: unknown, target: Id, place: Place) {
  const children = loadedChildren(value);
  if (!children) {
    const type = value === null ? 'null' : typeof value;
    kwlog(`RecordPremissions:childrenLoad:fallback where=${place} target=${target} actualType=${type}`);
  }
  return children;
}

/** The data rights of one position: for each function, the departments whose records it sees. */
@injectable()
export class RecordPremissionsStore {
  roleId: Id = '';

  /** The functions. A function has `children` once its departments have loaded. */
  @observable rows: PermissionNode[] = [];
  /** The open function and the open department; -1 for none. */
  @observable selectedIndex0 = -1;
  @observable selectedIndex1 = -1;

  /** What the user has changed in the departments of each function that has them. */
  private readonly changes = new Map<Id, OwnChanges<Id[]>>();
  /** The functions whose departments are being requested. */
  private readonly loading = new Set<PermissionNode>();

  constructor(private readonly api: PositionRightsApi) {
    makeObservable(this);
  }

  @computed get childRows1(): PermissionNode[] {
    return this.rows[this.selectedIndex0]?.children ?? [];
  }

  @computed get childRows2(): PermissionNode[] {
    return this.childRows1[this.selectedIndex1]?.children ?? [];
  }

  /** Whether leaving the page would lose what the user has ticked. */
  get hasChanges(): boolean {
    return this.rows.some(
      ({ id, children }) => children && this.changes.get(id)?.isChanged(grantedIn(children)),
    );
  }

  /** Loads the functions and opens the first one. */
  async init(): Promise<void> {
    const { data } = await this.api.buildDataRightFuncTree({});
    const functions = (data?.rows ?? [])
      .filter(({ id }) => Number(id) >= 0)
      .map(({ id, name }): PermissionNode => ({ id, name }));
    const [first] = functions;
    if (first) first.children = await this.loadDepartments(first.id, 'init');
    runInAction(() => {
      this.rows = functions;
      this.selectedIndex0 = first ? 0 : -1;
      this.selectedIndex1 = -1;
    });
  }

  /** Opens an entry. Rejects if the departments of a function fail to load; the next call requests them again. */
  @action async clickItem(index: number, level: number): Promise<void> {
    if (level === 1) this.selectedIndex1 = index;
    if (level !== 0) return;
    if (index !== this.selectedIndex0) this.selectedIndex1 = -1;
    this.selectedIndex0 = index;

    const row = this.rows[index];
    // A second response would undo the ticks made since the first.
    if (!row || row.children || this.loading.has(row)) return;
    this.loading.add(row);
    const children = await this.loadDepartments(row.id, 'clickItem').finally(() => this.loading.delete(row));
    runInAction(() => {
      row.children = children;
    });
  }

  /** Toggles a sub-department, or a department with all its sub-departments. */
  @action checkItem(index: number, level: number) {
    const node = [[], this.childRows1, this.childRows2][level]?.[index];
    if (!node) return;
    node.checked = node.checked ? 0 : 1;
    if (level === 1) for (const child of node.children ?? []) child.checked = node.checked;
  }

  /** Saves the functions whose departments have loaded. The others keep their rights on the server. */
  async save() {
    const { roleId } = this;
    const loaded = this.rows.flatMap(({ id, children }) =>
      children ? { id, granted: grantedIn(children) } : [],
    );
    if (!loaded.length) throw new Error(i18n.t('saveFailedRetry'));
    const dataList = await Promise.all(
      loaded.map(async ({ id: target, granted }): Promise<DataRight> => {
        const stored = await this.fetchDepartments(target, 'save');
        const changes = this.changes.get(target);
        if (!stored || !changes) throw new Error(i18n.t('saveFailedRetry'));
        return { roleId, target, depIds: changes.putOn(grantedIn(stored), granted).join() };
      }),
    );
    const response = await this.api.saveDataRightBatch({ jsonParam: { dataList, roleId } });
    for (const { id, granted } of loaded) this.watchChanges(id, granted);
    return response;
  }

  private watchChanges(target: Id, granted: Id[]) {
    this.changes.set(target, new OwnChanges(granted, mergeIds));
  }

  private async loadDepartments(target: Id, place: Place) {
    const departments = await this.fetchDepartments(target, place);
    if (departments) this.watchChanges(target, grantedIn(departments));
    return departments;
  }

  private async fetchDepartments(target: Id, place: Place) {
    const { data } = await this.api.buildDataRightTree({ target, roleId: this.roleId });
    return takeLoadedChildren(data?.rows, target, place);
  }
}
