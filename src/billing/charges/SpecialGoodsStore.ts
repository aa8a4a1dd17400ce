import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { POINTS_DISCOUNT, type SpecialGoods } from '@client/contract/specialGoods';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type ChargeItem, toChargeItem } from '../lines/chargeLines';
import { isPayAmountText } from '../money/payWays';
import type { SpecialGoodsParams } from './chargeParams';

export interface ChargeRow extends ChargeItem {
  /** On the points discount: the most that may be entered. */
  limit?: number;
}

/** Received charges without a kind of this company have no id, or all the id 0. */
export const chargeKey = ({ id, name }: ChargeItem): string => (isIdSet(id) ? String(id) : `name ${name}`);

/** The other charges of one bill while they are entered. */
@injectable()
export class SpecialGoodsStore {
  /** Absent until they are loaded. */
  @observable.ref kinds?: SpecialGoods[];
  @observable.ref private params: SpecialGoodsParams = {};
  /** Typed text by `chargeKey`. */
  private readonly typed = observable.map<string, string>();
  private readonly requests = new LatestRequest();

  constructor(
    private readonly api: SaleFlowApi,
    private readonly bizParams: BizParamsStore,
  ) {
    makeObservable(this);
  }

  @action setParams(params: SpecialGoodsParams) {
    this.params = params;
    this.typed.clear();
  }

  async load(): Promise<void> {
    const isNewest = this.requests.start();
    const { dataList = [] } = await this.api.fetchSpecialGoods({});
    if (!isNewest()) return;
    runInAction(() => {
      this.kinds = dataList;
    });
  }

  get score(): number {
    return numberOf(this.params.score ?? this.params.customer?.score);
  }

  /**
   * The kinds in use, and whatever the bill carries already: also before the kinds have loaded, and also a kind that
   * was switched off since. A charge on the bill keeps the sign that it was entered with.
   */
  @computed get rows(): ChargeRow[] {
    const held = (this.params.specialSKUs ?? []).map(toChargeItem);
    const kinds = this.kinds ?? [];
    const offered = kinds.flatMap((kind): ChargeRow | [] => {
      const charge = held.find(({ id }) => sameId(id, kind.id));
      if (!charge && !this.isOffered(kind)) return [];
      const { id, code, name, negative } = kind;
      const limit = code === POINTS_DISCOUNT ? this.pointsLimit(kind, charge) : undefined;
      return { id, code, name, negative: charge?.negative ?? negative, value: charge?.value ?? '', limit };
    });
    const unlisted = held.filter(({ id }) => !kinds.some((kind) => sameId(kind.id, id)));
    return [...offered, ...unlisted].map((row) => ({
      ...row,
      value: this.typed.get(chargeKey(row)) ?? row.value,
    }));
  }

  /** Ignores a text that is no amount. The sign comes from the kind, and a typed one is left out. */
  @action setAmount(row: ChargeRow, typed: string) {
    if (!isPayAmountText(typed)) return;
    const { limit } = row;
    const text = typed.replace('-', '');
    this.typed.set(chargeKey(row), limit !== undefined && numberOf(text) > limit ? String(limit) : text);
    this.checkAmounts();
  }

  /** Tells the user when an amount cannot be read. The page must not be confirmed then. */
  checkAmounts(): boolean {
    const unclear = this.rows.find(({ value }) => hasUnclearComma(value));
    if (unclear) toast.show(punctuate`${unclear.name}：${i18n.t('enterValidAmount')}`);
    return !unclear;
  }

  /** The charges that the bill is to carry now. */
  getAvailableItems(): ChargeItem[] {
    return this.rows
      .filter(({ value }) => numberOf(value) !== 0)
      .map(({ limit, value, ...charge }) => ({ ...charge, value: String(numberOf(value)) }));
  }

  private isOffered({ code, delflag }: SpecialGoods): boolean {
    if (numberOf(delflag) !== 0) return false;
    if (code !== POINTS_DISCOUNT) return true;
    const usesPoints = this.bizParams.isOn('usescore');
    return (
      usesPoints && !this.params.hiddenScoreDiscount && isIdSet(this.params.customer?.id) && this.score > 0
    );
  }

  /** A saved bill's points are already taken off the customer's, so its amount stays allowed. */
  private pointsLimit({ ratio }: SpecialGoods, held: ChargeItem | undefined): number {
    const cents = Math.floor(decimalMath.times(this.score, numberOf(ratio) || 1, 100));
    return Math.max(decimalMath.divide(cents, 100), numberOf(held?.value));
  }
}
