import { numberOf } from '@client/base/math/numberOf';
import type { SwipeItem } from '@client/vek-component/list/SwipeCell';
import { observer } from 'mobx-react-lite';
import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import {
  type BillLine,
  getSingleSPUPriceDesc,
  isReturnRow,
  isSpecialPriceSKU,
  locationsText,
  remarksText,
} from '../../lines/billLine';
import type { LineRow, ListRow, StyleRow } from '../../lines/listRows';
import { packsText } from '../../lines/packsText';
import { discountText } from '../../money/discountText';
import { unitFactor } from '../../money/lineAmount';
import { type GoodsHeaderItem, MatDetailGoodsHeader } from './MatDetailGoodsHeader';
import { MatDetailSimpleSKUCell, MatDetailSKUCell } from './MatDetailSKUCell';
import { SingleSkuMatDetail } from './SingleSkuMatDetail';
import { SizeHeaderRow } from './SizeHeaderRow';

/** What a form adds to its goods rows. The rows fold and delete by themselves. */
export interface GoodsRowOptions {
  onPressItem?(row: StyleRow): void;
  /** `index` is the line's index in its style; -1 for an empty cell of the size-header layout. */
  onPressOneDetailItem?(line: BillLine, index: number): void;
  /** Swipe actions of a line, in front of "Delete". */
  rightItems?(line: LineRow, index: number): readonly SwipeItem[];
  /** The same for a style. */
  styleItems?(row: StyleRow): readonly SwipeItem[];
  /** Called for a press on "delete". Default: deletes the line without a question. */
  onDeleteLine?(line: LineRow): void;
  /** No style and no line can be deleted. */
  isReadOnly?: boolean;
  /** A press on a style's price sets the price of all its lines, unless one is locked. */
  canEditPrice?: boolean;
  /** The two panes show such a line without inputs. */
  isLineLocked?(line: BillLine): boolean;
  /** Replaces the cell of a line. The form then has inputs in its rows, and no line can be deleted. */
  renderLine?(row: LineRow): ReactElement;
  /** The storage locations of a style. */
  styleLocations?(row: StyleRow): string;
  /** Further notes under a line. */
  lineNotes?(line: BillLine): readonly string[];
  /** Stands under a style's name, before the remarks of its lines. */
  styleNote?(row: StyleRow): string;
  /** Stands under a style's name. */
  styleMark?(row: StyleRow): ReactNode;
  /** Leaves lines out of the list, and styles without a line that is shown. */
  isLineShown?(line: BillLine): boolean;
  /** The row to scroll to. A new object scrolls again. */
  currentRow?(): { rowKey: string } | undefined;
  /** Shows each line's quantity still to deliver under this label, and its sum at the style. */
  restNumLabel?: string;
  /** Shows the quantity that each line's order has open, whatever the bill takes of it, under this label. */
  originNumLabel?: string;
  /** Return lines show their storage location. */
  showWmsLocation?: boolean;
  onLocationChange?(line: LineRow): void;
}

interface CellProps<Row> extends GoodsRowOptions {
  info: Row;
  store: CoreBillFormStore;
}

const LONGEST_CODE = 30;
const SEPARATOR = { height: 4 };

export const showsMoney = (store: CoreBillFormStore) =>
  store.hasMoneyRight && store.bizParamStore.isShowMoney();

/** In quick billing, a style with one colour, size and line is one row. */
export const isCombinedRow = (row: StyleRow, store: Pick<CoreBillFormStore, 'isQuickBillMode'>) =>
  store.isQuickBillMode && Boolean(row.isSingleSkuMat) && row.details.length === 1;

/** The unit that the row's quantity is counted in, for users who see units. */
export function shownUnit(row: StyleRow | LineRow, { usertStore }: CoreBillFormStore): string | undefined {
  const unit = unitFactor(row) === 1 ? row.unit : row.show_conversionUnit;
  return usertStore.canShowUnit ? unit?.trim() : undefined;
}

/** What a style's row shows, on a phone and on a pad. */
export function styleItem(
  row: StyleRow,
  store: CoreBillFormStore,
  options: GoodsRowOptions,
): GoodsHeaderItem {
  const factor = unitFactor(row);
  return {
    key: row.index + 1,
    code: row.show_mat_propdres_styleid,
    name: row.mat_propdres_style_name,
    docId: row.mat_propdres_style_fileid,
    totalNum: row.totalNum,
    unit: shownUnit(row, store),
    show_conversionUnit:
      factor === 1 ? undefined : `${row.show_conversionUnit ?? ''} × ${factor} ${row.unit}`.trim(),
    specialPriceFlag: row.specialpriceflag,
    repFlag: row.repFlag,
    isShowDetails: row.isExpand,
    totalRestNum: options.restNumLabel ? row.totalRestNum : undefined,
    locationNames: options.styleLocations?.(row),
    remark: [options.styleNote?.(row), remarksText(row.details)].filter(Boolean).join(' · '),
    ...(showsMoney(store) && {
      priceDesc: getSingleSPUPriceDesc(row),
      originalPrice: row.originalPrice,
      totalSum: row.totalSum,
    }),
  };
}

const shownPrice = (line: BillLine, store: CoreBillFormStore) =>
  numberOf(store.shouldShowGoodsDiscount ? line.realprice : line.price);

