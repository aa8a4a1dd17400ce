/*
 * Finds stores by searching the source text of two folders and loading the modules that match,
 * then keeps the exports derived from one of three base classes. A new store in these folders
 * takes part in the tests without being registered.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { StoreClass } from '@client/base/container/storeContainer';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import { FigureStore } from '@/components/shop-period/FigureStore';

const ROOT = join(__dirname, '../../..');
const FOLDERS = ['src/pages', 'packages/vek-wms-modules'];
/**
 * The export has to follow the decorator directly. Testing the text first avoids loading modules
 * without such a class.
 */
const STORE = /@injectable\(\)\s+export class \w+ extends/;

type Module = Record<string, unknown>;

/** The injectable stores of all lists and figures, by name. */
export function listStores(): [name: string, Store: StoreClass<object>][] {
  const files = FOLDERS.flatMap((folder) =>
    readdirSync(join(ROOT, folder), { recursive: true, encoding: 'utf8' }).map((file) =>
      join(ROOT, folder, file),
    ),
  );
  return files
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file) && STORE.test(readFileSync(file, 'utf8')))
    .flatMap((file) => Object.entries(require(file) as Module))
    .filter((entry): entry is [string, StoreClass<object>] => {
      // Exports without a prototype fail the check below. So does a base class itself, as its
      // prototype is not an instance of it.
      const { prototype } = entry[1] as { prototype?: unknown };
      return [PageTableBaseStore, RefreshListStore, FigureStore].some((Base) => prototype instanceof Base);
    });
}
