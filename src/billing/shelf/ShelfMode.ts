import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isId, recordOf } from '@client/base/storage/shapes';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { isLastLocatUsable } from '@/components/stock-selector/isLastLocatUsable';
import type { LocationItem } from '@/components/stock-selector/locationLists';
import { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { LocatApi } from '@/core/api/LocatApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { loadOwn, saveOwn } from '@/core/session/ownStored';
import { fieldText } from '../billRecord';
import { type BillFormItem, BillFormItemType, type BillItemFields, getFormItem } from '../items/billFormItem';
import type { BillLine, StyleGroup } from '../lines/billLine';
import { findGroup } from '../lines/groups';
import { type OnShellOption, OnShellTypeEnum, onShellTypes, restoreOnShellMode } from './OnShellType';

const MODE = 'wmsLocatOnMode';
const LOCATION = 'wmsLocatId';

/** What the mode needs of its form. */
export interface ShelfForm {
  readonly fromItemsMap: ReadonlyMap<string, BillFormItem>;
  readonly spus: readonly StyleGroup[];
  readonly skus: readonly BillLine[];
  updateFormItemPropsForKey(key: string, fields: BillItemFields): unknown;
  updateGroups(change: (group: StyleGroup) => StyleGroup): void;
  updateLines(change: (line: BillLine) => BillLine): void;
  setLocatForSPU(group: StyleGroup, location: LocationItem): void;
  /** The warehouse that receives the goods. */
  getLocationScanInvId(): Id | undefined;
}

export interface ShelfOptions {
  /** Ends the storage keys. */
  name: 'purchase' | 'purchase-order' | 'transfer-in';
  /** The location that a new bill starts with. */
  startLocation?: LocationItem;
  /** A new bill starts with the last location, and a style with the one recommended for it. */
  usesLastLocation?(): boolean;
}

/** The items of the mode, for `buildItems`. `ShelfMode.open` fills them. */
export const shelfItems = (): BillFormItem[] =>
  [
    { key: MODE, title: i18n.t('XVyrdQ') },
    { key: LOCATION, title: i18n.t('wTbBEQ') },
  ].map(({ key, title }) =>
    getFormItem({
      key,
      title,
      type: BillFormItemType.choose,
      hidden: true,
      placeholder: i18n.t('selectOne', { name: title }),
    }),
  );

const withoutLocation = <Line extends BillLine>(line: Line): Line => ({
  ...line,
  wmsLocatId: undefined,
  wmsLocatName: undefined,
});

/** How a bill puts received goods on storage locations. The choice is kept in the form's items, as drafts need it. */
export class ShelfMode {
  /** The receiving shop allows only some modes. */
  @observable private isLimited = false;
  /** A stored value must not replace what was chosen while it was read. */
  private readonly modes = new LatestRequest();
  private readonly locations = new LatestRequest();
  /** Styles that a location was recommended for, or that are being asked for. */
  private readonly askedStyles = new Set<string>();

  constructor(
    private readonly form: ShelfForm,
    private readonly options: ShelfOptions,
  ) {
    makeObservable(this);
  }

  get wmsLocatOnMode(): OnShellTypeEnum {
    return numberOf(this.form.fromItemsMap.get(MODE)?.paramValue);
  }

  @computed get onShellTypeOptions(): OnShellOption[] {
    return onShellTypes(this.isLimited);
  }

  /**
   * Call it whenever the form has set up its items: without a record for a new bill, which gets the last mode and
   * location, and with the record of a saved bill, whose mode is only shown.
   */
  @action open(saved?: object): void {
    this.modes.start();
    this.locations.start();
    this.askedStyles.clear();
    if (!saved) {
      this.show(this.onShellTypeOptions[0]!);
      this.showLocation(this.options.startLocation);
      void this.restoreMode();
      if (this.options.usesLastLocation?.()) void this.restoreLocation();
      return;
    }
    const mode = numberOf(fieldText(saved, MODE));
    const { name } = restoreOnShellMode(mode, onShellTypes());
    this.form.updateFormItemPropsForKey(MODE, {
      value: name,
      paramValue: mode,
      disabled: true,
      hidden: !mode,
    });
    this.form.updateFormItemPropsForKey(LOCATION, {
      value: fieldText(saved, 'wmsLocatName'),
      paramValue: fieldText(saved, LOCATION),
      disabled: true,
      hidden: mode !== OnShellTypeEnum.ByOrder,
    });
  }

  private async restoreMode(): Promise<void> {
    const isNewest = this.modes.start();
    const mode = await loadOwn(`${MODE}-${this.options.name}`, isId);
    if (isNewest() && mode !== undefined) this.take(restoreOnShellMode(mode, this.onShellTypeOptions));
  }

  private async restoreLocation(): Promise<void> {
    const isNewest = this.locations.start();
    const last = await loadOwn(`wmsLastLocat-${this.options.name}`, recordOf<LocationItem>());
    const { fetchShippingSpaceList } = container.resolve(GoodsPropsApi);
    if (last && (await isLastLocatUsable(last, fetchShippingSpaceList)) && isNewest())
      this.showLocation(last);
  }

  /** Takes the user's choice. Refused for a bill with returns. */
  setWmsLocatOnMode(id: OnShellTypeEnum, name: string): void {
    this.modes.start();
    if (this.take({ id, name })) void saveOwn(`${MODE}-${this.options.name}`, id);
    else toast.show(i18n.t('iqf2hA'), 2);
  }

  /** Call it from `afterLinesSet`. A return ends the mode of its bill, but not that of the next one. */
  linesChanged(): void {
    const [none] = this.onShellTypeOptions;
    if (this.wmsLocatOnMode !== OnShellTypeEnum.None && this.hasReturns && none) {
      this.show(none);
      toast.show(i18n.t('iqf2hA'), 2);
    }
    void this.loadLastLocatForSpus();
  }

  /** Remembers a location that was chosen for the whole bill. */
  saveLastLocatByOrder({ id, name }: LocationItem): void {
    this.locations.start();
    if (id) void saveOwn(`wmsLastLocat-${this.options.name}`, { id, name });
  }

  /** Another shop receives the goods. Locations belong to a shop, so those of the former one are dropped. */
  @action shopChanged(isLimited = this.isLimited): void {
    this.locations.start();
    this.isLimited = isLimited;
    this.askedStyles.clear();
    this.showLocation(this.options.startLocation);
    this.form.updateLines(withoutLocation);
    this.form.updateGroups(withoutLocation);
    this.show(restoreOnShellMode(this.wmsLocatOnMode, this.onShellTypeOptions));
    void this.loadLastLocatForSpus();
  }

  /** Gives each style without a location the one that is recommended for it. A failed request is repeated next time. */
  async loadLastLocatForSpus(): Promise<void> {
    if (this.wmsLocatOnMode !== OnShellTypeEnum.ByStyle || !this.options.usesLastLocation?.()) return;
    const shopId = this.form.getLocationScanInvId();
    const styles = this.form.spus.filter(
      (group) => !group.wmsLocatId && !this.askedStyles.has(String(group.mat_propdres_styleid)),
    );
    await Promise.all(styles.map((group) => this.recommend(String(group.mat_propdres_styleid), shopId)));
  }

  private async recommend(styleId: string, invId: Id | undefined): Promise<void> {
    this.askedStyles.add(styleId);
    try {
      const { data } = await container.resolve(LocatApi).recommendStyleLocats({ styleId, invId });
      const location = data?.rows?.[0];
      const group = findGroup(this.form.spus, styleId);
      const isSameShop = sameId(invId, this.form.getLocationScanInvId());
      if (location?.id && group && !group.wmsLocatId && isSameShop) this.form.setLocatForSPU(group, location);
    } catch (error) {
      kwlog(`recommendStyleLocats: ${error}`);
      this.askedStyles.delete(styleId);
    }
  }

  private get hasReturns(): boolean {
    return this.form.skus.some(({ num }) => numberOf(num) < 0);
  }

  private take(option: OnShellOption): boolean {
    if (option.id !== OnShellTypeEnum.None && this.hasReturns) return false;
    this.show(option);
    void this.loadLastLocatForSpus();
    return true;
  }

  private show({ id, name }: OnShellOption): void {
    const params = container.resolve(BizParamsStore);
    const isOffered = params.appStore.isVavUzo && params.isWmsMode();
    runInAction(() => {
      this.form.updateFormItemPropsForKey(MODE, { value: name, paramValue: id, hidden: !isOffered });
      const hidden = !isOffered || id !== OnShellTypeEnum.ByOrder;
      this.form.updateFormItemPropsForKey(LOCATION, { hidden });
    });
  }

  private showLocation(location?: LocationItem): void {
    this.form.updateFormItemPropsForKey(LOCATION, {
      value: location?.name ?? '',
      paramValue: location?.id ?? '',
    });
  }
}
