/*
 * Keeps the custom home layout for the home and its editor, together with the editor's tab, guide
 * and scroll state. `load` builds the layout from defaults and the session's text, the edits
 * replace it through `change`, and `save` sends it and updates the session. `stored` is the copy
 * that edits are compared with, so `load` and `save` must renew it. The editor begins with
 * `startEditing`, which loads first and then sets its own state.
 */
import { singleton } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { HomeFunction } from '@/core/params/catalogues';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { type CustomHomePageConfig, UserStore } from '@/core/session/UserStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { isOffered } from '../functions/functionRights';
import { functionApi } from './FunctionApi';
import {
  CUSTOM_MENU,
  classicLayout,
  defaultCustomLayout,
  type FunctionGroup,
  type HomeLayout,
  switched,
} from './homeLayout';

/** The text keys of the editor's guide. */
export const GUIDE_STEPS = ['_home.guideGroups', '_home.guideDrag', '_home.guideSwitch'] as const;

/** The custom home layout, as the home shows it and the editor changes it. */
@singleton()
export class HomeFuncSortStore {
  readonly tabs = [
    { key: 'groups', text: '_home.groups' },
    { key: 'sections', text: '_home.sections' },
  ] as const;
  /** Replaced on every change. */
  @observable.ref customData: HomeLayout = classicLayout();
  @observable activeTabKey = 'groups';
  @observable guideStep = 0;
  @observable guideVisible = false;
  /** False while a row is dragged. */
  @observable scrollEnabled = true;

  /** The layout as it was last loaded or saved. */
  private stored = this.customData;

  constructor(
    readonly permissionSvc: PermissionSvc,
    private readonly api: functionApi,
    readonly bizParamsStore: BizParamsStore,
    private readonly burySvc: BuryingPointSvc,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  get title(): string {
    return i18n.t('customizeHome');
  }

  get groups(): FunctionGroup[] {
    return this.customData.customGroup ?? [];
  }

  /**
   * Compares the content, because each edit makes a new object. A switch that is turned on and off
   * again is therefore no change.
   */
  get hasChanges(): boolean {
    return JSON.stringify(this.customData) !== JSON.stringify(this.stored);
  }

  /** Reads the session's copy of the layout, and drops edits that are not saved. */
  async load(): Promise<CustomHomePageConfig> {
    // Stands outside the `try`: if the session's copy cannot be read, the current layout stays.
    const config = await this.userStore.getCustomHomePageConfig();
    const isCustom = this.bizParamsStore.isEnableCustomHome();
    let layout = isCustom ? defaultCustomLayout() : classicLayout();
    try {
      const saved: Partial<HomeLayout> = JSON.parse(config[CUSTOM_MENU]?.tds || '{}');
      // The merge is shallow. A stored `goodsList` replaces that part as a whole, and parts that
      // are not stored keep their defaults.
      if (isCustom) layout = { ...layout, ...saved };
      return config;
    } finally {
      // Runs for broken JSON too, so the defaults are in place before the error reaches the
      // caller.
      this.stored = layout;
      this.change(layout);
    }
  }

  async save() {
    // Drops groups without functions from the shown layout as well, so that it equals what is
    // sent.
    this.change({ ...this.customData, customGroup: this.groups.filter(({ itemKeys }) => itemKeys?.length) });
    const layout = this.customData;
    // `guideFlag` becomes `1` once the guide has been finished; with `0` the next `startEditing`
    // shows it again.
    const tds = JSON.stringify({ ...layout, guideFlag: this.guideVisible ? '0' : '1' });
    const result = await this.api.saveUserCustomerHomePage({ jsonParam: { menuCode: CUSTOM_MENU, tds } });
    // Reached only after the request succeeds, so a failed save still counts as unsaved.
    this.stored = layout;
    this.userStore.setCustomHomeMenu(CUSTOM_MENU, tds);
    return result;
  }

  @action change(layout: HomeLayout) {
    this.customData = layout;
  }

  /**
   * The number comes from the current count: after three groups the new one gets 4. Names can
   * repeat once a group has been removed.
   */
  addCustomGroup() {
    const group = {
      name: `${i18n.t('groupPrefix')}${this.groups.length + 1}`,
      ...switched(true),
      itemKeys: [],
    };
    this.change({ ...this.customData, customGroup: [...this.groups, group] });
  }

  /**
   * An index that no group has leaves the groups as they are.
   */
  changeGroup(index: number, changes: Partial<FunctionGroup>) {
    const customGroup = this.groups.map((group, at) => (at === index ? { ...group, ...changes } : group));
    this.change({ ...this.customData, customGroup });
  }

  /** A group that loses its last function is removed. */
  removeFromGroup(index: number, key: string) {
    // Removing `A` from `A, B` keeps the group with `B`. Removing `A` from `A` alone drops the
    // group, and the later groups move down by one index.
    const itemKeys = this.groups[index]?.itemKeys.filter((other) => other !== key) ?? [];
    if (itemKeys.length) this.changeGroup(index, { itemKeys });
    else this.change({ ...this.customData, customGroup: this.groups.filter((_, at) => at !== index) });
  }

  resetCustomData() {
    this.change(defaultCustomLayout());
    this.burySvc.send({ eventLabel: '首页自定义恢复默认设置', eventType: 'homeCustomReset' });
  }

  /**
   * The copy has no `sensitiveField`, so that field cannot decide whether an item is kept. The
   * store passes itself for the rights check.
   */
  filterItemsByPermission(items: HomeFunction[]): HomeFunction[] {
    return items.filter((item) => isOffered({ ...item, sensitiveField: undefined }, this));
  }

  // The editor

  /** Shows the first tab, and the guide until a layout has been saved after finishing it. */
  async startEditing(): Promise<void> {
    try {
      await this.load();
    } finally {
      // Code after an `await` is no longer inside an action, so the changes are grouped in a new
      // one. The `finally` resets the editor even if the load fails.
      runInAction(() => {
        this.activeTabKey = 'groups';
        this.scrollEnabled = true;
        this.guideStep = 0;
        this.guideVisible = this.customData.guideFlag !== '1';
      });
    }
  }

  @action setActiveTabKey(key: string) {
    this.activeTabKey = key;
  }

  @action setScrollEnabled(isEnabled: boolean) {
    this.scrollEnabled = isEnabled;
  }

  /**
   * The steps run from 0 to 2. The third call hides the guide and leaves the step at 2.
   */
  @action nextGuideStep() {
    if (this.guideStep < GUIDE_STEPS.length - 1) this.guideStep += 1;
    else this.guideVisible = false;
  }
}
