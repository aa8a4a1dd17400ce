import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isId, recordOf } from '@client/base/storage/shapes';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { isLastLocatUsable } from '@/components/stock-selector/isLastLocatUsable';
import type { LocationItem } from '@/components/stock-selector/locationLists';
import { BizParamApi } from '@/core/api/BizParamApi';
import { GoodsPropsApi } from '@/core/api/GoodsPropsApi';
import { LocatApi } from '@/core/api/LocatApi';
import { BizParamsStore, isLocatOnModeLimited } from '@/core/params/BizParamsStore';
import { loadOwn, saveOwn } from '@/core/session/ownStored';
import { fieldText, type LoadedBill } from '../billRecord';
import type { UnsavedInput } from '../draft/UnsavedInput';
import { type BillFormItem, BillFormItemType, type BillItemFields, getFormItem } from '../items/billFormItem';
import type { BillLine, StyleGroup } from '../lines/billLine';
import { findGroup } from '../lines/groups';
import { type OnShellOption, OnShellTypeEnum, onShellTypes, restoreOnShellMode } from './OnShellType';

const MODE = 'wmsLocatOnMode';
const LOCATION = 'wmsLocatId';

type StyleIds = Pick<BillLine, 'mat_propdres_styleid'>;

/** What the mode needs of its form. */
export interface ShelfForm {
  readonly fromItemsMap: ReadonlyMap<string, BillFormItem>;
  readonly spus: readonly StyleGroup[];
  readonly skus: readonly BillLine[];
  updateFormItemPropsForKey(key: string, fields: BillItemFields): unknown;
  readonly input: Pick<UnsavedInput, 'fillIn'>;
  updateGroups(change: (group: StyleGroup) => StyleGroup): void;
  updateLines(change: (line: BillLine) => BillLine): void;
  setLocatForSPU(style: StyleIds, location: LocationItem): void;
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

/** How a shop puts goods on locations. */
interface ShopRules {
  hasLocations: boolean;
  /** Only some modes are allowed. */
  isLimited: boolean;
}

/** The items of the mode, for `buildItems`. `ShelfMode.open` fills them. */
export const shelfItems = (): BillFormItem[] =>
  [
    { key: MODE, title: i18n.t('putAwayMethod') },
    { key: LOCATION, title: i18n.t('putAwayLocation') },
  ].map(({ key, title }) =>
    getFormItem({
      key,
      title,
      type: BillFormItemType.choose,
      hidden: true,
      placeholder: i18n.t('selectOne', { name: title }),
    }),
  );

type Located = Pick<BillLine, 'wmsLocatId' | 'wmsLocatName'>;

const withLocationOf = <Line extends BillLine>(line: Line, source?: Located): Line => ({
  ...line,
  wmsLocatId: source?.wmsLocatId,
  wmsLocatName: source?.wmsLocatName,
});

const withoutLocation = <Line extends BillLine>(line: Line): Line => withLocationOf(line);

/** The location of a style. Lines that were added later do not have it themselves. */
export const styleLocation = (group: Located & { details: readonly Located[] }): Located | undefined =>
  [group, ...group.details].find(({ wmsLocatId }) => wmsLocatId);

/** How a bill puts received goods on storage locations. The choice is kept in the form's items, as drafts need it. */
export class ShelfMode {
  /** The mode and location of a saved bill are only shown. */
  @observable isReadOnly = false;
  private isSaved = false;
  /** Of the receiving shop, if it isn't the user's own. */
  @observable.ref private otherShop?: ShopRules;
  private readonly shops = new LatestRequest();
  /** A stored value must not replace what was chosen while it was read. */
  private readonly modes = new LatestRequest();
  private readonly locations = new LatestRequest();
  /** Styles that came with the bill, that a location was recommended for, or that are being asked for. */
  private readonly askedStyles = new Set<string>();
  /** The location that a style was given last, by style id. */
  private readonly given = new Map<string, LocationItem>();

  constructor(
    private readonly form: ShelfForm,
    private readonly options: ShelfOptions,
  ) {
    makeObservable(this);
  }

  /** `None` also where the receiving shop has no locations. */
  get wmsLocatOnMode(): OnShellTypeEnum {
    return this.shop.hasLocations ? this.chosenMode : OnShellTypeEnum.None;
  }

  @computed get onShellTypeOptions(): OnShellOption[] {
    return onShellTypes(this.shop.isLimited);
  }

  /**
   * Call it whenever the form has set up its items: without a record for a new bill, which gets the last mode and
   * location, and with the record of a loaded bill, which keeps its own. Those of a pending bill can be changed.
   */
  @action open(loaded?: LoadedBill): void {
    this.modes.start();
    this.locations.start();
    this.isSaved = Boolean(loaded) && String(loaded?.invalidflag) !== BillState.pending;
    this.isReadOnly = this.isSaved;
    this.askedStyles.clear();
    this.given.clear();
    for (const line of loaded?.details ?? []) this.askedStyles.add(String(line.mat_propdres_styleid));
    this.otherShop = undefined;
    if (loaded) {
      const id = numberOf(fieldText(loaded, MODE));
      this.show({ id, name: onShellTypes().find((option) => option.id === id)?.name ?? '' });
      this.showLocation({ id: fieldText(loaded, LOCATION), name: fieldText(loaded, 'wmsLocatName') });
    } else {
      this.show(this.onShellTypeOptions[0]!);
      this.showLocation(this.options.startLocation);
      void this.restoreMode();
      if (this.options.usesLastLocation?.()) void this.restoreLocation();
    }
    this.loadShopRules();
  }

