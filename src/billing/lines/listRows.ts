import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { getNumRound } from '@client/base/util/appUtils';
import { groupBy } from '@client/base/util/groupBy';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import type { Size } from '@/core/database/entities/Size';
import { cachedIn } from '../cachedIn';
import { round } from '../money/rounding';
import { type BillLine, FLASH_LIST_ITEM_TYPE, type StyleGroup } from './billLine';
import { sameFields } from './groups';
import { type LineTextSettings, priceDescLabel } from './lineText';

interface LineSums {
  totalNum: number;
  totalSum: number;
  totalRestNum: number;
}

export interface StyleSummary extends StyleGroup, LineSums {
  /** Name of the style's unit. */
  unit: string;
  /** Lowest and highest line price. */
  priceRange: [number, number];
}

export interface StyleSection {
  spu: StyleSummary;
  index: number;
  data: BillLine[];
}

interface Row<Type> {
  itemType: Type;
  /** Unique in the list, and stable while a line is edited. */
  rowKey: string;
}

export interface StyleRow extends StyleSummary, Row<'spu'> {
  index: number;
}

export interface LineRow extends BillLine, Row<'sku'> {
  /** Index of the line in its group. */
  skuIndex: number;
  details: { length: number };
  isExpand?: boolean;
  /** Name of the style's unit. */
  unit: string;
  colorSkus?: undefined;
}

export const lineRowKey = (styleId: Id, skuIndex: number): string => `sku_${styleId}_${skuIndex}`;

/** Whether a row shows the line with this key: as its own row, as one of a colour, or as one of a folded style. */
export function showsLine(row: ListRow, key: string): boolean {
  if (row.itemType === 'sep' || row.rowKey === key) return row.rowKey === key;
  const styleId = row.mat_propdres_styleid;
  if (row.itemType === 'spu') return row.details.some((_, index) => lineRowKey(styleId, index) === key);
  return Boolean(row.colorSkus?.some(({ skuIndex = -1 }) => lineRowKey(styleId, skuIndex) === key));
}

/** A cell of the colour × size grid. `skuIndex` -1: the row has no line of this size. */
export type GridCell = BillLine & { skuIndex?: number; restnum?: number; desc?: string };

/** The lines of one colour and `rowid`. */
export type ColorLines = BillLine & { details: GridCell[] };

/** A row of the size-header layout. */
export interface ColorRow extends ColorLines, LineSums, Row<'sku'> {
  /** Index of the row among the style's rows. */
  skuIndex: number;
  isExpand?: boolean;
  sizeItems?: Size[];
  /** One cell per size of the style. */
  colorSkus: GridCell[];
}

export interface SeparatorRow extends Row<'sep'> {}

export type ListRow = StyleRow | LineRow | ColorRow | SeparatorRow;

export interface RowSettings extends LineTextSettings {
  isSizeHeader: boolean;
}

const VIEW_FIELDS = [
  ...['itemType', 'rowKey', 'index', 'skuIndex', 'details', 'isExpand', 'matModel', 'sizeItems', 'colorSkus'],
  ...['totalNum', 'totalSum', 'totalRestNum', 'priceRange', 'desc', 'unit'],
];

/** A copy without the fields that list rows add, so that they are never stored or sent. */
export function withoutViewFields<Line extends Partial<BillLine>>(row: Line): Line {
  const line = { ...row };
  for (const field of VIEW_FIELDS) Reflect.deleteProperty(line, field);
  return line;
}

const shownAmount = (line: BillLine, settings: LineTextSettings) =>
  numberOf(line.total) && numberOf(line.price) && numberOf(line.num)
    ? priceDescLabel(line, settings).total
    : 0;

function sumLines(
  lines: readonly BillLine[],
  amountOf: (line: BillLine) => number,
  digits: string,
): LineSums {
  const sum = (value: (line: BillLine) => unknown) =>
    decimalMath.plus(0, ...lines.map((line) => numberOf(value(line))).filter(Boolean));
  return {
    totalNum: round(
      sum((line) => line.num),
      getNumRound(),
    ),
    totalSum: round(sum(amountOf), digits),
    totalRestNum: round(
      sum((line) => line.restNum),
      getNumRound(),
    ),
  };
}

/** A size that the row lacks. It must not share the identity of the line that it is made from. */
function fillerCell(first: BillLine, size: Size): GridCell {
  const { pk, billid, _fromUniCode, uniCodes, ...line } = withoutViewFields(first);
  return {
    ...line,
    mat_propdres_sizeid: size.sid,
    show_mat_propdres_sizeid: size.name,
    skuIndex: -1,
    num: 0,
    restNum: 0,
    restnum: 0,
    groupnum: 0,
    numberOfGroup: size.num || 0,
    total: 0,
    repFlag: '0',
    desc: '',
  };
}

/** A group's lines by colour and `rowid`; each line carries its index in the group. */
export function colorLinesOf(group: StyleGroup): ColorLines[] {
  const cells = group.details.map((line, skuIndex) => ({ ...line, skuIndex }));
  const rows = groupBy(cells, (line) => `${line.mat_propdres_colorid}_${line.rowid}`);
  return [...rows.values()].map((details) => ({ ...details[0]!, details }));
}

