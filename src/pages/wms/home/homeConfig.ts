import type { HomeMenu, SavedMenu } from './HomeMenu';

export interface HomeConfig {
  menus: HomeMenu[];
  /** "1": the tiles show their counts. */
  showStatisticData: string;
}

type SavedConfig = Partial<Omit<HomeConfig, 'menus'>> & { menus?: unknown };

/** Keeps the first menu of each id. */
function withoutRepeats(menus: readonly HomeMenu[]): HomeMenu[] {
  const byId = new Map<string, HomeMenu>();
  for (const menu of menus) if (!byId.has(menu.menuPermissionId)) byId.set(menu.menuPermissionId, menu);
  return [...byId.values()];
}

/** The menus that `others` lack. */
export const menusMissingIn = (menus: readonly HomeMenu[], others: readonly HomeMenu[]): HomeMenu[] =>
  menus.filter((menu) => !others.some((other) => other.menuPermissionId === menu.menuPermissionId));

/**
 * The arrangement as it is saved. Texts are compared to find changes, so the same arrangement always gives the
 * same text.
 */
export function configText(config: HomeConfig, menus: readonly HomeMenu[]): string {
  const saved = withoutRepeats(menus).map(
    ({ menuPermissionId, showInMainPage }): SavedMenu => ({ menuPermissionId, showInMainPage }),
  );
  return JSON.stringify({ ...config, menus: saved });
}

/** Empty if nothing was saved, or something unreadable. */
export function readConfig(tds: string | undefined): SavedConfig {
  try {
    const config: unknown = JSON.parse(tds || '{}');
    return config && typeof config === 'object' ? config : {};
  } catch (error) {
    kwlog(`warehouse home: the saved tiles can't be read: ${error}`);
    return {};
  }
}

/** Puts the menus into their saved order, and leaves out those that were not saved. All of them if none were. */
export function arrange(menus: readonly HomeMenu[], saved: unknown): HomeMenu[] {
  if (!Array.isArray(saved)) return [...menus];
  return withoutRepeats(
    saved.flatMap((entry: Partial<SavedMenu> | null) => {
      const menu = menus.find(({ menuPermissionId }) => menuPermissionId === entry?.menuPermissionId);
      return menu ? menu.shown(entry?.showInMainPage ?? menu.showInMainPage) : [];
    }),
  );
}
