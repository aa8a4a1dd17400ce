import { numberOf } from '@client/base/math/numberOf';
import { action, makeObservable, observable } from 'mobx';
import { type Amount, type BillLine, getSKUKey, isOtherCharge } from '../lines/billLine';
import { chargesSum } from '../lines/chargeLines';
import { groupLines } from '../lines/groups';
import { roundLine } from './priceLine';
import { type RoundingSettings, SERVER_ROUNDING, TOTAL_ROUNDINGS } from './rounding';
import { billTotal, sumGroups } from './totals';

/** Not empty, since an empty `lastSkus` means that no lines were checked yet. */
const NO_GOODS = [''];

/** How a total may have been rounded by settings that were changed since. */
const FORMER_ROUNDINGS: readonly Partial<RoundingSettings>[] = [
  ...Object.values(TOTAL_ROUNDINGS).map(({ purchase }) => purchase),
  { totalMoneyRound: '0', skuPriceRound: '0' },
];

const hasSameAmounts = (a: BillLine, b: BillLine) =>
  (['price', 'realprice', 'total'] as const).every((field) => numberOf(a[field]) === numberOf(b[field]));

/**
 * The rounding of a form: its own, or the server's precision while an edited bill has its loaded goods, with the rounding
 * that gave its saved total.
 */
export class BillRounding {
  @observable.ref sysSetting: RoundingSettings;
  /** The form's own settings. */
  originSysSetting: RoundingSettings;
  @observable useServerRound = false;
  /** SKU keys of the lines last checked, sorted. */
  lastSkus: string[] = [];
  private formerRounding: Partial<RoundingSettings> = {};

  constructor(settings: RoundingSettings) {
    this.sysSetting = settings;
    this.originSysSetting = settings;
    makeObservable(this);
  }

  @action update(part: Partial<RoundingSettings>) {
    this.originSysSetting = { ...this.originSysSetting, ...part };
    this.sysSetting = { ...this.sysSetting, ...part };
  }

  @action reset() {
    this.sysSetting = this.originSysSetting;
    this.useServerRound = false;
    this.lastSkus = [];
    this.formerRounding = {};
  }

  /**
   * Call before a loaded bill's lines are set. A bill keeps the form's own settings if these change none of its amounts,
   * so that new prices get no more decimals than those of a new bill, or if only they reproduce its total: the server's
   * precision would undo one that was rounded to whole units. If neither reproduces it, the settings were changed since.
   */
  matchSavedTotal(lines: readonly BillLine[], saved: Amount | undefined) {
    const gives = (settings: RoundingSettings) => {
      const charges = chargesSum(lines.filter(isOtherCharge), settings);
      return billTotal(sumGroups(groupLines(lines, settings), settings), charges, settings) === Number(saved);
    };
    const own = this.originSysSetting;
    const precise = { ...own, ...SERVER_ROUNDING };
    if (gives(own)) {
      const isExact = lines.every(
        (line) => isOtherCharge(line) || hasSameAmounts(line, roundLine(line, own)),
      );
      if (isExact || !gives(precise)) this.lastSkus = NO_GOODS;
    } else if (!gives(precise)) {
      this.formerRounding = FORMER_ROUNDINGS.find((former) => gives({ ...precise, ...former })) ?? {};
    }
  }

  /** Call with an edited bill's lines before they are rounded. Once its goods differ, it never switches back. */
  @action updateServerRound(lines: readonly BillLine[]) {
    const isFirst = this.lastSkus.length === 0;
    if (!isFirst && !this.useServerRound) return;
    // Grouping reorders lines and takes the charges out; neither is a change of the goods.
    const keys = lines
      .filter((line) => !isOtherCharge(line))
      .map(getSKUKey)
      .sort();
    if (isFirst) {
      this.useServerRound = true;
      this.sysSetting = { ...this.originSysSetting, ...SERVER_ROUNDING, ...this.formerRounding };
      kwlog(`设置精度---${JSON.stringify(this.sysSetting)}`);
      kwlog(`设置原精度---${JSON.stringify(this.originSysSetting)}`);
    } else if (keys.join(',') !== this.lastSkus.join(',')) {
      this.useServerRound = false;
      this.sysSetting = this.originSysSetting;
      kwlog(`设置xx精度---${JSON.stringify(this.sysSetting)}`);
    }
    this.lastSkus = keys.length ? keys : NO_GOODS;
  }
}
