/*
 * Keeps one provider's price rules as editable rows and turns them back into the rules that are
 * sent. Loading combines the provider's configuration with the price types and remembers the
 * result as the starting point for finding the user's changes. Edits build new rows instead of
 * altering loaded ones, so that starting point stays intact. Saving fetches the rows again, puts
 * the user's changes on them and sends those that have a rule of their own. A load must therefore
 * succeed before a save.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { mergeRows, OwnChanges } from '@client/base/util/ownChanges';
import { PriceId } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { ProviderPriceRuleApi } from '@/core/price-rules/ProviderPriceRuleApi';
import { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { UserStore } from '@/core/session/UserStore';
import {
  assertNumbers,
  type Basis,
  basesOf,
  getMantissaMaxLength,
  isValidMantissaInput,
  rateOf,
} from './ruleInput';

/** A provider's rule for one price type. The defaults are the price type's own values. */
export interface ProviderRuleRow {
  priceTypeSid: string;
  priceTypeName: string;
  /**
   * Loading fills an empty basis from `defaultBasis`, so equality with that field means the
   * provider has no basis of its own.
   */
  priceValueField: string;
  /**
   * Empty means that the provider sets no rate, while the text "0" counts as one.
   */
  rate: string;
  additional: string;
  mantissa: string;
  defaultBasis: string;
  defaultRate: string;
  defaultAdditional: string;
}

/**
 * Ids may arrive as numbers or strings, so both sides of a comparison go through here. Null and
 * undefined become an empty string, but 0 becomes "0".
 */
const textOf = (value: Id | null | undefined) => String(value ?? '');

/**
 * A row that fails this test is left out of the save. Clearing its three inputs and choosing the
 * default basis again thus removes the provider's rule.
 */
const hasOwnRule = (row: ProviderRuleRow) =>
  Boolean(row.rate || row.additional || row.mantissa) || row.priceValueField !== row.defaultBasis;

@injectable()
export class ProviderPriceRuleStore {
  /**
   * Only the array reference is observed, so an edit must assign a new array. Altering a row in
   * place would not redraw the page.
   */
  @observable.ref rows: ProviderRuleRow[] = [];
  readonly showMantissa = true;
  /** Set once the rules have loaded. */
  private loaded?: { dwid: string; changes: OwnChanges<ProviderRuleRow[] | undefined> };

