import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sumField } from '@client/base/math/sumField';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { action, computed, makeObservable, observable } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import { GoodsRecords } from '../../goods/GoodsRecords';
import { withFinalPrice } from '../../lines/BillLines';
import {
  type Amount,
  type BillLine,
  deliversOwedGoods,
  getSingleSPUPriceDesc,
  getSKUKey,
  isSpecialPriceSKU,
  type StyleGroup,
} from '../../lines/billLine';
import { mapLines } from '../../lines/groups';
import { restAfter } from '../../lines/restQuantity';
import { lineAmount } from '../../money/lineAmount';
import { listPrice, repriceGroups } from '../../money/pricing';
import { round } from '../../money/rounding';
import { type BatchAction, batchActions, type ModifyType } from './batchActions';

export interface BatchParams {
  billFormStore: CoreBillFormStore;
  modifyType: ModifyType;
}

/** A style of the working copy. Its working fields stand beside the group, so that they never reach the bill. */
interface BatchStyle {
  group: StyleGroup;
  /** The group as the bill has it. */
  origin: StyleGroup;
  checked: boolean;
}

export interface BatchRow extends BatchStyle {
  __oringinTotalNum: number;
  totalNum: number;
  __originSpuPrice: string;
  __spuPrice: string;
  __originDiscount: Amount;
  discount: Amount;
}

interface BatchChange {
  /** `num` is the new value. Otherwise it is added. */
  isReplace: boolean;
  num: number;
}

const QUANTITY_DIGITS = 2;

/** What each batch sets on a line. A price is that of the line with the discount that it had. */
const CHANGED_FIELDS = {
  modifyPrice: ['price', 'discount'],
  modifyNum: ['num', 'groupnum', 'restNum'],
  modifyDiscount: ['discount'],
} satisfies Record<ModifyType, (keyof BillLine)[]>;

const changed = (value: Amount | undefined, { isReplace, num }: BatchChange) =>
  isReplace ? num : decimalMath.plus(numberOf(value), num);

const discountOf = ({ details, discount }: StyleGroup) =>
  numberOf(details[0]?.discount) || numberOf(discount) || 1;

const toRow = (style: BatchStyle): BatchRow => ({
  ...style,
  __oringinTotalNum: round(sumField(style.origin.details, 'num'), QUANTITY_DIGITS),
  totalNum: round(sumField(style.group.details, 'num'), QUANTITY_DIGITS),
  __originSpuPrice: getSingleSPUPriceDesc(style.origin),
  __spuPrice: getSingleSPUPriceDesc(style.group),
  __originDiscount: discountOf(style.origin),
  discount: discountOf(style.group),
});

/** A working copy of a bill's goods. Batches change its ticked styles, also those that the search hides. */
@injectable()
export class ModifyPriceModalStore {
  @observable.ref params?: BatchParams;
  @observable.ref spuList: BatchStyle[] = [];
  @observable searchKey = '';
  /** The chosen one of `priceOptions` or `numOptions`. */
  @observable activeKey = '';
  /** The ticked styles have been changed since they were ticked. The next one that is ticked is changed alone. */
  private isApplied = false;

  readonly priceOptions = [
    { title: i18n.t('raisePrice'), key: 'addPrice' },
    { title: i18n.t('lowerPrice'), key: 'minusPrice' },
  ];
  readonly numOptions = [
    { title: i18n.t('addQuantity'), key: 'addNum' },
    { title: i18n.t('takeOffQuantity'), key: 'minusNum' },
  ];

  constructor(
    readonly bizParamsStore: BizParamsStore,
    private readonly goods: GoodsRecords,
  ) {
    makeObservable(this);
  }

  get saleBillStore(): CoreBillFormStore | undefined {
    return this.params?.billFormStore;
  }

  get matSkuPriceMap() {
    return this.goods.matSkuPriceMap;
  }

  get buttonActionBtns(): BatchAction[] {
    return this.params ? batchActions()[this.params.modifyType] : [];
  }

  /** The styles whose name or code contains the search text. */
  @computed get list(): BatchRow[] {
    const matches = ({ group }: BatchStyle) =>
      [group.mat_propdres_style_name, group.matModel?.code ?? group.show_mat_propdres_styleid].some((text) =>
        text?.includes(this.searchKey),
      );
    return (this.searchKey ? this.spuList.filter(matches) : this.spuList).map(toRow);
  }

  @computed get checkedSpuTypeCount(): number {
    return this.spuList.filter(({ checked }) => checked).length;
  }

  get isCheckAll(): boolean {
    return this.checkedSpuTypeCount === this.spuList.length;
  }

  /** The options "add" and "subtract" of an action that has them. */
  directionsOf(actionType: BatchAction['actionType']) {
    if (actionType === 'opPrice') return this.priceOptions;
    return actionType === 'opNum' ? this.numOptions : undefined;
  }

  @action setParams(params: BatchParams) {
    this.params = params;
  }

  @action copySpuList(spus: readonly StyleGroup[] = []) {
    this.spuList = spus.map((group) => ({ group, origin: group, checked: false }));
  }

  @action setSearchKey(text: string) {
    this.searchKey = text;
  }

  @action setActiveKey(key: string) {
    this.activeKey = key;
  }

