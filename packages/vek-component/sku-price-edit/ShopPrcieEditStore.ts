import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { action, computed, makeObservable, observable } from 'mobx';

const PURCHASE_PRICE = 'purprice';

export interface PriceItem {
  /** The field of a row that holds this price, such as "stdprice1". */
  priceid: string;
  name: string;
}

/** The prices of one shop, as texts under "purprice" and each `priceid`. */
export interface ShopPriceRow {
  key: string;
  pricegroup: string;
  show_invid: string;
  [priceKey: string]: string | undefined;
}

export interface ShopPriceParams {
  rows?: readonly ShopPriceRow[];
  availablePriceTypeItems?: readonly PriceItem[];
  canShowPurprice?: boolean;
  /** The price columns that the user may see but not edit. */
  readOnlyKeys?: readonly string[];
  /** The decimal places of prices; 2 by default. */
  round?: number;
  completeHandler?(rows: ShopPriceRow[]): void;
}

export interface SetPriceEntry {
  key: string;
  value: string;
  title: string;
}

/** One empty entry per price, with the purchase price first. */
export function buildSetPriceArr(
  priceTypes: readonly PriceItem[] | undefined,
  withPurchase: boolean,
  purchaseTitle: string,
): SetPriceEntry[] {
  const purchase = withPurchase ? [{ priceid: PURCHASE_PRICE, name: purchaseTitle }] : [];
  return [...purchase, ...(priceTypes ?? [])].map(({ priceid, name }) => ({
    key: priceid,
    value: '',
    title: name,
  }));
}

export const findSetPriceIndex = (entries: readonly SetPriceEntry[], priceType: number | string) =>
  entries.findIndex(({ key }) => key === `stdprice${priceType}`);

@injectable()
export class ShopPrcieEditStore {
  /** Copies of the host's rows. A changed row is replaced. */
  @observable.ref rows: ShopPriceRow[] = [];
  @observable.ref private params: ShopPriceParams = {};

  constructor() {
    makeObservable(this);
  }

  @action setRouteParam(params: ShopPriceParams = {}) {
    this.params = params;
    this.rows = (params.rows ?? []).map((row) => ({ ...row }));
  }

  get priceItems(): readonly PriceItem[] {
    return this.params.availablePriceTypeItems ?? [];
  }

  get round(): number {
    return this.params.round ?? 2;
  }

  /** The rows by price group, in the order in which the groups first appear. */
  @computed get sections(): { data: ShopPriceRow[] }[] {
    const groups = new Set(this.rows.map(({ pricegroup }) => pricegroup));
    return [...groups].map((group) => ({ data: this.rows.filter(({ pricegroup }) => pricegroup === group) }));
  }

  @computed get columns(): SetPriceEntry[] {
    return buildSetPriceArr(this.priceItems, Boolean(this.params.canShowPurprice), i18n.t('purchasePrice'));
  }

  isPriceReadOnly(column: string): boolean {
    return this.params.readOnlyKeys?.includes(column) ?? false;
  }

  /** The rounded text of a typed price, or undefined if it is no number. */
  priceOf(text: string): string | undefined {
    return numberUtil.isNumber(text) ? String(numberUtil.toFixed(text, this.round)) : undefined;
  }

  @action setItemValueForKey(rowKey: string, column: string, price: string) {
    this.rows = this.rows.map((row) => (row.key === rowKey ? { ...row, [column]: price } : row));
  }

  @action setColumn(column: string, price: string) {
    this.rows = this.rows.map((row) => ({ ...row, [column]: price }));
  }
}
