/*
 * Loads the areas of the user's warehouse with their enabled locations, and keeps which locations
 * are marked and how many copies of each label are wanted. A load fills the areas and also one
 * flat list of the same locations. That list owns the marks, and the marked state of areas,
 * sections and single locations is derived from it. Disabling a location ends with a new load.
 */
import { injectable } from '@client/base/container/storeContainer';
import { containsText } from '@client/base/util/containsText';
import type { StorageLocation } from '@client/contract/locations';
import type { CheckedRows } from '@client/vek-component/refresh-list/CheckedRows';
import { PagedRows } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { isEnabled } from '@/components/stock-selector/locationLists';
import { InvLocatApi } from '@/core/api/InvLocatApi';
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

interface Area {
  name: string;
  locations: readonly StorageLocation[];
}

/**
 * The page size of the single request in load; areas past this number are not asked for.
 */
const MOST_AREAS = 1000;

/**
 * Cuts a slice at each even index: five items give rows of 2, 2 and 1, and an empty list gives no
 * rows.
 */
const pairs = <Item>(items: readonly Item[]): Item[][] =>
  items.flatMap((_, index) => (index % 2 === 0 ? [items.slice(index, index + 2)] : []));

/** The areas of a warehouse with their locations in use, which can be marked to print their labels. */
@injectable()
export class StorageAdminStore {
  @observable.ref private areas: readonly Area[] = [];
  /**
   * Rows are told apart by id, because storageList hands out copies of the locations, and these
   * come back through checkSection and checkLocation.
   */
  private readonly list = new PagedRows<StorageLocation>({ keyOf: ({ id }) => id });
  @observable private chosenArea = '';
  @observable searchText = '';
  @observable printCount = 1;

  constructor(
    private readonly api: LocatApi,
    private readonly invLocatApi: InvLocatApi,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  async load(): Promise<void> {
    const { data } = await this.invLocatApi.getStockList({
      curpageno: 1,
      pagesize: MOST_AREAS,
      jsonParam: { invId: this.userStore.user?.invid },
    });
    // The first area has the locations that are no shelves.
    const areas = (data?.rows ?? [])
      .slice(1)
      .map(({ areaCode, locats = [] }) => ({ name: areaCode ?? '', locations: locats.filter(isEnabled) }))
      .filter(({ locations }) => locations.length > 0);
    // After the await the code runs outside an action. One batch also keeps observers from seeing
    // the new areas with the old list.
    runInAction(() => {
      this.areas = areas;
      this.list.setRows(areas.flatMap(({ locations }) => locations));
      // The choice survives a reload while its area is still there. When the last location in use
      // of an area is disabled, the area is filtered out above and the first remaining one is
      // chosen.
      if (!areas.some(({ name }) => name === this.chosenArea)) this.chosenArea = areas[0]?.name ?? '';
    });
  }

  private get locations(): readonly StorageLocation[] {
    return this.list.rows;
  }
  private isChecked(locations: readonly StorageLocation[]): boolean {
    // The length check is needed because every is true for an empty list, which would then count
    // as marked.
    return locations.length > 0 && locations.every((one) => this.checked.has(one));
  }

  @computed get dist(): StorageArea[] {
    return this.areas.map(({ name, locations }) => ({ name, checked: this.isChecked(locations) }));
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
    const areas = sought ? this.areas : this.areas.filter(({ name }) => name === this.chosenArea);
    return areas.flatMap(({ name, locations }) => {
      const found = locations.filter((one) => containsText(one.name, sought));
      const marked = found.map((one) => ({ ...one, checked: this.checked.has(one) }));
      // The mark of a section covers only the found locations: if 1 of 10 is found and marked, the
      // section is marked while its area in dist is not.
      return found.length > 0 ? [{ name, checked: this.isChecked(found), rows: pairs(marked) }] : [];
    });
  }

  // Marks

  get checked(): CheckedRows<StorageLocation> {
    return this.list.checked;
  }
  get checkedLocationIds(): string[] {
    // Filtering the list gives the ids in list order, not in the order of marking.
    return this.locations.filter((one) => this.checked.has(one)).map(({ id }) => id);
  }
  get isCheckAll(): boolean {
    return this.checked.isAll;
  }

  /** Marks the locations, or unmarks them if all are marked. */
  private toggle(locations: readonly StorageLocation[]) {
    // With 2 of 3 marked, isChecked is false and all 3 become marked; the next call unmarks them.
    this.checked.set(locations, !this.isChecked(locations));
  }
  checkAll() {
    this.toggle(this.locations);
  }
  checkDist({ name }: StorageArea) {
    this.toggle(this.areas.find((area) => area.name === name)?.locations ?? []);
  }
  checkSection({ rows }: StorageSection) {
    // The rows hold only what the search found, so the other locations of the area keep their
    // marks.
    this.toggle(rows.flat());
  }
  checkLocation(location: StorageLocation) {
    this.toggle([location]);
  }

  /**
   * The count must be a whole number from 0 up, because printedIds uses it as an array length; 0
   * gives no ids.
   */
  @action setPrintCount(count: number) {
    this.printCount = count;
  }
  /** The ids of the marked locations, each once per copy. */
  get printedIds(): string {
    // Ids 7 and 9 with a count of 2 become "7,7,9,9".
    return this.checkedLocationIds.flatMap((id) => Array<string>(this.printCount).fill(id)).join();
  }

  /** The service keeps all locations, so a deleted one is disabled. */
  async deleteLocation({ id }: StorageLocation): Promise<void> {
    // The reload waits for the service, so that the new list no longer has the location. If the
    // call rejects, the reload is skipped and the caller gets the error.
    await this.api.disableInvLocats({ locatIds: id });
    await this.load();
  }
}
