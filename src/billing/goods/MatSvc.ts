import { singleton } from '@client/base/container/storeContainer';
import { numberUtil } from '@client/base/math/numberUtil';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { StyleSelectionResult } from '@client/contract/areaControl';
import type { Id } from '@client/contract/session';
import { runInAction } from 'mobx';
import { SubApi } from '@/core/api/SubApi';
import type { Spu } from '@/core/database/entities/Spu';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { BillType } from '../BillType';
import { type Amount, type BillLine, getSKUKey, getSkuKey, type MatModel } from '../lines/billLine';
import { mergeLines } from '../lines/mergeLines';
import { hasPartnerHistory, skuPriceBizTypeOf } from './billKinds';
import { DEFAULT_PRICE_TYPE, type PriceField, priceFieldOf, withExtPrices } from './priceTypes';
import {
  checksReturnQuantities,
  excessReturnText,
  findExcessReturns,
  indexPurchases,
  isReturnedQuantity,
  type Purchases,
  skuQuantityOf,
} from './returnCheck';
import { returnExpiry } from './returnExpiry';
import { SelectMatsApi } from './SelectMatsApi';

/** A record on which a last-price lookup notes whether it got a response. */
type LastPriceTarget = Pick<BillLine, 'loadLastPriceFlag'>;

function withoutRepeatedStyles<Line extends BillLine>(lines: readonly Line[]): Line[] {
  const counts = new Map<string, number>();
  const styleOf = (line: Line) => String(line.mat_propdres_styleid);
  for (const line of lines) counts.set(styleOf(line), (counts.get(styleOf(line)) ?? 0) + 1);
  return lines.filter((line) => counts.get(styleOf(line)) === 1);
}

/** Changes from day to day. */
const overdueKey = (dwid: Id, line: BillLine) => `${dwid} ${getSKUKey(line)} ${line.beyondBackLimitDays}`;

/** Prices, merging and return checks for every page that turns goods into bill lines. */
@singleton()
export class MatSvc {
  private readonly acceptedReturns = new Set<string>();

