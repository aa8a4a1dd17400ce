import { singleton } from '@client/base/container/storeContainer';
import type { ProviderPriceRule } from '@client/contract/priceRules';
import type { Id, PriceType } from '@client/contract/session';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ProviderPriceRuleApi } from './ProviderPriceRuleApi';

export const PROVIDER_PRICE_RULE_PARAM = 'sc_provider_price_rule_enable';

/** A colleague may change the rules on another device, while this one stays logged in for days. */
const FRESH_FOR = 60_000;

type ProviderId = Id | null | undefined;

const filled = (value: Id | null | undefined) => (String(value ?? '').trim() ? String(value) : undefined);

/** The price rules of providers, cached for a minute. */
@singleton()
export class ProviderPriceRuleSvc {
  readonly ruleCache = new Map<string, ProviderPriceRule[]>();
  private readonly loadedAt = new Map<string, number>();
  /** The last time that the price types' own rules had to be used because of a failure. */
  lastDegrade: { dwid: string; reason: string; at: number } | null = null;

  constructor(
    private readonly api: ProviderPriceRuleApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {}

  get isEnabled(): boolean {
    return this.bizParamsStore.isOn(PROVIDER_PRICE_RULE_PARAM);
  }

  /** Without an id, drops the rules of all providers. */
  clearCache(dwid?: ProviderId): void {
    const id = String(dwid ?? '');
    if (id) this.ruleCache.delete(id);
    else this.ruleCache.clear();
  }

  degrade(dwid: string, reason: string): void {
    this.lastDegrade = { dwid, reason, at: Date.now() };
  }

  /**
   * Never rejects. Null when rules are switched off, there is no provider, or the load failed. If only a later load fails,
   * the last known rules.
   */
  async loadRules(provider: ProviderId): Promise<ProviderPriceRule[] | null> {
    const dwid = String(provider ?? '');
    if (!this.isEnabled || dwid === '' || dwid === '0') return null;
    const cached = this.ruleCache.get(dwid);
    if (cached && Date.now() - (this.loadedAt.get(dwid) ?? 0) < FRESH_FOR) return cached;
    try {
      const result = await this.api.getProviderPriceRule({ jsonparam: { dwid } });
      if (Array.isArray(result.dataList)) {
        this.ruleCache.set(dwid, result.dataList);
        this.loadedAt.set(dwid, Date.now());
        return result.dataList;
      }
      this.degrade(dwid, `返回体缺少 dataList 数组：${JSON.stringify(result)}`);
    } catch (error) {
      this.degrade(dwid, (error as Error).message || String(error));
    }
    return cached ?? null;
  }

  /** Returns `items` itself when there are no rules. */
  mergeIntoPriceTypeItems(items: PriceType[], rules?: readonly ProviderPriceRule[] | null): PriceType[] {
    if (!rules?.length) return items;
    const bySid = new Map(rules.map((rule) => [String(rule.priceTypeSid), rule]));
    return items.map((item) => {
      const rule = bySid.get(String(item.sid));
      if (!rule) return item;
      return {
        ...item,
        priceValueField: filled(rule.priceValueField) ?? item.priceValueField,
        rate: filled(rule.rate) ?? '0',
        additional: filled(rule.additional) ?? '0',
        mantissa: filled(rule.mantissa) ?? '',
      };
    });
  }

  async getEffectivePriceTypeItems(dwid: ProviderId, items: PriceType[]): Promise<PriceType[]> {
    return this.mergeIntoPriceTypeItems(items, await this.loadRules(dwid));
  }
}