  /**
   * Call it before the form opens its bill again. The returned function puts the chosen mode and locations back, unless
   * another shop receives the goods now.
   */
  keepChoices(): () => void {
    const { fromItemsMap, spus } = this.form;
    const shopId = this.form.getLocationScanInvId();
    const mode = { id: this.chosenMode, name: String(fromItemsMap.get(MODE)?.value ?? '') };
    const location = fromItemsMap.get(LOCATION);
    const chosen = { id: location?.paramValue ?? '', name: String(location?.value ?? '') };
    return () => {
      if (this.isReadOnly || !sameId(shopId, this.form.getLocationScanInvId())) return;
      this.modes.start();
      this.locations.start();
      this.show(mode);
      this.showLocation(chosen);
      for (const group of spus) {
        const { wmsLocatId: id, wmsLocatName: name = '' } = styleLocation(group) ?? {};
        if (isIdSet(id)) this.setLocation(group, { id, name });
      }
      this.loadShopRules();
    };
  }

  /** Call it once the form has taken its receiving shop from a draft or an order. Never rejects. */
  loadShopRules(): void {
    this.readShop().catch((error) => kwlog(`ShelfMode.readShop: ${error}`));
  }

  private async restoreMode(): Promise<void> {
    const isNewest = this.modes.start();
    const mode = await loadOwn(`${MODE}-${this.options.name}`, isId);
    if (isNewest() && mode !== undefined)
      this.form.input.fillIn(() => this.take(restoreOnShellMode(mode, this.onShellTypeOptions)));
  }

  private async restoreLocation(): Promise<void> {
    const isNewest = this.locations.start();
    const last = await loadOwn(`wmsLastLocat-${this.options.name}`, recordOf<LocationItem>());
    const { fetchShippingSpaceList } = container.resolve(GoodsPropsApi);
    if (last && (await isLastLocatUsable(last, fetchShippingSpaceList)) && isNewest())
      this.form.input.fillIn(() => this.showLocation(last));
  }

  /** Takes the user's choice. Refused for a bill with returns. */
  setWmsLocatOnMode(id: OnShellTypeEnum, name: string): void {
    this.modes.start();
    if (this.take({ id, name })) void saveOwn(`${MODE}-${this.options.name}`, id);
    else toast.show(i18n.t('removeReturnsBeforePutAway'), 2);
  }

  /** Call it from `afterLinesSet`. A return ends the mode of its bill, but not that of the next one. */
  linesChanged(): void {
    const [none] = this.onShellTypeOptions;
    if (!this.isReadOnly && this.wmsLocatOnMode !== OnShellTypeEnum.None && this.hasReturns && none) {
      this.show(none);
      toast.show(i18n.t('removeReturnsBeforePutAway'), 2);
    }
    void this.loadLastLocatForSpus();
  }

  /** Remembers a location that was chosen for the whole bill. Call it from `applyLocatToFormHead`. */
  saveLastLocatByOrder({ id, name }: LocationItem): void {
    this.locations.start();
    if (id) void saveOwn(`wmsLastLocat-${this.options.name}`, { id, name });
  }

  /**
   * Call it once the form has another receiving shop. Locations belong to a shop, so those of the former one are
   * dropped. Rejects when the rules of the new shop can't be read; the former ones then stay in force.
   */
  async shopChanged(): Promise<void> {
    runInAction(() => {
      this.locations.start();
      this.isReadOnly = false;
      this.askedStyles.clear();
      this.given.clear();
      this.showLocation(this.options.startLocation);
      this.form.updateLines(withoutLocation);
      this.form.updateGroups(withoutLocation);
    });
    await this.readShop();
    await this.loadLastLocatForSpus();
  }

  /** A line as it is sent. The location that it once had in another mode, or on a copied bill, is left out. */
  locatedLine(line: BillLine): BillLine {
    if (this.isReadOnly && isIdSet(line.wmsLocatId)) return line;
    const isByStyle = this.wmsLocatOnMode === OnShellTypeEnum.ByStyle;
    const group = isByStyle ? findGroup(this.form.spus, line.mat_propdres_styleid) : undefined;
    return withLocationOf(line, group && styleLocation(group));
  }

  /** Puts a style on a location, where it stays when its lines are replaced. */
  setLocation(style: StyleIds, location: LocationItem): void {
    this.given.set(String(style.mat_propdres_styleid), location);
    this.form.setLocatForSPU(style, location);
  }