  constructor(
    private readonly api: ProviderPriceRuleApi,
    private readonly ruleSvc: ProviderPriceRuleSvc,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  async load(dwid: string): Promise<void> {
    // A failed fetch throws here, before `loaded` is set, and `save` then refuses to run.
    const rows = await this.fetchRows(dwid);
    this.loaded = {
      dwid,
      changes: new OwnChanges(
        rows,
        mergeRows(({ priceTypeSid }) => priceTypeSid),
      ),
    };
    runInAction(() => {
      this.rows = rows;
    });
  }

  private async fetchRows(dwid: string): Promise<ProviderRuleRow[]> {
    const [{ dataList = [] }, types] = await Promise.all([
      this.api.getProviderPriceRuleConfig({ jsonparam: { dwid } }),
      this.userStore.loadPriceTypeItems(),
    ]);
    return dataList.map((rule) => {
      const priceTypeSid = textOf(rule.priceTypeSid);
      // The `||` also replaces an empty basis, not just a missing one.
      const defaultBasis =
        types.find(({ sid }) => textOf(sid) === priceTypeSid)?.priceValueField || PriceId.purchase;
      return {
        priceTypeSid,
        priceTypeName: rule.priceTypeName,
        priceValueField: textOf(rule.priceValueField) || defaultBasis,
        rate: textOf(rule.rate),
        additional: textOf(rule.additional),
        mantissa: textOf(rule.mantissa),
        defaultBasis,
        defaultRate: textOf(rule.defaultRate),
        defaultAdditional: textOf(rule.defaultAdditional),
      };
    });
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return this.loaded?.changes.isChanged(this.rows) ?? false;
  }

  basisOptionsFor({ priceTypeSid }: ProviderRuleRow): Basis[] {
    return basesOf(this.userStore.availablePriceTypeItems, priceTypeSid);
  }

  /**
   * Empty when the basis is not among the options, in which case `RuleLine` shows its prompt to
   * select one.
   */
  basisNameFor(row: ProviderRuleRow): string {
    return this.basisOptionsFor(row).find(({ sid }) => sid === row.priceValueField)?.name ?? '';
  }

  /** Refuses a basis that depends on the row's own price, directly or through others. */
  onBasisChange(row: ProviderRuleRow, sid: string): boolean {
    // Built from the current rows, so choices not yet saved count as well.
    const basisOf = new Map(this.rows.map((each) => [each.priceTypeSid, each.priceValueField]));
    // Iterating a set visits what is added to it meanwhile, and each price only once.
    const sources = new Set([sid]);
    // If 2 is based on 1 and 3 on 2, choosing 3 for row 1 collects 3, 2 and 1, and finding 1
    // refuses it. A price without a row adds itself again, which ends the chain.
    for (const source of sources) sources.add(basisOf.get(source) ?? source);
    if (sources.has(row.priceTypeSid)) return false;
    this.change(row, { priceValueField: sid });
    return true;
  }

  onRateChange(row: ProviderRuleRow, rate: string): void {
    this.change(row, { rate });
  }

  onAdditionalChange(row: ProviderRuleRow, additional: string): void {
    this.change(row, { additional });
  }

  mantissaMaxLength({ mantissa }: ProviderRuleRow): number | undefined {
    return getMantissaMaxLength(mantissa);
  }

  onMantissaChange(row: ProviderRuleRow, mantissa: string): boolean {
    if (!isValidMantissaInput(mantissa)) return false;
    this.change(row, { mantissa });
    return true;
  }

  async save(): Promise<void> {
    // The save replaces all rules, so it needs the loaded ones.
    if (!this.loaded) throw new Error(i18n.t('loadingFailedTryAgain'));
    const { dwid, changes } = this.loaded;
    // Runs before the requests, so an input such as a lone "-" sends nothing.
    for (const { rate, additional } of this.rows.filter(hasOwnRule)) assertNumbers(rate, additional);
    // Fetched again because others may have saved since the page opened. Their values remain
    // wherever the user changed nothing.
    const rows = changes.putOn(await this.fetchRows(dwid), this.rows) ?? [];
    const rules = rows.filter(hasOwnRule).map((row) => {
      // A rule replaces the price type's as a whole, so an empty input is sent as its placeholder.
      const additional = row.additional || row.defaultAdditional;
      // A default rate of "0" or "" counts as missing, so `rateOf` gets an empty rate. With an
      // amount of 10 it then yields 1, and the rule only adds to the price. A default of 2.4 is
      // sent as 2.4.
      return {
        priceTypeSid: row.priceTypeSid,
        priceValueField: row.priceValueField,
        rate: row.rate || rateOf(Number(row.defaultRate) ? row.defaultRate : '', additional),
        additional,
        mantissa: row.mantissa,
      };
    });
    // Without a `catch`, a failed request still rejects the save once the cache has been cleared.
    try {
      await this.api.saveProviderPriceRule({ jsonparam: { dwid, rules } });
    } finally {
      // The server may have stored the rules even if its response was lost.
      this.ruleSvc.clearCache(dwid);
    }
  }

  /**
   * Finds the row by its id, because the `row` a handler holds may come from an earlier render.
   * Merging only `fields` into the current row keeps edits made since then.
   */
  @action private change({ priceTypeSid }: ProviderRuleRow, fields: Partial<ProviderRuleRow>): void {
    this.rows = this.rows.map((row) => (row.priceTypeSid === priceTypeSid ? { ...row, ...fields } : row));
  }
}
