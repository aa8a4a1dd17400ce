import { punctuate } from '@client/base/i18n/punctuate';
import { groupBy } from '@client/base/util/groupBy';
import {
  type BoundSku,
  type PositionGoodsRow,
  type ShelfRow,
  ShellFlag,
} from '@client/contract/goodsPositions';
import { LocationModel } from '@client/contract/warehouse';

/** What a put-away sends of a colour and size. */
export type SkuInfo = BoundSku & Pick<ShelfRow, 'colorName' | 'sizeName' | 'matId'>;

/** A colour, or a colour and size, under its style. */
export interface ShelfChild extends ShelfRow {
  /** The rows that an action on it concerns. */
  pks?: string[];
  /** The goods are on the position. */
  showUpStatus?: boolean;
  skuInfo?: SkuInfo;
}

/** The card of one style at a position. */
export interface ShelfItem {
  url?: string;
  fileId?: string;
  styleId: number | string;
  styleCode?: string;
  styleName?: string;
  totalFlag?: ShellFlag;
  pks?: string[];
  children: ShelfChild[];
  /** All its goods are on the position. */
  showUpStatus?: boolean;
  skuInfos?: SkuInfo[];
}

/** Groups rows by a numeric id, in ascending order of the id. */
const groupsInOrder = <Row>(rows: readonly Row[], idOf: (row: Row) => string): Row[][] =>
  [...groupBy(rows, idOf)].sort(([a], [b]) => Number(a) - Number(b)).map(([, members]) => members);

const withOwnPk = <Row extends ShelfRow>(row: Row) => ({ ...row, pks: [row.id] });

/** The first row of each colour. */
export const firstOfEachColor = <Row extends ShelfRow>(rows: readonly Row[]) =>
  groupsInOrder(rows, ({ colorId }) => colorId).map(([first]) => withOwnPk(first!));

/** The lines under a style: what can be put on a position by itself. */
export function childrenOf<Row extends ShelfRow>(rows: readonly Row[], model: number) {
  if (model === LocationModel.sku) return rows.map(withOwnPk);
  return model === LocationModel.color ? firstOfEachColor(rows) : [];
}

const CARD_MODELS = [LocationModel.style, LocationModel.color, LocationModel.sku];

/** One card per style, in the order of the style ids. Empty where styles have a single position. */
export function formateData(rows: readonly PositionGoodsRow[], locationMode: number): ShelfItem[] {
  if (!CARD_MODELS.includes(locationMode)) return [];
  return groupsInOrder(rows, ({ styleId }) => styleId).map((members) => {
    const { fileidSigned, fileUrl, fileId, styleId, styleCode, styleName, flag } = members[0]!;
    return {
      url: fileidSigned || fileUrl,
      fileId,
      styleId,
      styleCode,
      styleName,
      pks: members.map(({ id }) => id),
      totalFlag: flag,
      children: childrenOf(members, locationMode),
    };
  });
}

/** Goods of which any part is missing can be put away as a whole. */
export const actionTypeOf = ({ totalFlag, skuInfos, children }: ShelfItem): ShellFlag | undefined =>
  skuInfos?.length && children.some(({ flag }) => flag === ShellFlag.down) ? ShellFlag.down : totalFlag;

/** The names that a line shows, as far as its goods have them. */
export function childTitle({ colorName, sizeName }: ShelfChild, locationMode: number): string {
  if (locationMode === LocationModel.sku) return [colorName, sizeName].filter(Boolean).join(punctuate`，`);
  return locationMode === LocationModel.color ? colorName : '';
}
