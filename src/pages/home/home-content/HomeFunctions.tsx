/*
 * Lays out the home's function buttons in up to two grids, whose content depends on whether the
 * custom home is enabled. Both ways end in lists of folders, a folder being a name with one or
 * more functions, so the same Grid can draw them. Empty lists are dropped first, then one cell
 * layout is worked out for all remaining folders, and the grids are placed side by side on wide
 * windows or below each other. Groups, settings and function lists come from the HomeStore and are
 * read while rendering, so the observer follows their changes.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { permissionMap } from '@client/contract/permissions';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { HomeFunction } from '@/core/params/catalogues';
import { type CellLayout, useCellLayout } from '../functions/FunctionCell';
import { FunctionsItem } from '../functions/FunctionsItem';
import type { Folder } from '../functions/FunctionsItemModal';
import { currentRights, isOffered, offeredFunctions } from '../functions/functionRights';
import { getFunctionItemsByKeys } from '../functions/functionTable';
import { HomeCard } from '../functions/HomeCard';
import { isVisible } from '../home-custom/homeLayout';
import type { HomeStore } from './HomeStore';

const { goodsManage, home, basicMessage, reports } = permissionMap;

/** The recommended functions of the custom home. */
const centerActionItems: { title: TextKey; id: string; functionKey: string }[] = [
  { title: 'goods', id: goodsManage.id, functionKey: 'GoodsList' },
  { title: 'stock', id: home.stock.id, functionKey: 'HomeInvGroup' },
  { title: 'customer', id: basicMessage.customer.id, functionKey: 'Customer' },
  { title: 'provider', id: basicMessage.provider.id, functionKey: 'Provider' },
  { title: 'summarizing', id: reports.id, functionKey: 'HomeSumGroup' },
];

/**
 * This is the largest number of columns; the layout may fall back to one or two fewer.
 */
const COLUMNS = 5;
const WIDE = 900;

/**
 * Wraps each offered function in a folder of its own, which lets single functions and groups share
 * one grid. The rights are read anew for each item, so nothing is remembered between renders.
 */
const singles = (items: HomeFunction[]): Folder[] =>
  items
    .filter((item) => isOffered(item, currentRights()))
    .map((item) => ({ name: item.name, items: [item] }));

/** Five cells per row, or fewer where a name has a long word. */
function useGridLayout(folders: Folder[], width: number): CellLayout {
  const names = folders.map(({ name }) => name);
  // All three layouts are computed on every render, even if the first one fits, because React
  // requires hooks to run in the same order each time. They must not be moved into a condition or
  // a loop that stops early.
  const five = useCellLayout(names, { columns: COLUMNS, width });
  const four = useCellLayout(names, { columns: COLUMNS - 1, width });
  const three = useCellLayout(names, { columns: COLUMNS - 2, width });
  // The widest layout that fits wins. Three columns are the last resort and are taken without
  // asking whether they fit.
  return [five, four].find(({ fits }) => fits) ?? three;
}

function Grid({ folders, layout }: { folders: Folder[]; layout: CellLayout }) {
  return (
    <HomeCard style={styles.card}>
      <View style={styles.grid}>
        {folders.map((folder, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: groups have no ids, and their names may repeat
          <FunctionsItem key={index} {...folder} width={layout.width} fontSize={layout.fontSize} />
        ))}
      </View>
    </HomeCard>
  );
}

/** The two grids of functions: the classic lists, or the user's groups and the recommended functions. */
export const HomeFunctions = observer(function HomeFunctions({ store }: { store: HomeStore }) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const { permissionSvc, groups, customData } = store.homeFuncSortStore;

  // Builds the grids of the custom home: first the user's visible groups followed by the store's
  // moreItems as single cells, then the recommended functions.
  function customGrids() {
    const offered = offeredFunctions();
    // Returns a list of no or one folder, so that flatMap drops a group for which no function is
    // found. A group without keys counts as empty.
    const folder = (name: string, keys: string[] = []): Folder[] => {
      const items = getFunctionItemsByKeys(keys, offered);
      return items.length ? [{ name, items }] : [];
    };
    const own = groups.filter(isVisible).flatMap(({ name, itemKeys }) => folder(name, itemKeys));
    // The switch for the recommended section is tested per entry, so hiding it empties the whole
    // list, which the filter on grids then removes. Each entry also needs its own permission, and
    // then its function must be among the offered ones.
    const recommended = centerActionItems
      .filter(({ id }) => isVisible(customData.recommend) && permissionSvc.hasPermission(id))
      .flatMap(({ title, functionKey }) => folder(t(title), [functionKey]));
    return [[...own, ...singles(store.moreItems)], recommended];
  }

  // Empty grids have to go before the next steps: they would leave a blank card and count towards
  // the side-by-side test. If the first list is empty, the other one takes its place and its key.
  const grids = (
    store.bizParamsStore.isEnableCustomHome()
      ? customGrids()
      : [singles(store.headerList), singles(store.centerActionList)]
  ).filter((folders) => folders.length > 0);
  const isSideBySide = width >= WIDE && grids.length > 1;
  // Both grids share one layout, so a long name in one also reduces the columns of the other and
  // the cells stay equal in size. At a width of 1000 two grids get 500 each, whereas a single grid
  // keeps the full 1000.
  const layout = useGridLayout(grids.flat(), isSideBySide ? width / 2 : width);
  return (
    <View style={isSideBySide && styles.row}>
      {grids.map((folders, index) => (
        <View
          key={index === 0 ? 'first' : 'second'}
          style={isSideBySide && [styles.half, index > 0 && styles.second]}
        >
          <Grid folders={folders} layout={layout} />
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  card: { flexGrow: 1, justifyContent: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  row: { flexDirection: 'row' },
  half: { flex: 1 },
  // Leaves one gap between the cards instead of two page edges.
  second: { marginLeft: -16 },
});
