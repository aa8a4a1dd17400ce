/*
 * Builds the table columns for three layouts: a shop, a warehouse grouped by colour and size, and
 * a warehouse grouped by location. The first column sits on groupKey, which the sheet adds to each
 * row; the second shows the other side, location or colour and size, and the figures follow. The
 * cells ask the store while they render whether their row is marked.
 */
import type { Localization } from '@client/base/i18n/localization';
import type { TableColumn } from '@client/vek-component/table/Table';
import type { ReactNode } from 'react';
import {
  getDisplayAuditingNum,
  getDisplayLockNum,
  getWmsNumericColumnKeys,
} from '@/components/stock-selector/locationRules';
import { DistributionText, LocationLink } from './distributionCells';
import { skuName } from './distributionRows';
import type { DistributionRow, Grouping, StorageDistributionStore } from './StorageDistributionStore';

interface ColumnContext {
  store: StorageDistributionStore;
  t: Localization['t'];
  grouping: Grouping;
  isWmsMode: boolean;
  showsAuditing: boolean;
  canSetForSku: boolean;
}

type Column = TableColumn<DistributionRow & { groupKey: string }>;

/** Figures of a shop, each for all positions of a colour and size. */
const SHOP_FIGURES = [
  ['invnum', 'stock'],
  ['availStockNum', 'availableStock'],
  ['ordernum', 'quantityToDeliver'],
  ['purednum', 'purchasesToReceive'],
  ['disNum', 'allocated'],
  ['availablePickNum', 'pickableStock'],
] as const;

/**
 * The keys have to cover what getWmsNumericColumnKeys can return, since each key looks up its
 * title here and its content in figures.
 */
const WAREHOUSE_TITLES = { invNum: 'stock', auditingNum: 'inApproval', lockNum: 'lockedStock' } as const;

export function distributionColumns(context: ColumnContext): Column[] {
  const { store, t, grouping, isWmsMode, showsAuditing, canSetForSku } = context;
  // Turns a function that picks the content of a row into a cell renderer, so marked(skuName)
  // shows the name and highlights it for the sought colour and size.
  const marked =
    (contentOf: (row: DistributionRow) => ReactNode): Column['render'] =>
    ({ item }) => <DistributionText isMarked={store.isHighlighted(item)}>{contentOf(item)}</DistributionText>;
  const colorAndSize = `${t('colorField')}/${t('sizeField')}`;
  const location = t('stockLocation');

  // The grouping is not read in this branch, so a shop has the same columns whatever was chosen.
  // The location is a link only if the user may set it.
  if (!isWmsMode) {
    const link: Column['render'] = ({ item }) => (
      <LocationLink name={item.locationName} onPress={() => store.chooseSkuLocation(item)} />
    );
    const name = marked((row) => row.locationName);
    return [
      { key: 'groupKey', title: colorAndSize, width: 100, fixed: 'left', render: marked(skuName) },
      { key: 'locationName', title: location, width: 100, render: canSetForSku ? link : name },
      ...SHOP_FIGURES.map(([key, title]) => ({ key, title: t(title), width: 100, mergeOnGroup: true })),
    ];
  }

  const figures = {
    invNum: ({ invNum }: DistributionRow) => invNum,
    auditingNum: getDisplayAuditingNum,
    // Wrapped because the locked figure also depends on whether the auditing column is shown,
    // while the other two need only the row.
    lockNum: (row: DistributionRow) => getDisplayLockNum(row, showsAuditing),
  };
  // Grouped by location, the first column gets no renderer and so no mark, since goods of several
  // colours and sizes can share a location. The mark then shows in the colour and size column and
  // in the figures.
  const isByLocation = grouping === 'location';
  return [
    {
      key: 'groupKey',
      title: isByLocation ? location : colorAndSize,
      width: 140,
      fixed: 'left',
      ...(!isByLocation && { render: marked(skuName) }),
    },
    isByLocation
      ? { key: 'colorName', title: colorAndSize, width: 140, render: marked(skuName) }
      : { key: 'locationName', title: location, width: 100, render: marked((row) => row.locationName) },
    ...getWmsNumericColumnKeys(showsAuditing).map(
      (key): Column => ({ key, title: t(WAREHOUSE_TITLES[key]), width: 100, render: marked(figures[key]) }),
    ),
  ];
}
