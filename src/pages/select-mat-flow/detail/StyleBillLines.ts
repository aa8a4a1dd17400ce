import { sameId } from '@client/base/util/sameId';
import { action, makeObservable, observable } from 'mobx';
import type {
  BillContext,
  EnteredGoods,
  OriginModel,
  SelectMatDetailParams,
} from '@/billing/goods/pickingParams';
import {
  type BillLine,
  deliversOwedGoods,
  getSkuKey,
  hasSamePrice,
  hasUniqueCode,
  isGivenAway,
  isPriceMissing,
  type LineUnit,
  waitsForLastPrice,
} from '@/billing/lines/billLine';
import { inBaseUnit } from '@/billing/lines/units';
import { unitFactor } from '@/billing/money/lineAmount';
import { colorSizeKeyOf, type Sections, type SizeItem } from './colorSections';
import { type CheckOutcome, changedPriceText, checkBillLines, isEnteredByPieces } from './feedbackCount';
import { followLines, restoreLine, unaddedNum } from './itemQuantities';
import { showModifiedLines } from './modifiedLines';
import { sizeItemsOf } from './sectionViews';

/** The lines at a price that their SKU had not in the `former` ones. */
const linesAtNewPrice = (former: readonly BillLine[], lines: readonly BillLine[]) =>
  lines.filter(
    (line) => !former.some((other) => getSkuKey(line) === getSkuKey(other) && hasSamePrice(line, other)),
  );

/** The state of the colour and size page that decides which lines it can show. */
interface EntryPage {
  readonly routeParam: SelectMatDetailParams;
  readonly bill: BillContext;
  readonly originModel?: OriginModel;
  readonly canUseNewStyle: boolean;
  readonly newStyleGroupCheckCache: boolean;
  readonly useByGroup: boolean;
  readonly currentUnit?: LineUnit;
  readonly offeredSkus?: ReadonlySet<string>;
}

/**
 * The bill's lines of one style: which of them the colour and size page shows, follows and replaces. The page holds the
 * sections; the methods that change them return the new ones.
 */
export class StyleBillLines {
  /** The modified lines that the page has no row for. They go back to the bill unchanged. */
  kept: readonly BillLine[] = [];
  /** The keys of the rows that show a modified line which is a return. */
  private returnKeys: ReadonlySet<string> = new Set();
  /** The pieces of the style that the bill has already, as far as the page shows them. */
  private added: readonly BillLine[] = [];
  /** The lines since they have changed. See `follow`. */
  @observable.ref private followed?: readonly BillLine[];
  /** The bill's lines whose prices the page has followed last. */
  private known: readonly BillLine[] = [];

  constructor(private readonly page: EntryPage) {
    makeObservable(this);
  }

  /** The lines when the page was opened. A row from the server has none, and must not hide them. */
  private get opened(): readonly BillLine[] {
    const { originModel, routeParam } = this.page;
    return originModel?.details ?? routeParam.originModel?.details ?? [];
  }

  /** The lines whose quantities the page starts from and follows. */
  get current(): readonly BillLine[] {
    return this.followed ?? this.opened;
  }

  /** All lines of the style that the bill has now. */
  get onBill(): readonly BillLine[] {
    const { bill, routeParam } = this.page;
    const isOfStyle = (line: BillLine) => sameId(line.mat_propdres_styleid, routeParam.styleid);
    return bill.getLines?.().filter(isOfStyle) ?? this.current;
  }

  /**
   * The lines whose prices new pieces take. Where the page replaces the lines, its own prices count, except for lines
   * that were priced since it was opened.
   */
  get priced(): readonly BillLine[] {
    if (this.page.routeParam.isMatToModify) return [];
    return this.areReplaced ? linesAtNewPrice(this.opened, this.onBill) : this.onBill;
  }

  /** The page started from the lines. A caller that passed none must not lose its own. */
  get areReplaced(): boolean {
    return this.page.canUseNewStyle && this.opened.length > 0;
  }

  get replaced(): readonly BillLine[] {
    return this.areReplaced ? this.current : [];
  }

