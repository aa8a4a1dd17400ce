/*
 * Gives the list pages of bills without goods their shared filters, sort choices, requests and row
 * layout. A subclass supplies the title of a row and a ListedKind, which holds the requests and
 * names the amount field. That one field drives the sorting by amount, the figure in a row and the
 * total at the bottom. A list question becomes a request in requestPage, and each bill becomes a
 * cell in getItemFormModel.
 */
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { MoneyBillFilter, MoneyBillRow } from '@client/contract/moneyBills';
import type { ListParams, ListResult } from '@client/contract/operation';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import type { MoneyBillKind } from '@/billing/kinds/moneyBillKinds';
import type { FilterRow } from '@/components/list-filter/filterRow';
import { billShopRow, dateRow, validBillsRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { ContentItem, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { UserStore } from '@/core/session/UserStore';
import { rowFact } from './rowFact';

const { t } = i18n;

type AmountField = 'money' | 'paysum';
/**
 * Both amounts are optional in the type, so a wrong amountField still compiles and simply reads
 * undefined.
 */
export type ListedBill = MoneyBillRow & Partial<Record<AmountField, string>>;

interface ListedKind<Row> {
  kind: MoneyBillKind;
  /** The field with the bill's main amount. */
  amountField: AmountField;
  list(params: ListParams<MoneyBillFilter>): Promise<ListResult<Row>>;
  disable(bill: { pk: string }): Promise<unknown>;
}

/** The saved bills of a kind without goods. */
export abstract class MoneyBillListStore<Row extends ListedBill> extends PageTableBaseStore<Row> {
  constructor(
    readonly listed: ListedKind<Row>,
    protected readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
  ) {
    super();
    this.updateSearchConfig({ placeholder: t('inputHintBillnoOrCustomer') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billno', t('_sort.bill')],
      ['prodate', t('date')],
      [listed.amountField, t('money')],
    ]);
  }

  /** What the bill is about, such as its customer. */
  protected abstract titleOf(bill: Row): string | undefined;

  /** Further facts of a row. */
  protected factsOf(_bill: Row): ContentItem[] {
    // Adds nothing by default; a subclass's facts come right after the amount.
    return [];
  }

  /** The filters of the kind itself. */
  protected ownFilters(): FilterRow[] {
    return [];
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([dateRow(), ...this.ownFilters(), billShopRow('invid'), validBillsRow()]);
  }

  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    // The filter is spread last, so its invalidflag replaces the default. An empty filter asks for
    // valid bills only, while a filter with BillState.disabled asks for the disabled ones.
    const jsonparam = { searchToken: searchText, invalidflag: BillState.valid, ...filter };
    return this.listed.list({ ...this.getCommonParam(), ...sort, jsonparam });
  }

  /**
   * Waits for the service first: if the request fails, the error reaches the caller, the row stays
   * and no event is emitted. Rows are keyed by bill.id, so that is the id to pass as pk.
   * MoneyBillList hands the same kind to useBillChanges with a reload.
   */
  async disableBill(pk: string): Promise<void> {
    await this.listed.disable({ pk });
    this.removeItemForKey(pk);
    this.listed.kind.event.emit();
  }

  protected getBottomItems(sums: Partial<Row>) {
    return [
      { title: t('totalSum'), titleValue: this.bizParamsStore.moneyText(sums[this.listed.amountField]) },
    ];
  }

  /**
   * A disabled bill shows the voided tag and has no swipe action, so it can't be voided again from
   * its row. Facts without a value are left out, and the shop appears only for users with several
   * shops.
   */
  getItemFormModel(bill: Row): TableListCellItem<Row> {
    const isDisabled = bill.invalidflag === BillState.disabled;
    return {
      key: bill.id,
      originData: bill,
      header: {
        title: this.titleOf(bill),
        subTitle: bill.opname,
        tags: [
          { title: t('voided'), hide: !isDisabled, style: { color: this.theme.colors.secondaryInfoColor } },
        ],
      },
      contentItems: [
        {
          title: `${t('money')}:`,
          titleValue: this.bizParamsStore.moneyText(bill[this.listed.amountField]),
          isFigure: true,
        },
        ...this.factsOf(bill),
        ...rowFact(t('billNo'), bill.billno),
        ...rowFact(t('date'), bill.prodate),
        ...(this.userStore.isMultiShop ? rowFact(t('shop'), bill.invname) : []),
        ...rowFact(t('remark'), bill.rem),
      ],
      swipeoutItems: isDisabled ? [] : [{ key: 'disable', text: t('voidBill') }],
    };
  }
}
