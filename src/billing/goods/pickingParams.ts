import type { GoodsRow } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import type { ScannerHandler } from '@/hooks/useScannerCodes';
import type { BillType } from '../BillType';
import type { Amount, BillLine } from '../lines/billLine';
import type { RepeatCheck } from '../lines/mergeLines';

/**
 * What every page that adds goods knows of the bill. The bill form hands it over whole, and `contextOf` passes it on: a
 * page that lacks a part of it prices the goods otherwise than the others.
 */
export interface BillContext {
  billType?: BillType;
  /** The customer or provider; empty or "0" for none. */
  dwid?: Id;
  /** The whole-bill discount. */
  maindiscount?: Amount;
  /** The bill's price type; empty or 0 for none. */
  priceTypeSid?: Id;
  /** The shop whose stock is shown. */
  invid?: Id;
  /** The bill being edited. */
  pk?: Id;
  /** The unit that the bill uses, by style id; empty for base units. */
  unitItemMap?: ReadonlyMap<string, Id>;
  noBeNegative?: boolean;
  isOnlyReturnGoods?: boolean;
  /** The bill's present lines, which an observer can follow. New pieces of their goods take over their price. */
  getLines?(): readonly BillLine[];
}

/** A context in which no field can be forgotten. */
export type WholeBillContext = { [Field in keyof Required<BillContext>]: BillContext[Field] };

/** The bill of a page's parameters, for the page that it opens. */
export const contextOf = ({
  billType,
  dwid,
  maindiscount,
  priceTypeSid,
  invid,
  pk,
  unitItemMap,
  noBeNegative,
  isOnlyReturnGoods,
  getLines,
}: BillContext): WholeBillContext => ({
  billType,
  dwid,
  maindiscount,
  priceTypeSid,
  invid,
  pk,
  unitItemMap,
  noBeNegative,
  isOnlyReturnGoods,
  getLines,
});

/** The lines of one style. */
export interface PickedStyle {
  mat_propdres_styleid: Id;
  details: readonly BillLine[];
}

/** Receives all picked lines of all styles: they replace the bill's lines. `styleId` names a style just added. */
export type WholeListHandler = (lines: BillLine[], styleId?: Id) => void;

export interface PickOptions {
  /** The lines replace the lines of their style. */
  isReplace?: boolean;
  /** The replaced lines as the page has shown them last, whose pieces are among the new ones. */
  replaced?: readonly BillLine[];
  /** The lines are appended, not merged into lines of the same SKU. */
  isDisableMerge?: boolean;
}

/** Receives the lines of one style, which are added to the bill. */
export type StyleLinesHandler = (lines: BillLine[], isDisableMerge: boolean, options: PickOptions) => void;

/** A style that is chosen in the modes "singleChoose" and "multiChoose". */
export type ChosenStyle = Pick<GoodsRow, 'id' | 'name' | 'code'> & Partial<GoodsRow>;

/** The parameters of the route "SelectMats". */
export interface SelectMatsParams extends BillContext {
  /** The bill's lines by style. */
  spus?: readonly PickedStyle[];
  /** The bill's lines as a flat list, instead of `spus`. */
  skus?: readonly BillLine[];
  /** The bill keeps `restNum` on its lines. */
  isChgRestNum?: boolean;
  routeOfCopiedBill?: string;
  /** False when the bill takes no more lines; it has told the user why. */
  goToSelectMatsPrevCheck?: () => boolean;
  completeHanlder?: WholeListHandler;
  /** Absent: lines are picked into a bill. "tablet": the same, embedded in the pad form. */
  mode?: 'singleChoose' | 'multiChoose' | 'tablet';
  onChoose?: (rows: ChosenStyle[]) => void;
  /** Replaces what a tap on a row does. */
  onItemClick?: (row: GoodsRow) => void;
  /** The rows that are checked at the start. */
  checkedIds?: readonly ChosenStyle[];
  isFromRFID?: boolean;
  /** The list is shown in the modal portal, which its back arrow closes. */
  isRFIDCheck?: boolean;
  /** Tells the pad form how many pieces are selected on its colour and size page and not on the bill yet. */
  onUnaddedNum?: (num: number) => void;
  /** The pad form's handler of a quantity that is set in a row. */
  onSkuNumChange?: (style: GoodsRow, num: number) => void;
  /** Takes a scanned code once the list has closed and handed its lines over. Without it no codes are heard. */
  onScannerCode?: ScannerHandler;
  handleSelectMatsDataEventEnable?: boolean;
}

/** A bill's group of a style, or the style's list row or goods record. */
export interface OriginModel {
  details?: readonly BillLine[];
  colorids?: string;
  sizeids?: string;
}

/** What is selected on a colour and size page beside a bill. */
export interface EnteredGoods {
  lines: readonly BillLine[];
  /** The bill's lines that the page has shown last, whose pieces are among `lines`. */
  opened: readonly BillLine[];
  /** The pieces that are not on the bill yet. */
  unaddedNum: number;
}

/** The parameters of the route "SelectMatDetail". */
export interface SelectMatDetailParams extends BillContext {
  styleid: Id;
  /** Opened straight from a bill form. */
  isFromBill?: boolean;
  /** The colour that the page opens on. By default the style's first. */
  colorId?: Id;
  dwName?: string;
  originModel?: OriginModel;
  /** The bill's lines of the style are edited: they are `srcSpu`, and go to `modifyCompleteHanlder`. */
  isMatToModify?: boolean;
  srcSpu?: PickedStyle;
  isFromSelMatList?: boolean;
  /** Only the stock is shown. */
  onlyShowInv?: boolean;
  /** The page opens on its stock tab. */
  gotoInvTab?: boolean;
  /** Local path of the style's first picture while it uploads. */
  localFirstImage?: string;
  hasRepeatSKU?: (lines: BillLine[]) => RepeatCheck;
  completeHanlder?: StyleLinesHandler;
  modifyCompleteHanlder?: (lines: BillLine[]) => void;
  isFromHome?: boolean;
  isFromGoodsDetail?: boolean;
  isFromGoodsAdd?: boolean;
  needPushBilling?: boolean;
  /** The page starts with these quantities. */
  entered?: EnteredGoods;
  onEntered?: (entered: EnteredGoods | undefined) => void;
  hideAddBottomBtn?: boolean;
  needSecond?: boolean;
  isSeprateIpad?: boolean;
  mode?: 'tablet';
}

/** What the goods list passes to the form that creates a style. */
export interface GoodsFormParams extends BillContext {
  isFormSelectMats?: boolean;
  /** Receives the lines that are picked of the new style. */
  backToSelectMatsHandler?: (lines: BillLine[]) => void;
}

declare module '@client/base/events/eventMaps' {
  interface BusEvents {
    SelectMatsListDidRecieveDataEvent: { styleId?: Id; skus?: BillLine[] };
  }
}
