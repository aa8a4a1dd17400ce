import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable, observable } from 'mobx';
import { BillType } from '../BillType';
import { hasTypedTotal, lineAmount } from '../money/lineAmount';
import { priceLine } from '../money/priceLine';
import { type RoundingSettings, realPriceOf, round } from '../money/rounding';
import {
  type Amount,
  type BillLine,
  deliversOwedGoods,
  getSkuIndexKey,
  type StyleGroup,
  unitOf,
  waitsForLastPrice,
} from './billLine';
import { findGroup, linesOf, mapLines, replaceGroup, settleLines } from './groups';
import { withoutExcessCodes } from './lineCodes';
import { withoutViewFields } from './listRows';
import { restAfter, withFullRest } from './restQuantity';
import { numberRows } from './rowNumbers';
import { withRestOf } from './withRestOf';

/** What the line operations read of their form. */
export interface LinesHost {
  readonly billType: BillType;
  readonly id: string;
  readonly sysSetting: RoundingSettings;
  readonly priceRound: number;
  readonly isChgRestNum: boolean;
  readonly isSizeHeader: boolean;
}

export type LineChange = Partial<BillLine>;

const AMOUNT_INPUTS = ['num', 'realprice', 'conversionCoefficient'] as const;

const PRICE_INPUTS = ['price', 'discount', 'realprice'] as const;

/** A line whose price was typed no longer waits for its last price. */
export const withFinalPrice = (line: BillLine): BillLine =>
  waitsForLastPrice(line) ? { ...line, loadLastPriceFlag: true } : line;

const sameRow = (a: LineChange, b: LineChange) =>
  sameId(a.mat_propdres_colorid, b.mat_propdres_colorid) && sameId(a.rowid, b.rowid);

/**
 * The goods lines of a bill, grouped by style, and its other charges. Groups and lines are never changed in
 * place: an edit makes a new line, group and list. Operations return whether they changed anything.
 */
export class BillLines {
  @observable.ref spus: StyleGroup[] = [];
  @observable.ref specialSKUs: BillLine[] = [];
  /** Goes up with every change of `spus`. */
  @observable revision = 0;

  constructor(private readonly host: LinesHost) {
    makeObservable(this);
  }

  @computed get skus(): BillLine[] {
    return linesOf(this.spus);
  }

  /** Every change of the goods lines ends here. No line keeps more codes than pieces. */
  @action setGroups(given: StyleGroup[]) {
    if (given === this.spus) return;
    this.spus = mapLines(given, withoutExcessCodes);
    this.revision += 1;
  }

  @action setCharges(charges: BillLine[]) {
    this.specialSKUs = charges;
  }

  /** Replaces a style's group by what `change` makes of it; a group left without lines is removed. */
  @action changeGroup(styleId: Id, change: (group: StyleGroup) => StyleGroup): boolean {
    const group = findGroup(this.spus, styleId);
    if (group) this.setGroups(replaceGroup(this.spus, group, change(group)));
    return group !== undefined;
  }

  @action numberRows() {
    if (!this.host.isSizeHeader) return;
    const { groups, charges } = numberRows(this.spus, this.specialSKUs, Boolean(this.host.id));
    this.setGroups(groups);
    this.setCharges(charges);
  }

  deleteStyle(styleId: Id): boolean {
    if (!this.changeGroup(styleId, (group) => ({ ...group, details: [] }))) return false;
    EventBus.emit(EventTypes.BillFormDidRemoveGoodsEvent, { spuId: styleId, billType: this.host.billType });
    return true;
  }

  deleteLine(styleId: Id, index: number): boolean {
    const details = findGroup(this.spus, styleId)?.details ?? [];
    const line = details[index];
    if (!line) return false;
    if (details.length === 1) return this.deleteStyle(styleId);
    this.changeGroup(styleId, (group) => ({ ...group, details: details.filter((_, at) => at !== index) }));
    EventBus.emit(EventTypes.BillFormDidRemoveGoodsEvent, {
      skuKey: getSkuIndexKey(line, index),
      num: 0,
      groupnum: 0,
      billType: this.host.billType,
    });
    return true;
  }

  /** Deletes the row of the size-header layout that `row` is in. */
  deleteColorRow(row: BillLine): boolean {
    const styleId = row.mat_propdres_styleid;
    const details = findGroup(this.spus, styleId)?.details.filter((line) => !sameRow(line, row));
    return details?.length
      ? this.changeGroup(styleId, (group) => ({ ...group, details }))
      : this.deleteStyle(styleId);
  }

  /** Applies an editor's change to a line, or appends the change where there is no such line. */
  editLine(styleId: Id, index: number, edited: LineChange, confirmReceived = false): boolean {
    const group = findGroup(this.spus, styleId);
    if (!group) return false;
    const change = withoutViewFields(edited);
    const at = this.findEditedIndex(group, change, index) ?? index;
    const old = group.details[at];
    if (!old) return this.append(group, change);

    const line = this.changed(old, change);
    if (confirmReceived) line.recvnum = line.num;
    this.replaceLine(old, line);
    EventBus.emit(EventTypes.BillFormDidChgGoodsEvent, {
      skuKey: getSkuIndexKey(line, at),
      skuChanged: {
        ...change,
        total: line.total,
        ...(this.host.isChgRestNum && { restNum: line.restNum }),
      },
    });
    return true;
  }

