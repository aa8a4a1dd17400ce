import { injectable } from '@client/base/container/storeContainer';
import { containsText } from '@client/base/util/containsText';
import type { StorageLocation } from '@client/contract/locations';
import type { CheckedRows } from '@client/vek-component/refresh-list/CheckedRows';
import { PagedRows } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { LocatApi } from '@/core/api/LocatApi';
import { UserStore } from '@/core/session/UserStore';

export interface StorageArea {
  name: string;
  checked: boolean;
}

export interface CheckedLocation extends StorageLocation {
  checked: boolean;
}

export interface StorageSection extends StorageArea {
  /** Up to two locations each. */
  rows: CheckedLocation[][];
}

const PAGE_SIZE = 1000;

/** "B-01-02" is in the area "B-01", and a name without "-" in the area "". */
const isIn = (area: string, { name = '' }: StorageLocation) =>
  name.slice(0, Math.max(0, name.lastIndexOf('-'))) === area;

const pairs = <Item>(items: readonly Item[]): Item[][] =>
  items.flatMap((_, index) => (index % 2 === 0 ? [items.slice(index, index + 2)] : []));

/** The areas of a warehouse with their locations in use, which can be marked to print their labels. */
@injectable()
export class StorageAdminStore {
  @observable.ref private areas: string[] = [];
  private readonly list = new PagedRows<StorageLocation>({ keyOf: ({ id }) => id });
  @observable private chosenArea = '';
  @observable searchText = '';
  @observable printCount = 1;

  constructor(
    private readonly api: LocatApi,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  async load(): Promise<void> {
    const invId = this.userStore.user?.invid;
    const [areas, locations] = await Promise.all([
      this.api.getWarehouseAreaList({ jsonParam: { hideEmptyArea: 1, invId } }),
      this.loadLocations(),
    ]);
    runInAction(() => {
      this.areas = areas.data?.rows ?? [];
      this.list.setRows(locations);
      if (!this.areas.includes(this.chosenArea)) this.chosenArea = this.areas[0] ?? '';
    });
  }

  private async loadLocations(): Promise<StorageLocation[]> {
    const jsonParam = { showInvNum: 1, delFlag: 0, invId: this.userStore.user?.invid } as const;
    const loaded: StorageLocation[] = [];
    for (let pageNo = 1; ; pageNo += 1) {
      const { data } = await this.api.getLocList({ pageNo, pageSize: PAGE_SIZE, jsonParam });
      const rows = data?.rows ?? [];
      loaded.push(...rows);
      if (rows.length < PAGE_SIZE) return loaded;
    }
  }

  private get locations(): readonly StorageLocation[] {
    return this.list.rows;
  }
  private isChecked(locations: readonly StorageLocation[]): boolean {
    return locations.length > 0 && locations.every((one) => this.checked.has(one));
  }
  private locationsIn(area: string): StorageLocation[] {
    return this.locations.filter((location) => isIn(area, location));
  }

  @computed get dist(): StorageArea[] {
    return this.areas.map((name) => ({ name, checked: this.isChecked(this.locationsIn(name)) }));
  }
  get currentSelectedDist(): StorageArea | undefined {
    return this.dist.find(({ name }) => name === this.chosenArea);
  }
  @action setcurrentSelectedDist({ name }: StorageArea) {
    this.chosenArea = name;
  }

  @action setSearchText(text: string) {
    this.searchText = text;
  }

  /** The chosen area, or every area with a location that is searched for. */
  @computed get storageList(): StorageSection[] {
    const sought = this.searchText.trim();
    const areas = sought ? this.areas : this.areas.filter((area) => area === this.chosenArea);
    return areas.flatMap((name) => {
      const found = this.locationsIn(name).filter((one) => containsText(one.name, sought));
      const marked = found.map((one) => ({ ...one, checked: this.checked.has(one) }));
      return found.length > 0 ? [{ name, checked: this.isChecked(found), rows: pairs(marked) }] : [];
    });
  }

  // Marks

  get checked(): CheckedRows<StorageLocation> {
    return this.list.checked;
  }
  get checkedLocationIds(): string[] {
    return this.locations.filter((one) => this.checked.has(one)).map(({ id }) => id);
  }
  get isCheckAll(): boolean {
    return this.checked.isAll;
  }

  /** Marks the locations, or unmarks them if all are marked. */
  private toggle(locations: readonly StorageLocation[]) {
    this.checked.set(locations, !this.isChecked(locations));
  }
  checkAll() {
    this.toggle(this.locations);
  }
  checkDist({ name }: StorageArea) {
    this.toggle(this.locationsIn(name));
  }
  checkSection({ rows }: StorageSection) {
    this.toggle(rows.flat());
  }
  checkLocation(location: StorageLocation) {
    this.toggle([location]);
  }

  @action setPrintCount(count: number) {
    this.printCount = count;
  }
  /** The ids of the marked locations, each once per copy. */
  get printedIds(): string {
    return this.checkedLocationIds.flatMap((id) => Array<string>(this.printCount).fill(id)).join();
  }

  /** The service keeps all locations, so a deleted one is disabled. */
  async deleteLocation({ id }: StorageLocation): Promise<void> {
    await this.api.disableInvLocats({ locatIds: id });
    await this.load();
  }
}
