/*
 * Lists stock by style and shop, with price columns that are known only from the service's answer.
 * The first page supplies these columns and the quantity texts to measure, and then the table is
 * laid out; row models use the same column keys to fill the cells. The Table wrapper measures the
 * space and reports it with the orientation, which causes a new layout, as does a click on a sort
 * column. Row models read the price columns kept in the store, so they carry prices only once
 * these have been parsed.
 */
import { container, injectable, useLocalStore } from '@client/base/container/storeContainer';
import { numberUtil } from '@client/base/math/numberUtil';
import { titleWord } from '@client/base/theme/fitText';
import { PriceId } from '@client/contract/goods';
import { type PricedStockResult, type PricedStockRow, StockTarget } from '@client/contract/stock';
import { scrollBarWidth } from '@client/vek-component/list/scrollBarWidth';
import { figuresWidth } from '@client/vek-component/table/tableLayout';
import { action, override } from 'mobx';
import { type PropsWithChildren, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { PageTableColumn } from '@/components/page-tableview/PageTableExtBaseStore';
import type { ReportParams } from '@/components/report/ReportParams';
import {
  cost,
  quantity,
  type ReportField,
  salesMoney,
  styleNo,
  text,
} from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useIsPortraitLayout } from '@/hooks/useIsPortraitLayout';
import { computeColumnWidths } from './computeColumnWidths';
import { type PriceCol, parsePriceCols } from './parsePriceCols';
import { StockValueStore } from './StockValueStore';

export interface ValueByPriceParams extends ReportParams {
  searchText?: string;
}

/** By column; a weight of 0 means a fixed width. */
const COLUMN_SIZE = {
  stylefileid: { weight: 0, minWidth: 40 },
  stylecode: { weight: 1.15, minWidth: 60 },
  stylename: { weight: 1.6, minWidth: 72 },
  invname: { weight: 1.05, minWidth: 52 },
  invnum: { weight: 0.95, minWidth: 48 },
  price: { weight: 1.25, minWidth: 64 },
  _tailSpacer: { weight: 0, minWidth: 12 },
};

/** The room that a title needs beside its words. */
const HEAD_PADDING = 16;
const ARROW_WIDTH = 14;

/** How many columns a portrait screen shows at once. */
const PORTRAIT_VISIBLE_COLUMNS = 6;

type Column = PageTableColumn<PricedStockRow>;
type PricedRow = TableListCellItem<PricedStockRow>;

/**
 * Rows and bottom sums both get their field here, so a price is formatted alike in both places:
 * the purchase price as a cost, every other type as sales money.
 */
const fieldOf = ({ priceType, label }: PriceCol): ReportField => {
  const title = () => label;
  return priceType === PriceId.purchase ? cost(title) : salesMoney(title);
};

function quantityText({ invnum, show_styleUnit }: PricedStockRow): string {
  const unit = container.resolve(BizParamsStore).getComparableUnit(show_styleUnit);
  // A quantity of 0 or a missing one gives an empty cell, not a lone unit.
  return invnum ? numberUtil.toThousands(invnum) + unit : '';
}

/** The value of the stock at each price type. The service names the price columns. */
@injectable()
export class InvValueByPriceListStore extends StockValueStore<PricedStockRow> {
  /**
   * Empty until a first page arrives. Later pages reuse it, so their cells match the existing
   * columns. It isn't observable, so a change reaches the columns only through layOutColumns.
   */
  private priceCols: readonly PriceCol[] = [];
  /** Those of the first page. */
  private quantities: readonly string[] = [];
  private viewportWidth = 0;
  private isLandscape = false;

  constructor(api: InventoryApi) {
    super({
      title: '_invValueByPrice.title',
      request: api.fetchInvValueByPriceList,
      head: goods('stylecode', 'stylename', 'stylefileid'),
      // A style can have a row for each shop, so the key needs both ids: style 5 in shop 2 gives
      // 5_2.
      keyOf: ({ styleid, invid }) => `${styleid}_${invid}`,
      fields: {
        stylecode: styleNo(),
        stylename: text('name'),
        invname: text('shop'),
        invnum: quantity('num'),
      },
      sort: [],
      row: ['invname', 'invnum'],
      sums: ['invnum'],
      table: ['stylecode', 'stylename', 'invname', { field: 'invnum', title: 'quantityShort' }],
      exports: [{ format: 'excel', target: StockTarget.valueByPrice }],
    });
    this.disabled = true;
  }

  @override setRouteParam(params: ValueByPriceParams = {}): void {
    super.setRouteParam(params);
    // Runs after the base class has taken the parameters. A missing or empty text leaves the
    // search as it is.
    if (params.searchText) this.setSearchText(params.searchText);
  }

  getCommonParam(): Record<string, unknown> {
    // search_sum is taken out and put back for page 1 only, so later pages are requested without
    // it. On those pages the spread of false adds nothing.
    const { search_sum, ...common } = super.getCommonParam();
    return { ...common, needFieldStatus: 1, ...(this.pageNo === 1 && { search_sum }) };
  }

  @override onColSortItemClick(column: Pick<Column, 'dataIndex'>): void {
    super.onColSortItemClick(column);
    // The layout reads the selected flag of the columns, so it must come after the base class has
    // handled the click.
    this.layOutColumns();
  }

  /**
   * The first call comes with a width of 0, before the wrapper has been measured; each new width
   * or orientation brings another.
   */
  setViewport(width: number, isLandscape: boolean): void {
    this.viewportWidth = width;
    this.isLandscape = isLandscape;
    this.layOutColumns();
  }