  /** Whether the page can start from the lines. */
  check(lines = this.current): CheckOutcome {
    const { newStyleGroupCheckCache, offeredSkus } = this.page;
    const isOffered = (line: BillLine) => offeredSkus?.has(colorSizeKeyOf(line)) ?? true;
    return checkBillLines(lines, newStyleGroupCheckCache, isOffered);
  }

  /** The page has new parameters. */
  @action restart() {
    this.followed = undefined;
    this.known = this.onBill;
  }

  /** Packs of several sizes are entered as pieces. */
  inPageUnit(lines: readonly BillLine[]): readonly BillLine[] {
    return this.page.useByGroup ? lines.map(inBaseUnit) : lines;
  }

  showModified(sections: Sections, lines: readonly BillLine[]): Sections {
    const shown = showModifiedLines(sections, lines, this.page.canUseNewStyle);
    this.kept = shown.kept;
    const returned = shown.sections.flatMap(sizeItemsOf).filter(({ num }) => num < 0);
    this.returnKeys = new Set(returned.map(({ key }) => key));
    return shown.sections;
  }

  showQuantities(sections: Sections): Sections {
    return this.inPageUnit(this.current).reduce(restoreLine, sections);
  }

  /** The page is open for entries, and shows these pieces of the bill. */
  noteAdded(lines: readonly BillLine[]) {
    this.added = lines;
  }

  /**
   * The lines have changed. The quantities follow, except those that the user has changed on the page. Lines that the
   * page cannot show are left to the hand-over.
   */
  @action follow(sections: Sections, lines: readonly BillLine[]): Sections {
    const { currentUnit = {}, useByGroup } = this.page;
    const factor = unitFactor(currentUnit);
    const canShow =
      this.check(lines).checkResult &&
      lines.every((line) => unitFactor(line) === factor && !(useByGroup && isEnteredByPieces(line)));
    if (!this.areReplaced || !canShow) return sections;
    const followed = followLines(sections, this.current, lines);
    this.added = lines;
    this.followed = lines;
    return followed;
  }

  /** Whether the user has typed another price on the page than the item's lines have. */
  hasTypedPrice(item: SizeItem): boolean {
    const lines = this.known.filter((line) => colorSizeKeyOf(line) === colorSizeKeyOf(item));
    const isFinal = lines.length > 0 && item.loadLastPriceFlag === true;
    return isFinal && !lines.some((line) => hasSamePrice(line, item));
  }

  /**
   * The lines that have a new price since the last call. A last price that has arrived does not replace one that was typed on
   * the page.
   */
  takeNewPrices(sections: Sections): readonly BillLine[] {
    const { known, onBill } = this;
    const typed = sections.flatMap(sizeItemsOf).filter((item) => this.hasTypedPrice(item));
    const typedSkus = new Set(typed.map(colorSizeKeyOf));
    const waiting = new Set(known.filter(waitsForLastPrice).map(colorSizeKeyOf));
    this.known = onBill;
    if (this.page.routeParam.isMatToModify) return [];
    return linesAtNewPrice(known, onBill).filter((line) => {
      const sku = colorSizeKeyOf(line);
      return !(typedSkus.has(sku) && waiting.has(sku));
    });
  }

  showsReturn({ key }: SizeItem): boolean {
    return this.returnKeys.has(key);
  }

  /** The lines that the picked ones replace, or are merged into, at another price. */
  changedPriceText(picked: readonly BillLine[]): string {
    const pickedOf = (line: BillLine) => picked.find((other) => getSkuKey(other) === getSkuKey(line));
    const isChanged = (line: BillLine) =>
      this.areReplaced ||
      !(
        deliversOwedGoods(line) ||
        hasUniqueCode(line) ||
        isPriceMissing(line.price) ||
        isGivenAway(line, pickedOf(line))
      );
    const lines = this.areReplaced ? this.current : this.onBill;
    return changedPriceText(lines.filter(isChanged), picked);
  }

  enteredGoods(lines: readonly BillLine[]): EnteredGoods {
    return { lines, opened: this.replaced, unaddedNum: unaddedNum(lines, this.added) };
  }
}