  /** Changes one of the bill's lines, without an event. */
  changeLine(line: BillLine, change: LineChange): boolean {
    return this.replaceLine(line, this.changed(line, change));
  }

  /** `source.billid` goes to the first line. */
  replaceStyleLines(styleId: Id, lines: readonly BillLine[], source?: Pick<BillLine, 'billid'>): boolean {
    const [given, ...others] = lines;
    if (!given) return false;
    const first = { ...given, ...(isIdSet(source?.billid) && { billid: source.billid }) };
    return this.changeGroup(styleId, (group) => {
      const replacing = [first, ...others];
      const followed = this.host.isChgRestNum ? withRestOf(replacing, group.details) : replacing;
      return { ...group, details: settleLines(followed, this.host.sysSetting, group.details) };
    });
  }

  setStylePrice(styleId: Id, value: Amount): boolean {
    if (!numberUtil.isNumber(value)) return false;
    const { sysSetting, priceRound } = this.host;
    const { discountPriceRound, skuPriceRound } = sysSetting;
    const price = round(value, priceRound);
    const isChanged = this.changeGroup(styleId, (group) => {
      const realprice = realPriceOf({ price, discount: group.discount }, sysSetting);
      return {
        ...group,
        price,
        realprice,
        total: lineAmount({ ...group, realprice }, skuPriceRound),
        details: group.details.map((line) =>
          deliversOwedGoods(line) ? line : withFinalPrice(priceLine({ ...line, price }, sysSetting)),
        ),
      };
    });
    if (!isChanged) return false;
    EventBus.emit(EventTypes.BillFormDidChgSpuPriceEvent, {
      spuID: styleId,
      spuPrice: value,
      round: priceRound,
      discountPriceRound,
      skuPriceRound,
    });
    return true;
  }

  /** The grid of a sales bill names a line by colour, size and row; `index` decides between two lines of one size. */
  private findEditedIndex({ details }: StyleGroup, change: LineChange, index: number): number | undefined {
    const { isSizeHeader, billType } = this.host;
    if (!isSizeHeader || billType !== BillType.Sale || change.mat_propdres_sizeid === undefined)
      return undefined;
    const isNamed = (line?: BillLine) =>
      line && sameRow(line, change) && sameId(line.mat_propdres_sizeid, change.mat_propdres_sizeid);
    return isNamed(details[index]) ? index : details.findIndex(isNamed);
  }

  private append(group: StyleGroup, change: LineChange): boolean {
    const { mat_propdres_colorid, mat_propdres_sizeid, num = 0 } = change;
    if (mat_propdres_colorid === undefined || mat_propdres_sizeid === undefined) return false;
    const { mat_propdres_styleid } = group;
    const line = {
      ...change,
      ...unitOf(group),
      mat_propdres_styleid,
      mat_propdres_colorid,
      mat_propdres_sizeid,
      num,
    };
    if (!numberOf(line.total)) line.total = lineAmount(line, this.host.sysSetting.skuPriceRound);
    const details = [...group.details, this.host.isChgRestNum ? withFullRest(line) : line];
    return this.changeGroup(mat_propdres_styleid, () => ({ ...group, details }));
  }

  private replaceLine(old: BillLine, line: BillLine): boolean {
    return this.changeGroup(old.mat_propdres_styleid, (group) => ({
      ...group,
      details: group.details.map((other) => (other === old ? line : other)),
    }));
  }

  /** A `total` that the change brings stays as typed; otherwise it follows quantity and price. */
  private changed(old: BillLine, change: LineChange): BillLine {
    const line = { ...old, ...change, ...this.restChange(old, change.num) };
    const { skuPriceRound: digits } = this.host.sysSetting;
    const differs = (field: keyof BillLine) => numberOf(line[field]) !== numberOf(old[field]);
    // The total that the line had may be typed again, for another quantity.
    const isGiven = change.total !== undefined && (differs('total') || hasTypedTotal(line, digits));
    if (AMOUNT_INPUTS.some(differs) && !isGiven) line.total = lineAmount(line, digits);
    // If the last price has arrived since an editor was opened, the editor's copy of the line has an old price, not a
    // typed one, and still waits.
    return waitsForLastPrice(old) && PRICE_INPUTS.some(differs) ? withFinalPrice(line) : line;
  }

  private restChange(old: BillLine, num: Amount | undefined): LineChange {
    const follows = this.host.isChgRestNum && num !== undefined && numberOf(num) !== numberOf(old.num);
    return follows ? { restNum: restAfter(old, num) } : {};
  }
}