  /** Sets the columns and their widths. A column that stays keeps its order. */
  @action private layOutColumns(): void {
    const { priceCols } = this;
    const prices = priceCols.map(
      ({ colKey, label }): Column => ({ dataIndex: colKey, title: label, isFigure: true }),
    );
    // Holds the columns of the previous layout, so that a price column that is still offered keeps
    // its selected flag when it is rebuilt.
    const known = new Map(this.columns.map((column) => [column.dataIndex, column]));
    // The filter keeps the columns of defined fields in their present order and drops the old
    // picture, price and spacer columns, which are added afresh. For a price, the new values are
    // spread last, so its title follows the latest answer.
    const columns: Column[] = [
      { dataIndex: 'stylefileid', title: '', disableSort: true, render: renderPicture },
      ...this.columns.filter(({ dataIndex }) => dataIndex in this.definition.fields),
      ...prices.map((column) => ({ ...known.get(column.dataIndex), ...column })),
      { dataIndex: '_tailSpacer', title: '', disableSort: true },
    ];
    const { fonts } = this.getTheme();
    const specs = columns.map(({ dataIndex: key, title, selected }) => {
      // Price keys come from the service and have no entry in COLUMN_SIZE, so they share the price
      // entry.
      const { weight, minWidth } = COLUMN_SIZE[key as keyof typeof COLUMN_SIZE] ?? COLUMN_SIZE.price;
      // A title must not break within a word.
      const titleWidth = title ? Math.ceil(titleWord(title, fonts.sizeAssist)) + HEAD_PADDING : 0;
      const figures = key === 'invnum' ? figuresWidth(this.quantities, fonts.sizeAssist) : 0;
      // The largest need wins. A price title whose longest word measures 60 needs 60 + 16 = 76, or
      // 90 when selected, and both exceed the minimum of 64.
      return {
        key,
        weight,
        minWidth: Math.max(minWidth, figures, titleWidth + (selected ? ARROW_WIDTH : 0)),
      };
    });
    // In portrait the six are the picture, the four field columns and the first price; further
    // prices are reached by scrolling.
    const visibleCount = this.isLandscape ? specs.length : PORTRAIT_VISIBLE_COLUMNS;
    const widths = computeColumnWidths(specs, this.viewportWidth, visibleCount);
    // Long titles and quantities take their room from the names, which wrap, and not from the first price.
    const visible = specs.slice(0, visibleCount).reduce((sum, { key }) => sum + widths.get(key)!, 0);
    const { minWidth } = specs.find(({ key }) => key === 'stylename')!;
    // If the visible columns take 420 in a viewport of 390, a name column of 110 shrinks to 80.
    // One of 90 would fall to 60, so the next line holds it at its minimum, which is at least 72.
    const nameWidth = widths.get('stylename')! - Math.max(0, visible - this.viewportWidth);
    widths.set('stylename', Math.max(minWidth, nameWidth));
    // Only the chosen column has room for an arrow.
    this.columns = columns.map((column) => ({
      ...column,
      width: widths.get(column.dataIndex),
      sortHidden: !column.selected,
    }));
  }

  protected getBottomItems(sums: object, answer: PricedStockResult) {
    // Parsed from this answer and not read from priceCols, so the sums don't depend on
    // onPageLoaded having run before.
    const prices = parsePriceCols(answer).map((column) => ({
      title: column.label,
      titleValue: this.shownText(fieldOf(column), sums, column.colKey),
    }));
    return [...super.getBottomItems(sums, answer), ...prices];
  }

  protected onPageLoaded(answer: PricedStockResult, isFirst: boolean): void {
    super.onPageLoaded(answer, isFirst);
    // Later pages must not replace the price columns or the measured quantities, or the widths
    // would shift while the user scrolls.
    if (!isFirst) return;
    this.priceCols = parsePriceCols(answer);
    this.quantities = (answer.dataList ?? []).map(quantityText);
    this.layOutColumns();
  }

  getItemFormModel(record: PricedStockRow): PricedRow {
    const row = super.getItemFormModel(record);
    // Each price goes into the row twice: as a title and value for contentItems, and under its
    // colKey in tableData, where the column with that dataIndex finds it. The invnum set here
    // follows the spread and so replaces the base text with one that has the unit.
    const prices = this.priceCols.map((column) => ({ ...column, field: fieldOf(column) }));
    return {
      ...row,
      contentItems: [
        ...(row.contentItems ?? []),
        ...prices.map(({ colKey, label, field }) => ({
          title: label,
          titleValue: this.shownText(field, record, colKey),
        })),
      ],
      tableData: {
        ...row.tableData,
        invnum: quantityText(record),
        ...Object.fromEntries(prices.map(({ colKey, field }) => [colKey, field.show(record[colKey])])),
      },
    };
  }
}

function renderPicture({ originData: { stylefileid, stylefileidSigned } }: PricedRow) {
  return <ImageView docIDs={stylefileid} docUrls={stylefileidSigned} style={styles.picture} />;
}

function Table({ children }: PropsWithChildren) {
  const store = useLocalStore<InvValueByPriceListStore>();
  const isPortrait = useIsPortraitLayout();
  const [width, setWidth] = useState(0);
  // A layout effect runs before the screen is painted, so new widths needn't appear a frame late.
  useLayoutEffect(() => store.setViewport(width, !isPortrait), [store, width, isPortrait]);
  return (
    <View
      style={styles.table}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width - scrollBarWidth())}
    >
      {children}
    </View>
  );
}

/**
 * The two fixed columns are the picture and the style number, which the layout puts first.
 */
export const InvValueByPriceListScreen = reportScreen(InvValueByPriceListStore, {
  isSplit: false,
  tableProps: { fixedLeftColumn: 2, hideIndex: true },
  renderList: (list) => <Table>{list}</Table>,
});

const styles = StyleSheet.create({
  table: { flex: 1 },
  picture: { width: 32, height: 32, borderRadius: 4 },
});
