/*
 * Holds the classic menu while it is edited and turns it into the text that is stored. `load`
 * parses the session's text and fills gaps with defaults, the edits replace `menu`, and `save`
 * sends the formatted result. The same formatted text serves to detect changes, so `load` and
 * `save` must both renew `storedText`.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { HomeFunction } from '@/core/params/catalogues';
import { UserStore } from '@/core/session/UserStore';
import { offeredFunctions } from '../functions/functionRights';
import { getFunctionItemsByKeys } from '../functions/functionTable';
import {
  CLASSIC_MENU,
  type ClassicMenu,
  DEFAULT_CENTER_KEYS,
  defaultHeaderKeys,
  formatClassicMenu,
  parseClassicMenu,
} from './classicMenu';
import { functionApi } from './FunctionApi';

/** With "more", a full centre list is three rows on a phone. */
export const MENU_LISTS = [
  { field: 'headerKeys', text: '_home.topRow', capacity: 5 },
  { field: 'centerKeys', text: '_home.centreRows', capacity: 14 },
] as const;

/** Edits the classic home menu. */
@injectable()
export class FunctionCustomerStore {
  /**
   * Only assignment is observed, so an edit has to replace the object; changing an array in place
   * would not redraw the screen.
   */
  @observable.ref menu: ClassicMenu = { headerKeys: [], centerKeys: [], showsMore: true };
  /** The list that is being edited. */
  @observable.ref list: (typeof MENU_LISTS)[number] = MENU_LISTS[0];
  /**
   * Must stand after `menu`, whose initial value it formats, here to `;;1`. A new store therefore
   * has no changes.
   */
  private storedText = formatClassicMenu(this.menu);

  constructor(
    private readonly api: functionApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  get hasChanges(): boolean {
    return formatClassicMenu(this.menu) !== this.storedText;
  }

  /**
   * `add` and `remove` rebuild the list from these items, so the capacity is counted on what the
   * user sees.
   */
  get chosenItems(): HomeFunction[] {
    return getFunctionItemsByKeys(this.menu[this.list.field], offeredFunctions());
  }

  /** The functions that are in neither list. */
  get otherItems(): HomeFunction[] {
    const { headerKeys, centerKeys } = this.menu;
    return offeredFunctions().filter(({ key }) => !headerKeys.includes(key) && !centerKeys.includes(key));
  }

  /**
   * Formats the filled-in menu instead of keeping the raw text, so defaults that were added here
   * do not count as edits.
   */
  async load(): Promise<void> {
    this.start(parseClassicMenu(await this.userStore.getCustomHomePageConfig()));
    this.storedText = formatClassicMenu(this.menu);
  }

  /**
   * Leaves `storedText` alone, so defaults that differ from the stored menu count as a change.
   */
  reset() {
    this.start({});
  }

  @action chooseList(index: number) {
    this.list = MENU_LISTS[index] ?? this.list;
  }

  @action change(changes: Partial<ClassicMenu>) {
    this.menu = { ...this.menu, ...changes };
  }

  /** Returns false if the list is full. */
  add(key: string): boolean {
    const keys = this.chosenItems.map((item) => item.key);
    if (keys.length >= this.list.capacity) return false;
    this.change({ [this.list.field]: [...keys, key] });
    return true;
  }

  remove(key: string) {
    const kept = this.chosenItems.filter((item) => item.key !== key);
    this.change({ [this.list.field]: kept.map((item) => item.key) });
  }

  async save(): Promise<void> {
    // An empty list would be read back as the defaults of both lists.
    if (MENU_LISTS.some(({ field }) => !this.menu[field].length)) throw new Error(i18n.t('_home.listEmpty'));
    // The text is fixed before the request, so edits made while it runs still count as changes.
    // `storedText` and the session are updated only after the server call succeeds.
    const tds = formatClassicMenu(this.menu);
    await this.api.setUserCustomFunction({ jsonParam: { menuCode: CLASSIC_MENU, tds } });
    this.storedText = tds;
    this.userStore.setCustomHomeMenu(CLASSIC_MENU, tds);
  }

  /**
   * A default applies only where a part is undefined: a stored `Scan` without a second part keeps
   * that top row and gets the default centre rows. The copy keeps the shared default array out of
   * the menu.
   */
  private start(stored: Partial<ClassicMenu>) {
    const { headerKeys = defaultHeaderKeys(this.bizParamsStore), centerKeys = [...DEFAULT_CENTER_KEYS] } =
      stored;
    this.change({ headerKeys, centerKeys, showsMore: stored.showsMore ?? true });
  }
}