  constructor(
    readonly selectMatsApi: SelectMatsApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {}

  // Price types

  /** A customer's price type "9" counts as none. */
  getPriceTypeKey({ customerPriceKey, special }: { customerPriceKey?: Id; special?: Id }): {
    key: string;
    dataIndex: PriceField;
  } {
    const own = String(customerPriceKey ?? '');
    const key = own && own !== DEFAULT_PRICE_TYPE ? own : this.defaultPriceType(special);
    return { key, dataIndex: priceFieldOf(key) };
  }

  getDefaultPriceTypeKey(special?: Id): `stdprice${string}` {
    return `stdprice${this.defaultPriceType(special)}`;
  }

  private defaultPriceType(special?: Id): string {
    const wanted = this.bizParamsStore.value(
      String(special) === '1' ? 'sales_special_stdprice' : 'default_stdprice',
    );
    const types = this.userStore.basicDictModel.pricename ?? [];
    return String((types.find(({ sid }) => wanted && sameId(sid, wanted)) ?? types[0])?.sid ?? 1);
  }

  /** Throws when `extPrices` is no valid JSON. */
  handleExtPriceByMat(goods: Spu): MatModel;
  handleExtPriceByMat(goods: Spu | undefined): MatModel | undefined;
  handleExtPriceByMat(goods: Spu | undefined): MatModel | undefined {
    return goods && withExtPrices(goods);
  }

  // Last prices

  private usesLastPrice(dwid: Id | undefined, billType: BillType): dwid is Id {
    return isIdSet(dwid) && hasPartnerHistory(billType) && this.bizParamsStore.getUseLastSalePrice();
  }

  /** Never rejects. Resolves with nothing when last prices do not apply or the request fails. */
  async loadLastPrice(
    { dwid, styleid, billType, shopid }: { dwid?: Id; styleid: Id; billType: BillType; shopid?: Id },
    target: LastPriceTarget = {},
  ): Promise<{ price?: Amount; discount?: Amount } | undefined> {
    if (!this.usesLastPrice(dwid, billType)) return undefined;
    try {
      const { price, discount } = await this.selectMatsApi.fetchLastPrice(billType, {
        dwid,
        styleid,
        shopid: shopid || this.userStore.user?.invid,
      });
      target.loadLastPriceFlag = true;
      kwlog(`loadLastPrice ${styleid}: ${price} x ${discount}`);
      return { price, discount };
    } catch (error) {
      target.loadLastPriceFlag = false;
      kwlog(`loadLastPrice ${styleid}: ${error}`);
      return undefined;
    }
  }

  /** For styles with per-SKU prices. Rejects when the request fails. */
  async loadSkuLastPrice(
    params: { dwId?: Id; styleid: Id; colorid: Id; sizeid: Id; bizType: BillType },
    target: LastPriceTarget = {},
  ): Promise<{ price?: Amount; discount?: Amount } | undefined> {
    const { dwId, styleid, colorid, sizeid, bizType: billType } = params;
    if (!this.usesLastPrice(dwId, billType)) return undefined;
    const bizType = billType === BillType.SaleReturnNoti ? undefined : skuPriceBizTypeOf(billType);
    try {
      const { data } = await this.selectMatsApi.fetchLastSkuPrice({
        jsonParam: { styleId: styleid, dwId, shopId: this.userStore.user?.invid, bizType },
      });
      target.loadLastPriceFlag = true;
      const rows = data?.rows?.filter((row) => sameId(row.colorId, colorid) && sameId(row.sizeId, sizeid));
      const { price, discount } = rows?.at(-1) ?? {};
      return { price, discount };
    } catch (error) {
      target.loadLastPriceFlag = false;
      throw error;
    }
  }

  // Merging

  getSkuKey(line: BillLine, ignoreSign = false): string {
    return getSkuKey(line, ignoreSign);
  }

  /** Changes the list `lines` in place, but none of its lines. A sum of 0 removes the line. */
  mergeSameStyle(lines: BillLine[], added: BillLine, ignoreSign = false, keepRestNum = false) {
    const byGroup = this.bizParamsStore.isSaleGroup();
    const merged = mergeLines(lines, [added], { ignoreSign, keepRestNum, byGroup, removeZero: true });
    lines.splice(0, lines.length, ...merged);
  }

  // Returns

  /** Days within which goods may be returned; 0 means no limit. */
  get salesBackExpire(): number {
    return numberUtil.getNumber(this.bizParamsStore.value('sales_backmat_expiredays'));
  }

  /** An overdue return may be billed after a confirmation. */
  get backExpireAllow(): boolean {
    return ['1', '2'].includes(this.bizParamsStore.value('sales_backmat_expiredays_allowinput') ?? '');
  }

  /** Notes that the user bills these overdue returns, so that the bill does not ask again before it is saved. */
  acceptOverdue(dwid: Id, lines: readonly BillLine[]) {
    for (const line of lines) this.acceptedReturns.add(overdueKey(dwid, line));
  }
  isOverdueAccepted = (dwid: Id, line: BillLine): boolean => this.acceptedReturns.has(overdueKey(dwid, line));

  /** What the partner bought of the lines' SKUs, in one request. */
  async loadPurchases(lines: readonly BillLine[], dwid: Id): Promise<Purchases> {
    const jsonparam = { dwid, shopid: this.userStore.user?.invid, skus: lines.map(skuQuantityOf) };
    try {
      const { dataList } = await this.selectMatsApi.fetchCheckReturnNumData({ jsonparam });
      kwlog(`checkReturnNum: ${JSON.stringify(dataList)}`);
      return indexPurchases(dataList);
    } catch (error) {
      kwlog(`kwlog:checkReturnNum:${error}`);
      throw error;
    }
  }

  /**
   * The warning for the returns among `lines` that exceed what the partner bought. Resolves with nothing when there
   * are none or the check does not apply; rejects when the request fails.
   */
  async checkReturnQuantities(
    lines: readonly BillLine[],
    dwid: Id | undefined,
    billType: BillType | undefined,
  ): Promise<string | undefined> {
    const returned = lines.filter(({ num }) => isReturnedQuantity(num, billType));
    if (!returned.length || !isIdSet(dwid)) return undefined;
    if (!checksReturnQuantities(billType, this.bizParamsStore)) return undefined;
    return excessReturnText(findExcessReturns(returned, await this.loadPurchases(returned, dwid)));
  }

  /** Marks the lines that `billType` returns in place and resolves with the overdue ones. Never rejects. */
  handleSkusForBackExpire<Line extends BillLine>(
    lines: readonly Line[],
    dwid: Id,
    limit: number,
    { billType, singleLineStylesOnly }: { billType?: BillType; singleLineStylesOnly?: boolean } = {},
  ): Promise<Line[]> {
    const kept = singleLineStylesOnly ? withoutRepeatedStyles(lines) : lines;
    const returned = kept.filter(({ num }) => isReturnedQuantity(num, billType));
    return this.markOverdue(returned, dwid, limit);
  }

  /** Marks the line in place, whatever its sign. Never rejects. */
  async handleSkuForBackExpire(line: BillLine | undefined, dwid: Id, limit: number): Promise<void> {
    await this.markOverdue(line ? [line] : [], dwid, limit);
  }

  /** Marks the return lines of all styles in place. Never rejects. */
  async handleSpusForBackExpire(
    groups: readonly { details?: readonly BillLine[] }[],
    dwid: Id,
    limit: number,
  ): Promise<void> {
    const lines = groups.flatMap(({ details }) => details ?? []);
    await this.handleSkusForBackExpire(lines, dwid, limit);
  }

  private async markOverdue<Line extends BillLine>(lines: Line[], dwid: Id, limit: number): Promise<Line[]> {
    const purchases = lines.length && (await this.loadPurchases(lines, dwid).catch(() => undefined));
    if (!purchases) return [];
    runInAction(() => {
      for (const line of lines) {
        Object.assign(line, returnExpiry(purchases.get(getSKUKey(line))?.firstBuyDate, limit));
      }
    });
    return lines.filter((line) => line.isBeyondBackLimit);
  }

  // Area control

  /** Rejects, with the message to show, when the customer may not take the styles or the request fails. */
  async validateStyleSelection(customerId?: number, styleIds: number[] = []): Promise<StyleSelectionResult> {
    if (!this.bizParamsStore.isEnableAreaControl() || !customerId || !styleIds.length) {
      return { valid: true, message: '', failures: [] };
    }
    const result = await SubApi.validateStyleSelection({ customerId, styleIds });
    if (!result.valid) throw new Error(result.message);
    return result;
  }
}
