/*
 * Holds the list of parked bills for one kind of bill: its filters, its requests, its bottom sums
 * and the look of each row. A subclass passes a `PendingKind` with the API calls, rights and
 * titles, and implements `share`. The paging comes from `PageTableBaseStore`, which this class
 * feeds through overridden methods. What a user may see or do follows from the rights and, for
 * purchases, from two business parameters.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { withPermissionValue } from '@client/base/util/appUtils';
import { BillState, type PendingBillFilter, type PendingBillRow } from '@client/contract/bills';
import type { ListParams, ListResult } from '@client/contract/operation';
import { SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { billShopRow, choiceRow, inputRow, option, pickerRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type {
  CellAction,
  ContentItem,
  TableListCellItem,
} from '@/components/table-list-cell/TableListCellItem';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { PermissionSvc } from '@/core/params/PermissionSvc';

/**
 * These keys also look up the rights in `PendingKind` and tell `PendingBills` which action was
 * swiped.
 */
export type PendingAction = 'disable' | 'print' | 'share';

/**
 * The names under which the search text can enter the filter of a query.
 */
export type PendingSearchField = 'styleCodeName' | 'dwName';

/** What sets the pending list of one kind of bill apart. */
export interface PendingKind {
  fetchList(params: ListParams<PendingBillFilter>): Promise<ListResult<PendingBillRow>>;
  disable(params: { pk: string }): Promise<unknown>;
  /**
   * One right for each swipe action, and `sumData` for the bottom sums.
   */
  rights: Record<PendingAction | 'sumData', { id: string }>;
  /**
   * Decides the filter's partner picker, and whether names and amounts can be withheld: that
   * happens only for a provider.
   */
  partner: 'customer' | 'provider';
  /** The titles of the two bottom sums. */
  sumTitles: { num: TextKey; money: TextKey };
}

/**
 * The swipe actions in the order in which `actions` returns them. The texts are keys, translated
 * when the getter runs.
 */
const ACTIONS: readonly { key: PendingAction; text: TextKey; backgroundColor?: string }[] = [
  { key: 'disable', text: 'void' },
  { key: 'print', text: 'print', backgroundColor: 'green' },
  { key: 'share', text: 'share', backgroundColor: '#4F71F2' },
];

/** Where they stand in a time such as "2026-05-04 09:30:00". */
const HOUR_AND_MINUTE = [11, 16] as const;

const PRINTED_COLOR = '#4F71F2';
const UNPRINTED_COLOR = '#999999';

/**
 * A labelled value of a row. An absent value becomes an empty text.
 */
const fact = (title: TextKey, value = '') => ({ title: `${i18n.t(title)}:`, titleValue: value });

/** What a bill without a partner is recognised by. */
const timeAndGoods = ({ optime = '', firstGoods = '' }: PendingBillRow) =>
  `${optime.slice(...HOUR_AND_MINUTE)} ${firstGoods}`.trim();

/** The bills of one kind that were parked on the server. */
export abstract class PendingBillListStore extends PageTableBaseStore<PendingBillRow> {
  constructor(
    private readonly kind: PendingKind,
    protected readonly permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    this.fastAddBtnHidden = true;
    // Without the right for sums the whole bottom bar is hidden, whatever `maySeeAmounts` says.
    this.bottomDataHidden = !permissionSvc.hasPermission(kind.rights.sumData.id);
    this.updateSearchConfig({ placeholder: i18n.t('inputHintStyleAndName') });
  }

  /** Sends the bill to the chat app. A failure is either shown or the promise rejects with it. */
  abstract share(pk: string): Promise<void>;

  /**
   * Subclasses with several search types override this. It is read for each query, so the field
   * may change between loads.
   */
  protected get searchField(): PendingSearchField {
    return 'styleCodeName';
  }

  setUpFilterSearchData(): void {
    const { partner } = this.kind;
    const partnerPicker =
      partner === 'customer' ? SearchPushType.SearchPushTypeCustomer : SearchPushType.SearchPushTypeProvider;
    // The partner row is left out when the user may not see the partner. The date range starts
    // empty, and the state offers pending and voided bills.
    this.setFilterRows([
      { key: 'prodate', type: SearchType.SearchTypeDate, title: i18n.t('date'), start: '', end: '' },
      billShopRow('shopid'),
      pickerRow('deliver', SearchPushType.SearchPushTypeStaff, i18n.t('clerk')),
      ...(this.maySeePartner ? [pickerRow('dwid', partnerPicker, i18n.t(partner))] : []),
      inputRow('remark', i18n.t('remark')),
      choiceRow(
        'invalidflag',
        i18n.t('void'),
        option(i18n.t('normal'), BillState.pending, true),
        option(i18n.t('void'), BillState.disabled),
      ),
    ]);
  }

