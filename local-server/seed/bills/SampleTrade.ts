import type { PayWay } from '@client/contract/bills';
import { PartnerKind } from '@client/contract/values';
import dayjs, { type Dayjs } from 'dayjs';
import {
  type Bill,
  type BillInput,
  type BillKind,
  type LineInput,
  type SkuIds,
  skuKey,
} from '../../book/Bill';
import type { Book } from '../../book/Book';
import type { Author } from '../../book/journal';
import { payment } from '../../book/payments';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { Dice } from '../../core/random';
import { filterRows } from '../../core/sums';
import { dayText, timeText } from '../../core/times';
import { STYLE_COUNT, type Style, styles } from '../goods';
import { type Partner, partners } from '../partners';

type SampleInput = BillInput & { shopId: string; staffId: string };

const OPENING_MINUTE = 8 * 60 + 30;
const CLOSING_MINUTE = 20 * 60;

/**
 * Moves a time of today's business hours into the part of the day that is over, so that no sample bill is written in
 * the future. The order of the times stays.
 */
export function timeBefore(now: Dayjs, time: Dayjs): Dayjs {
  const midnight = now.startOf('day');
  const minutesOver = now.diff(midnight, 'minute', true);
  if (time.isBefore(midnight) || minutesOver >= CLOSING_MINUTE) return time;
  const opening = Math.min(OPENING_MINUTE, minutesOver / 2);
  const share = (time.diff(midnight, 'minute', true) - OPENING_MINUTE) / (CLOSING_MINUTE - OPENING_MINUTE);
  return midnight.add((opening + Math.min(share, 1) * (minutesOver - opening)) * 60, 'second');
}

export const skusOf = ({ id: styleId, colorids, sizeids }: Style): SkuIds[] =>
  colorids
    .split(',')
    .flatMap((colorId) => sizeids.split(',').map((sizeId) => ({ styleId, colorId, sizeId })));

/** Posts sample bills through a business day, and tracks stock so that no shop sells what it lacks. */
export class SampleTrade {
  readonly dice: Dice;
  /** The styles that are bought and sold. */
  readonly styles: Style[];
  readonly customers: Partner[];
  private readonly stock = new Map<string, number>();
  private clock: Dayjs;
  private readonly start = dayjs();

  constructor(
    readonly book: Book,
    readonly set: AccountSet,
    firstDay: Dayjs,
  ) {
    this.dice = new Dice(`bills ${set.profile.epid}`);
    this.styles = set
      .table(styles)
      .all()
      .slice(0, STYLE_COUNT)
      .filter(({ delflag }) => delflag === '0');
    this.clock = firstDay.startOf('day').add(OPENING_MINUTE, 'minute');
    const { day } = this;
    this.customers = filterRows(set.table(partners).all(), {
      dwxzcode: PartnerKind.customer,
      delflag: '0',
    }).filter(({ createoptime }) => createoptime < day);
  }

  get day(): string {
    return dayText(this.clock.toDate());
  }

  get time(): string {
    return timeText(timeBefore(this.start, this.clock).toDate());
  }

  /** The styles that were created before today. */
  get stylesOnSale(): Style[] {
    const { day } = this;
    return this.styles.filter(({ optime }) => optime < day);
  }

  startNextDay() {
    this.clock = this.clock.add(1, 'day').startOf('day').add(OPENING_MINUTE, 'minute');
  }

  wait(minutes: number) {
    this.clock = this.clock.add(minutes, 'minute');
  }

  /** Has several pages of bills. */
  get regularCustomer(): Partner {
    return this.customers[1]!;
  }

  customer(): Partner {
    return this.dice.chance(0.15) ? this.regularCustomer : this.dice.pick(this.customers);
  }

  inStock(shopId: string, sku: SkuIds): number {
    return this.stock.get(`${stockShopOf(this.set, shopId)}_${skuKey(sku)}`) ?? 0;
  }

  payments(shopId: string, way: PayWay, amount: string) {
    return Number(amount) ? [payment(this.set, shopId, way, amount)] : [];
  }

  authorOf({ staffId }: Bill): Author {
    return { operatorId: staffId, time: this.time };
  }

  /**
   * Goods that are delivered later count as gone from the moment they are sold. With `firstLines` the bill is
   * posted with those, and then corrected.
   */
  post(kind: BillKind, input: SampleInput, firstLines?: LineInput[]): Bill {
    const posted = this.postWithoutStock(kind, firstLines ? { ...input, lines: firstLines } : input);
    const bill = firstLines ? this.book.edit(posted.id, input, this.authorOf(posted)) : posted;
    this.countStock(bill);
    return bill;
  }

  countStock(bill: Bill) {
    for (const change of bill.kind.effects({ ...bill, deliversLater: false }).stock ?? []) {
      const held = this.inStock(change.shopId, change);
      this.stock.set(`${change.shopId}_${skuKey(change)}`, held + Number(change.num));
    }
  }

  /** For a bill that does not change what is left to sell. */
  postWithoutStock(kind: BillKind, input: SampleInput): Bill {
    return this.book.post(kind, input, { operatorId: input.staffId, time: this.time });
  }
}