function uniqueCodesOf({ _fromUniCode = [] }: BillLine): string {
  const text = [_fromUniCode].flat().join(',');
  return text.length > LONGEST_CODE ? `${text.slice(0, LONGEST_CODE)}...` : text;
}

/** One row of a bill's `flattenList`. It re-renders only when its row or its options change. */
export const SkuListCell = observer(function SkuListCell({ info, ...props }: CellProps<ListRow>) {
  const { store, onPressOneDetailItem } = props;
  if (info.itemType === 'sep') return <View style={SEPARATOR} />;
  if (info.itemType === 'spu') return <StyleCell {...props} info={info} />;
  if (!info.colorSkus && props.renderLine) return props.renderLine(info);
  if (!info.colorSkus) return <LineCell {...props} info={info} />;
  return (
    <SizeHeaderRow
      row={info}
      price={
        showsMoney(store)
          ? getSingleSPUPriceDesc(info, store.shouldShowGoodsDiscount ? 'realprice' : 'price')
          : undefined
      }
      onPressCell={onPressOneDetailItem && ((cell) => onPressOneDetailItem(cell, cell.skuIndex ?? -1))}
      onDelete={props.isReadOnly ? undefined : () => store.deleteSKUForColorID(info)}
    />
  );
});

const StyleCell = observer(function StyleCell({ info, store, ...options }: CellProps<StyleRow>) {
  const styleId = info.mat_propdres_styleid;
  const holdsLocked = info.details.some((line) => options.isLineLocked?.(line));
  const item = {
    ...styleItem(info, store, options),
    priceEditDisable: !options.canEditPrice || holdsLocked || isSpecialPriceSKU(info),
  };
  const common = {
    rowKey: info.rowKey,
    rightItems: options.styleItems?.(info),
    onDeleteOneItem:
      options.renderLine || options.isReadOnly ? undefined : () => store.deleteSPUForID(styleId),
    onItemPriceChanged: (_: GoodsHeaderItem, price: string) => store.updateSPUPriceForID(styleId, price),
  };

  const [line] = info.details;
  if (line && isCombinedRow(info, store)) {
    const sku = { showColor: line.show_mat_propdres_colorid, showSize: line.show_mat_propdres_sizeid };
    return (
      <SingleSkuMatDetail
        {...common}
        item={{ ...item, ...sku }}
        onItemClick={() => options.onPressOneDetailItem?.(line, 0)}
      />
    );
  }
  return (
    <MatDetailGoodsHeader
      {...common}
      item={item}
      mark={options.styleMark?.(info)}
      onItemClick={() => options.onPressItem?.(info)}
      onPressTriangleItem={() => store.changeSPUArrowState(styleId)}
    />
  );
});

const LineCell = observer(function LineCell({ info, store, ...options }: CellProps<LineRow>) {
  const params = store.bizParamStore;
  const Cell = store.usertStore.RFIDBill ? MatDetailSimpleSKUCell : MatDetailSKUCell;
  const hasMoney = showsMoney(store);
  const factor = unitFactor(info);
  const unit = hasMoney ? undefined : shownUnit(info, store);
  const hasLocation = options.showWmsLocation && isReturnRow(info);
  const isDiscounted = hasMoney && store.shouldShowGoodsDiscount && numberOf(info.discount ?? 1) !== 1;
  const packs = store.useByGroup && numberOf(info.groupnum) ? packsText(numberOf(info.groupnum)) : '';
  const { onDeleteLine = (line) => store.deleteSKU(line.mat_propdres_styleid, line.skuIndex) } = options;

  return (
    <Cell
      rowKey={info.rowKey}
      item={{
        colorName: info.show_mat_propdres_colorid,
        sizeName: info.show_mat_propdres_sizeid,
        num: numberOf(info.num),
        unit,
        // Without amounts nothing else shows that the quantity is in a larger unit.
        ...(!hasMoney && !unit && factor !== 1 && { desc: `${numberOf(info.num)} × ${factor}` }),
        ...(hasMoney && { price: shownPrice(info, store), total: store.getPriceDescLabel(info).total }),
        priceNote: [packs, isDiscounted && `${info.price} × ${discountText(info.discount)}`]
          .filter(Boolean)
          .join(' · '),
        remark: info.rem,
        notes: options.lineNotes?.(info),
        isReturn: isReturnRow(info),
        isBeyondBackLimit: info.isBeyondBackLimit && isReturnRow(info),
        repFlag: params.isSpuColor() || params.isSpuColorSize() ? info.repFlag : '0',
        _fromUniCode: params.isEnableUinCode() ? uniqueCodesOf(info) : undefined,
        restNum: info.restNum,
        originNum: info.originNum,
        originNumTitle: options.originNumLabel,
        locationNames: hasLocation ? info.wmsLocatName : locationsText(info),
      }}
      restNumLabel={options.restNumLabel}
      rightItems={options.rightItems?.(info, info.skuIndex)}
      onPressOneDetailItem={() => options.onPressOneDetailItem?.(info, info.skuIndex)}
      onDeleteOneDetailItem={options.isReadOnly ? undefined : () => onDeleteLine(info)}
      onLocationChange={hasLocation ? () => options.onLocationChange?.(info) : undefined}
    />
  );
});