  /** The searched field is part of the query, so that later pages keep it when the search type has changed. */
  protected getQuestion(): ListQuestion {
    const question = super.getQuestion();
    const { searchText, filter } = question;
    // An empty search text adds no key. The filter is spread last, so a field it already holds
    // wins over the current one: text searched as `styleCodeName` keeps that key there.
    return { ...question, filter: { ...(searchText && { [this.searchField]: searchText }), ...filter } };
  }

  /**
   * The search text needs no handling here, as `getQuestion` has already put it into the filter.
   */
  protected requestPage({ filter }: ListQuestion) {
    return this.kind.fetchList({ ...this.getCommonParam(), jsonparam: filter });
  }

  /**
   * The row is removed only after the server has accepted, so a failed call leaves it in the list
   * and rejects to the caller.
   */
  async disableBill(pk: string): Promise<void> {
    await this.kind.disable({ pk });
    this.removeItemForKey(pk);
  }

  /**
   * Totals that the server leaves out are shown as 0. The money sum depends on two settings:
   * `maySeeAmounts` governs its value, `isShowMoney` whether the entry appears at all.
   */
  protected getBottomItems({ totalnum = '0', totalmoney = '0' }: Partial<PendingBillRow>) {
    const { sumTitles } = this.kind;
    return [
      { title: i18n.t(sumTitles.num), titleValue: totalnum },
      {
        title: i18n.t(sumTitles.money),
        titleValue: withPermissionValue(this.bizParamsStore.moneyText(totalmoney), this.maySeeAmounts),
        hide: !this.bizParamsStore.isShowMoney(),
      },
    ];
  }

  getItemFormModel(bill: PendingBillRow): TableListCellItem<PendingBillRow> {
    // The flag is the text '1', not a number. A missing count leaves just the label.
    const printTag =
      bill.printFlag === '1'
        ? { title: `${i18n.t('hasPrint')} ${bill.printCount ?? ''}`, style: { color: PRINTED_COLOR } }
        : { title: i18n.t('noPrint'), style: { color: UNPRINTED_COLOR } };
    // A bill without a partner name is titled by time and goods: "2026-05-04 09:30:00" with first
    // goods "Shirt" gives "09:30 Shirt". When the partner may not be seen, that fallback isn't
    // used, and the name goes through `withPermissionValue` instead. The remark is hidden when
    // empty.
    return {
      key: bill.id,
      originData: bill,
      header: {
        title: this.maySeePartner
          ? bill.dwname || timeAndGoods(bill)
          : withPermissionValue(bill.dwname, false),
        note: bill.shareFlag === '1' ? i18n.t('shared') : '',
        tags: [printTag],
      },
      swipeoutItems: this.actions,
      contentItems: [
        ...this.originFacts(bill),
        fact('num', bill.totalnum),
        {
          ...fact(
            'money',
            withPermissionValue(this.bizParamsStore.moneyText(bill.totalmoney), this.maySeeAmounts),
          ),
          titleValueStlye: { color: this.theme.colors.redColor },
          hide: !this.bizParamsStore.isShowMoney(),
          isFigure: true,
        },
        fact('recordedAt', bill.optime),
        { ...fact('remark', bill.remark), hide: !bill.remark },
      ],
    };
  }

  /**
   * The facts that open a row, before number and money. Subclasses can override them.
   */
  protected originFacts({ staffName, shopname }: PendingBillRow): ContentItem[] {
    return [fact('clerk', staffName), fact('shop', shopname)];
  }

  private get actions(): CellAction[] {
    // The shared receipt names the partner and the amounts.
    const mayShare = this.maySeePartner && this.maySeeAmounts;
    // An action needs its own right, and sharing also needs sight of partner and amounts. A
    // purchase user with the share right but without sight of amounts gets no share button.
    return ACTIONS.filter(
      ({ key }) =>
        this.permissionSvc.hasPermission(this.kind.rights[key].id) && (key !== 'share' || mayShare),
    ).map((action) => ({ ...action, text: i18n.t(action.text) }));
  }

  /**
   * A customer's name is always visible. A provider's name depends on the business parameter.
   */
  private get maySeePartner(): boolean {
    return this.kind.partner === 'customer' || this.bizParamsStore.isSensitiveProvide();
  }

  /**
   * Works like `maySeePartner`, but with a parameter of its own, so a user may see the provider
   * and not the amounts, or the reverse.
   */
  private get maySeeAmounts(): boolean {
    return this.kind.partner === 'customer' || this.bizParamsStore.isSensitivePurprice();
  }
}