/** The colour × size grid of one style. */
export function colorSizeRows(
  rows: readonly ColorLines[],
  group: StyleGroup,
  settings: LineTextSettings,
): ColorRow[] {
  const sizeItems = group.matModel?.sizeItems;
  return rows.map((row, skuIndex) => ({
    ...row,
    ...sumLines(row.details, (line) => shownAmount(line, settings), settings.rounding.skuPriceRound),
    itemType: FLASH_LIST_ITEM_TYPE.sku,
    rowKey: `color_${group.mat_propdres_styleid}_${skuIndex}`,
    skuIndex,
    isExpand: group.isExpand,
    sizeItems,
    colorSkus: (sizeItems ?? []).map(
      (size) =>
        row.details.find((line) => sameId(line.mat_propdres_sizeid, size.sid)) ??
        fillerCell(row.details[0] ?? row, size),
    ),
  }));
}

/** Leading lines without a price do not count. */
function priceRangeOf(lines: readonly BillLine[]): [number, number] {
  const prices = lines.map((line) => numberOf(line.price));
  const start = prices.findIndex(Boolean);
  return start < 0 ? [0, 0] : [Math.min(...prices.slice(start)), Math.max(...prices.slice(start))];
}

export type UnitNames = (unitId: Id) => string | undefined;

export function unitNameOf(group: StyleGroup, getUnit: UnitNames): string {
  const unit = group.mat_propdres_style_unit || group.matModel?.unit;
  return unit ? (getUnit(unit) ?? String(unit)) : i18n.t('numUnit');
}

/**
 * Builds the rows of a bill's goods list. Rows of unchanged lines and groups keep their identity, so memoised
 * cells do not re-render. The cache is dropped when the settings change.
 */
export class ListRows {
  private settings?: RowSettings;
  private amounts = new WeakMap<BillLine, number>();
  private summaries = new WeakMap<StyleGroup, StyleSummary>();
  private lineRows = new WeakMap<BillLine, LineRow>();
  private groupRows = new WeakMap<StyleGroup, { index: number; rows: ListRow[] }>();

  constructor(private readonly getUnit: UnitNames) {}

  sections(groups: readonly StyleGroup[], settings: RowSettings): StyleSection[] {
    this.use(settings);
    return groups.map((group, index) => ({ spu: this.summary(group, settings), index, data: group.details }));
  }

  /** Per style its row, its line or colour rows (also while it is folded) and, when it is open, a separator. */
  flat(groups: readonly StyleGroup[], settings: RowSettings): ListRow[] {
    this.use(settings);
    const rows: ListRow[] = [];
    groups.forEach((group, index) => {
      let cached = this.groupRows.get(group);
      if (cached?.index !== index) {
        cached = { index, rows: this.rowsOf(group, index, settings) };
        this.groupRows.set(group, cached);
      }
      for (const row of cached.rows) rows.push(row);
    });
    return rows;
  }

  private use(settings: RowSettings) {
    if (this.settings && sameFields(this.settings, settings)) return;
    this.settings = settings;
    this.amounts = new WeakMap();
    this.summaries = new WeakMap();
    this.groupRows = new WeakMap();
    this.lineRows = new WeakMap();
  }

  private summary(group: StyleGroup, settings: RowSettings): StyleSummary {
    const amountOf = (line: BillLine) => cachedIn(this.amounts, line, () => shownAmount(line, settings));
    return cachedIn(this.summaries, group, () => ({
      ...group,
      ...sumLines(group.details, amountOf, settings.rounding.skuPriceRound),
      repFlag: group.details.some((line) => line.repFlag === '1') ? '1' : '0',
      unit: unitNameOf(group, this.getUnit),
      priceRange: priceRangeOf(group.details),
    }));
  }

  private rowsOf(group: StyleGroup, index: number, settings: RowSettings): ListRow[] {
    const { spu, sep } = FLASH_LIST_ITEM_TYPE;
    const styleId = group.mat_propdres_styleid;
    const summary = this.summary(group, settings);
    const { unit } = summary;
    return [
      { ...summary, itemType: spu, rowKey: `spu_${styleId}`, index },
      ...(settings.isSizeHeader
        ? colorSizeRows(colorLinesOf(group), group, settings)
        : group.details.map((line, skuIndex) => this.lineRow(line, skuIndex, group, unit))),
      ...(group.isExpand ? [{ itemType: sep, rowKey: `sep_${styleId}` }] : []),
    ];
  }

  private lineRow(
    line: BillLine,
    skuIndex: number,
    { details: { length }, isExpand }: StyleGroup,
    unit: string,
  ): LineRow {
    const cached = this.lineRows.get(line);
    if (
      cached?.skuIndex === skuIndex &&
      cached.details.length === length &&
      cached.isExpand === isExpand &&
      cached.unit === unit
    ) {
      return cached;
    }
    const rowKey = lineRowKey(line.mat_propdres_styleid, skuIndex);
    const row = {
      ...line,
      itemType: FLASH_LIST_ITEM_TYPE.sku,
      rowKey,
      skuIndex,
      details: { length },
      isExpand,
      unit,
    };
    this.lineRows.set(line, row);
    return row;
  }
}