  /** `position` is the style's position in `list`. */
  @action updateItemCheckStatus(position: number) {
    const row = this.list[position];
    if (!row) return;
    const startsAnew = this.isApplied && !row.checked;
    this.isApplied = false;
    this.spuList = this.spuList.map((style) => ({
      ...style,
      checked: style.origin === row.origin ? !row.checked : style.checked && !startsAnew,
    }));
  }

  @action handleClickCheckAll() {
    const checked = !this.isCheckAll;
    this.isApplied = false;
    this.spuList = this.spuList.map((style) => ({ ...style, checked }));
  }

  /** Special-price styles keep their prices. */
  batchModifyPrice(change: BatchChange) {
    this.changeChecked((line, { matModel }) => {
      const isSpecial = matModel ? String(matModel.special) === '1' : isSpecialPriceSKU(line);
      return isSpecial ? line : this.withPrice(line, changed(line.price, change));
    });
  }

  /** Special-price styles, and styles that are not on the device, keep their prices. Never rejects. */
  async bathModifyPriceByPriceType(priceTypeId: Id): Promise<void> {
    try {
      if (this.bizParamsStore.enableSkuPrice()) await this.loadMatsSkuPriceFormDB();
    } catch (error) {
      return alertHelper.alert(toError(error));
    }
    this.changeChecked((line, group) => {
      if (isSpecialPriceSKU(group) || !group.matModel) return line;
      const price = listPrice(group.matModel, String(priceTypeId), this.matSkuPriceMap.get(getSKUKey(line)));
      return this.withPrice(line, numberOf(price));
    });
  }

  loadMatsSkuPriceFormDB(): Promise<void> {
    const styles = this.spuList.filter(({ checked, group }) => checked && !isSpecialPriceSKU(group));
    this.matSkuPriceMap.clear();
    return this.goods.loadSkuPrices(styles.map(({ group }) => group.mat_propdres_styleid));
  }

  batchModifyNum(change: BatchChange) {
    const bill = this.saleBillStore;
    this.changeChecked((line) => {
      const num = round(changed(line.num, change), QUANTITY_DIGITS);
      const perGroup = bill?.useByGroup && numberOf(line.numberOfGroup);
      return {
        ...line,
        num,
        ...(perGroup && { groupnum: Math.floor(decimalMath.divide(num, perGroup)) }),
        ...(bill?.isChgRestNum && { restNum: restAfter(line, num) }),
      };
    });
  }

  batchModifyDiscount({ discount }: { discount: number }) {
    this.changeChecked((line) => (deliversOwedGoods(line) ? line : { ...line, discount }));
  }

  /**
   * The goods of the bill with the changes. What the bill has got since the copy was made, such as last prices, stays. Lines
   * of quantity 0 are left out, and so are groups that have no other.
   */
  getFilterData(): StyleGroup[] {
    if (!this.params) return [];
    const { billFormStore: bill, modifyType } = this.params;
    const { sysSetting } = bill;
    const changes = this.changesOn(bill.spus, CHANGED_FIELDS[modifyType]);
    const counted = (line: BillLine) => {
      const changed = { ...line, ...changes.get(line) };
      return changes.has(line) ? { ...changed, total: lineAmount(changed, sysSetting.skuPriceRound) } : line;
    };
    const priced = (line: BillLine) =>
      changes.has(line) ? { ...withFinalPrice(line), ...changes.get(line) } : undefined;
    const changed =
      modifyType === 'modifyNum'
        ? mapLines(bill.spus, counted)
        : repriceGroups(bill.spus, sysSetting, priced);
    return changed
      .map((group) => ({ ...group, details: group.details.filter(({ num }) => numberOf(num) !== 0) }))
      .filter(({ details }) => details.length);
  }

  /** Writes the changes into the bill, and refills its pay items. */
  @action passValue() {
    if (!this.params) return;
    const { billFormStore: bill } = this.params;
    bill.spus = this.getFilterData();
    bill.handleTotalSumToPayway();
  }

  /** The changed fields of the bill's lines. */
  private changesOn(groups: readonly StyleGroup[], fields: readonly (keyof BillLine)[]) {
    const styles = new Map(this.spuList.map((style) => [String(style.origin.mat_propdres_styleid), style]));
    const changes = new Map<BillLine, Partial<BillLine>>();
    for (const { mat_propdres_styleid, details } of groups) {
      const { group, origin } = styles.get(String(mat_propdres_styleid)) ?? {};
      for (const [index, line] of details.entries()) {
        const [copy, before] = [group?.details[index], origin?.details[index]];
        if (!copy || !before || copy === before || getSKUKey(copy) !== getSKUKey(line)) continue;
        changes.set(line, Object.fromEntries(fields.map((field) => [field, copy[field]])));
      }
    }
    return changes;
  }

  /** Owed goods keep the price that was paid for them. */
  private withPrice(line: BillLine, value: number): BillLine {
    if (deliversOwedGoods(line)) return line;
    return { ...line, price: round(Math.max(0, value), this.bizParamsStore.getPriceRound()) };
  }

  @action private changeChecked(change: (line: BillLine, group: StyleGroup) => BillLine) {
    this.isApplied = true;
    this.spuList = this.spuList.map((style) => {
      const { group, checked } = style;
      if (!checked) return style;
      return { ...style, group: { ...group, details: group.details.map((line) => change(line, group)) } };
    });
  }
}
