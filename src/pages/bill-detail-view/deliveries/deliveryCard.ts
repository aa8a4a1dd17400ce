import { container } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import { isIdSet } from '@client/base/util/isIdSet';
import type { DeliveredStyle, DeliveryRow } from '@client/contract/saleDeliveries';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import type { Id } from '@client/contract/session';
import type { Amount, BillLine } from '@/billing/lines/billLine';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { parseList } from '../parseList';

/** A row of the delivery list whose lines have been parsed. */
export type ParsedDeliveryRow = Omit<DeliveryRow, 'details'> & { details: BillLine[] };

/** What a delivery card shows: a delivery or, where there are no separate deliveries, a sale order. */
export type DeliveryCardData = ParsedDeliveryRow | SaleOrderRow;

export const isDelivery = (row: DeliveryCardData): row is ParsedDeliveryRow => 'details' in row;

/** `index` tells styles without an id apart. */
const linesOfStyle = ({ skus, ...style }: DeliveredStyle, index: number): BillLine[] =>
  skus.map((sku) => ({
    mat_propdres_styleid: style.id ?? style.styleId ?? `style${index}`,
    show_mat_propdres_styleid: style.code ?? style.styleCode,
    mat_propdres_style_name: style.name ?? style.styleName,
    mat_propdres_style_fileid: style.fileId ?? style.styleFileId,
    mat_propdres_colorid: sku.colorId ?? '',
    show_mat_propdres_colorid: sku.colorName,
    mat_propdres_sizeid: sku.sizeId ?? '',
    show_mat_propdres_sizeid: sku.sizeName,
    num: sku.num ?? 0,
  }));

const linesOf = ({ details }: DeliveryRow): BillLine[] =>
  parseList<BillLine | DeliveredStyle>(details).flatMap((entry, index) =>
    'skus' in entry ? linesOfStyle(entry, index) : [entry],
  );

/**
 * The goods are lines, or styles with their colours and sizes. Sizes that have only a name get their id from the local
 * database. Rejects when the goods are no JSON.
 */
export async function deliveryRowsOf(rows: readonly DeliveryRow[]): Promise<ParsedDeliveryRow[]> {
  const parsed = rows.map((row) => ({ ...row, details: linesOf(row) }));
  const dictionary = container.resolve(ColorSizeDao);
  const withoutId = parsed
    .flatMap(({ details }) => details)
    .filter((line) => !isIdSet(line.mat_propdres_sizeid));
  await Promise.all(
    [...groupBy(withoutId, (line) => line.show_mat_propdres_sizeid)].map(async ([name, lines]) => {
      const size = name && (await dictionary.getSizeItemByName(name).catch(() => undefined));
      if (size) for (const line of lines) line.mat_propdres_sizeid = size.sid;
    }),
  );
  return parsed;
}

export interface SizeEntry {
  name?: string;
  sid: Id;
}

export interface DeliveredSku {
  colorName: string;
  sizeName: string;
  num?: Amount;
}

/** The quantities of one style, one row per colour. Sizes that are not in `allSizes` come last. */
export function colorSizeGrid(skus: readonly DeliveredSku[], allSizes: readonly SizeEntry[]) {
  const rankOf = (size: string) =>
    Number(allSizes.find(({ name }) => name === size)?.sid ?? Number.MAX_SAFE_INTEGER);
  const sizes = [...new Set(skus.map(({ sizeName }) => sizeName))].sort((a, b) => rankOf(a) - rankOf(b));
  const rows = [...new Set(skus.map(({ colorName }) => colorName))].map((color) => ({
    color,
    nums: sizes.map((size) => {
      const matching = skus.filter(({ colorName, sizeName }) => colorName === color && sizeName === size);
      return String(decimalMath.plus(0, ...matching.map(({ num }) => numberOf(num))));
    }),
  }));
  return { sizes, rows };
}

/** The sizes of the deliveries' lines, in the order in which they first occur. */
export function sizesOf(deliveries: readonly ParsedDeliveryRow[]): SizeEntry[] {
  const lines = deliveries.flatMap(({ details }) => details).filter((line) => line.mat_propdres_sizeid);
  const names = new Map(lines.map((line) => [line.mat_propdres_sizeid, line.show_mat_propdres_sizeid]));
  return [...names].map(([sid, name]) => ({ sid, name }));
}