  /** Whether the goods have the locations that the mode asks for. Tells the user if not. */
  checkLocations(): boolean {
    const mode = this.isReadOnly ? OnShellTypeEnum.None : this.wmsLocatOnMode;
    const isReceived = ({ details }: StyleGroup) => details.some(({ num }) => numberOf(num) !== 0);
    if (mode === OnShellTypeEnum.ByOrder && !numberOf(this.form.fromItemsMap.get(LOCATION)?.paramValue)) {
      toast.show(i18n.t('choosePutAwayLocationFirst'), 2);
      return false;
    }
    if (
      mode === OnShellTypeEnum.ByStyle &&
      this.form.spus.some((group) => isReceived(group) && !styleLocation(group))
    ) {
      toast.show(i18n.t('chooseLocationForEachItem'), 2);
      return false;
    }
    return true;
  }

  private get params(): BizParamsStore {
    return container.resolve(BizParamsStore);
  }

  private get usesLocations(): boolean {
    return this.params.appStore.isVavUzo && this.params.isWmsMode();
  }

  @computed private get shop(): ShopRules {
    const { params } = this;
    if (!this.usesLocations) return { hasLocations: false, isLimited: false };
    const isLimited = isLocatOnModeLimited(params.hasSystemParamPermission('wms_locat_on_mode_limit'));
    return this.otherShop ?? { hasLocations: true, isLimited };
  }

  private async readShop(): Promise<void> {
    const isNewest = this.shops.start();
    const shopId = this.form.getLocationScanInvId();
    const isOwn = !isIdSet(shopId) || sameId(shopId, this.params.userStore.user?.invid);
    const rules = isOwn || !this.usesLocations ? undefined : await this.rulesOf(String(shopId));
    if (!isNewest()) return;
    this.form.input.fillIn(() => {
      this.otherShop = rules;
      const isOffered = this.onShellTypeOptions.some(({ id }) => id === this.chosenMode);
      this.show(
        isOffered || this.isReadOnly
          ? { id: this.chosenMode, name: String(this.form.fromItemsMap.get(MODE)?.value ?? '') }
          : restoreOnShellMode(this.chosenMode, this.onShellTypeOptions),
      );
    });
  }

  private async rulesOf(shopId: string): Promise<ShopRules> {
    const codes = 'wms_mode,wms_locat_on_mode_limit';
    const { dataList = [] } = await container.resolve(BizParamApi).fetchSystemParams({ codes, shopId });
    const entry = (code: string) => dataList.find(({ name }) => name === code);
    return {
      hasLocations: entry('wms_mode')?.val === '1',
      isLimited: isLocatOnModeLimited(entry('wms_locat_on_mode_limit')),
    };
  }

  /** Gives each style without a location the one that is recommended for it. A failed request is repeated next time. */
  async loadLastLocatForSpus(): Promise<void> {
    if (this.wmsLocatOnMode !== OnShellTypeEnum.ByStyle || !this.options.usesLastLocation?.()) return;
    const shopId = this.form.getLocationScanInvId();
    const lacking = this.form.spus.filter((group) => !styleLocation(group));
    for (const group of lacking) {
      const location = this.given.get(String(group.mat_propdres_styleid));
      // The pages that add goods know no locations, and may replace the lines of a style.
      if (location) this.form.setLocatForSPU(group, location);
    }
    const styleIds = lacking.map((group) => String(group.mat_propdres_styleid));
    const unasked = styleIds.filter((id) => !this.askedStyles.has(id));
    await Promise.all(unasked.map((id) => this.recommend(id, shopId)));
  }

  private async recommend(styleId: string, invId: Id | undefined): Promise<void> {
    this.askedStyles.add(styleId);
    try {
      const { data } = await container.resolve(LocatApi).recommendStyleLocats({ styleId, invId });
      const location = data?.rows?.[0];
      const group = findGroup(this.form.spus, styleId);
      const isSameShop = sameId(invId, this.form.getLocationScanInvId());
      if (isIdSet(location?.id) && group && !styleLocation(group) && isSameShop)
        this.setLocation(group, location);
    } catch (error) {
      kwlog(`recommendStyleLocats: ${error}`);
      this.askedStyles.delete(styleId);
    }
  }

  private get chosenMode(): OnShellTypeEnum {
    return numberOf(this.form.fromItemsMap.get(MODE)?.paramValue);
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

  /** A saved bill without a mode doesn't offer one. */
  @action private show({ id, name }: OnShellOption): void {
    const { isReadOnly: disabled } = this;
    const isHidden = !this.shop.hasLocations || (this.isSaved && id === OnShellTypeEnum.None);
    this.form.updateFormItemPropsForKey(MODE, { value: name, paramValue: id, hidden: isHidden, disabled });
    const hidden = isHidden || id !== OnShellTypeEnum.ByOrder;
    this.form.updateFormItemPropsForKey(LOCATION, { hidden, disabled });
  }

  private showLocation(location?: LocationItem): void {
    this.form.updateFormItemPropsForKey(LOCATION, {
      value: location?.name ?? '',
      paramValue: location?.id ?? '',
    });
  }
}
