import { i18n } from '@client/base/i18n/i18n';
import type { HomeTile } from './homeTiles';

/** What is saved of a menu. */
export interface SavedMenu {
  menuPermissionId: string;
  /** "1": the home shows it. Otherwise it is only in the settings. */
  showInMainPage: string;
}

/** A tile as the user arranged it. */
export class HomeMenu implements SavedMenu {
  readonly menuPermissionId: string;

  constructor(
    private readonly tile: HomeTile,
    readonly showInMainPage = tile.isHiddenAtFirst ? '0' : '1',
  ) {
    this.menuPermissionId = tile.right.id;
  }

  /** Looked up at render time, because menus outlive language changes. */
  get title() {
    return i18n.t(this.tile.text);
  }
  get route() {
    return this.tile.route;
  }
  get params() {
    return 'params' in this.tile ? this.tile.params : undefined;
  }
  get iconName() {
    return this.tile.icon;
  }
  get statisticDataIndex() {
    return this.tile.badge;
  }
  get tip() {
    return this.tile.tip && i18n.t(this.tile.tip);
  }
  get openMode() {
    return this.tile.openMode;
  }

  shown(showInMainPage: string): HomeMenu {
    return new HomeMenu(this.tile, showInMainPage);
  }
}
