/*
 * Supplies the list of sample lendings with its search, sort and filter settings, its pages, its
 * totals and the model of each row. requestPage turns the list's question into the parameters of
 * the service, and getBottomItems and getItemFormModel shape the answer for display. The lines of
 * a lending are fetched separately, when its row is expanded. Rights decide whether adding and
 * voiding are offered, and amounts of money pass through visibleAmount.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { LendingStatus, type SampleLendingRow } from '@client/contract/sampleLendings';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { discountText } from '@/billing/money/discountText';
import {
  billShopRow,
  choiceRow,
  customerRow,
  option,
  validBillsRow,
} from '@/components/list-filter/rowMakers';
import type { ListQuestion, PageAnswer } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { visibleAmount } from '@/core/params/visibleAmount';
import { SampleClothingLendingApi } from '../SampleClothingLendingApi';

/**
 * Feeds both the tags of the rows and the options of the status filter, so an entry added here
 * shows up in both. `as const` keeps the titles literal, as the typed text keys need.
 */
const STATUS = {
  [LendingStatus.none]: { title: 'samplesNotReturned', color: '#4F71F2', backgroundColor: '#EDF1FE' },
  [LendingStatus.partial]: { title: 'samplesPartlyReturned', color: '#FF9800', backgroundColor: '#FFF5E5' },
  [LendingStatus.complete]: { title: 'samplesAllReturned', color: '#50C675', backgroundColor: '#EDF9F1' },
} as const;

@injectable()
export class SampleClothingLendingStore extends PageTableExtBaseStore<SampleLendingRow> {
  constructor(
    private readonly api: SampleClothingLendingApi,
    private readonly params: BizParamsStore,
    private readonly rights: PermissionSvc,
  ) {
    // The parameter properties are assigned right after super() returns. From here on `this.may`
    // can use `rights`, whereas code that runs inside the base constructor would still find it
    // undefined.
    super();
    const { t } = i18n;
    this.useArray = true;
    this.enableDeduplicate = true;
    // Read once, when the store is built, whereas may() asks the permission service on each call.
    this.fastAddBtnHidden = !this.may('add');
    this.updateSearchConfig({
      showDate: true,
      filterHidden: true,
      placeholder: t('billNoOrCustomerHint'),
    });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['billNo', t('billNo')],
      ['proDate', t('date')],
      ['totalNum', t('num')],
      ['backNum', t('returnedSamples')],
    ]);
  }

  /**
   * The parameter type admits only the actions listed for lendings in permissionMap, so a misspelt
   * one does not compile.
   */
  may(action: keyof typeof permissionMap.sampleLending): boolean {
    return this.rights.hasPermission(permissionMap.sampleLending[action].id);
  }

  /**
   * Object.entries yields the keys of STATUS as strings, so a status reaches the filter option as
   * text.
   */
  setUpFilterSearchData(): void {
    const { t } = i18n;
    this.setFilterRows([
      billShopRow('shopid'),
      customerRow('dwid'),
      choiceRow(
        'status',
        t('billStatus'),
        option(t('all'), '', true),
        ...Object.entries(STATUS).map(([status, { title }]) => option(t(title), status)),
      ),
      validBillsRow(),
    ]);
  }

  /**
   * Later spreads win: `sort` replaces a common parameter of the same name, and a filter row
   * called `search` would replace the search text. returnDresCountFlag stands last, where no
   * filter can change it.
   */
  protected requestPage({ sort, searchText, filter }: ListQuestion) {
    return this.api.fetchLendingList({
      ...this.getCommonParam(),
      search_count: 1,
      ...sort,
      jsonparam: { search: searchText, ...filter, returnDresCountFlag: 1 },
    });
  }

  protected getBottomItems(
    { totalNum, backNum, restNum, styleNum }: Partial<SampleLendingRow>,
    { count }: PageAnswer<SampleLendingRow, Partial<SampleLendingRow>>,
  ) {
    // The number of lendings comes from the page answer, the other figures from its totals, where
    // each may be missing.
    const figures: [TextKey, string | number | undefined][] = [
      ['lendingBillCount', count],
      ['lentQuantity', totalNum],
      ['returnedSamples', backNum],
      ['samplesStillOut', restNum],
      ['styleNum', styleNum],
    ];
    // A missing or empty total is shown as "0" rather than as "undefined".
    return figures.map(([title, value]) => ({ title: i18n.t(title), titleValue: String(value || 0) }));
  }

  getItemFormModel(row: SampleLendingRow): TableListCellItem<SampleLendingRow> {
    const { t } = i18n;
    const isVoided = row.invalidflag === BillState.disabled;
    // At run time a status without an entry in STATUS gives undefined. The tag below is then
    // hidden, and its optional accesses keep the row from failing.
    const status = STATUS[row.status];
    // A missing or empty number counts as 0, so pieces('5') gives "5" with the unit and pieces()
    // gives "0" with the unit.
    const pieces = (num?: string) => `${num || 0} ${t('numUnit')}`;
    // Intended: voiding a lending needs the right for sales bills, too.
    const mayVoid = !isVoided && this.rights.hasPermission(permissionMap.sale.disable.id);
    // `originData` carries the whole row along, because voiding, opening and expanding read the id
    // from it. The seven entries of expandHeaderItems are the column heads for the values that
    // onExpandItemClick builds, so a column must be added, moved or removed in both places.
    return {
      key: row.id,
      originData: row,
      header: {
        title: joinTexts([`#${row.billNo}`, row.dwxxName], '  '),
        subTitle: joinTexts([row.shopName, row.staffName], ' | '),
        tags: [
          isVoided
            ? { title: t('voided'), style: { color: this.theme.colors.redColor } }
            : {
                title: status && t(status.title),
                style: { color: status?.color, backgroundColor: status?.backgroundColor },
                hide: !status,
              },
        ],
      },
      contentItems: [
        { title: `${t('samplesStillOut')}:`, titleValue: pieces(row.restNum), isFigure: true },
        { title: `${t('styleCount')}:`, titleValue: row.styleNum },
        { title: `${t('num')}:`, titleValue: pieces(row.totalNum) },
        { title: `${t('returnedSamples')}:`, titleValue: pieces(row.backNum) },
        // Intended: without its sign.
        {
          title: `${t('money')}:`,
          titleValue: visibleAmount(this.params, 'sales', row.totalSum?.replace('-', '')),
        },
        { title: `${t('date')}:`, titleValue: dateUtil.simpleStringFromDate(row.proDate) },
        { title: `${t('remark')}:`, titleValue: row.remark, showInSingleLine: true, hide: !row.remark },
      ],
      swipeoutItems: mayVoid ? [{ key: 'disable', text: t('void') }] : [],
      expandHeaderItems: [
        t('styleName'),
        this.params.getColorName(),
        this.params.getSizeName(),
        ...(['price', 'num', 'discount', 'subtotal'] as const).map((key) => t(key)),
      ],
    };
  }

  /** The lines of a lending, for the sheet that shows them. */
  async onExpandItemClick({ originData }: TableListCellItem<SampleLendingRow>) {
    // An answer without `details` gives an empty sheet instead of an error.
    const { details = [] } = await this.api.fetchLendingDetail({ jsonparam: { pk: originData.id } });
    const amount = (value: string) => visibleAmount(this.params, 'sales', value);
    // Seven values for each line, in the order of expandHeaderItems: style, colour, size, price,
    // number, discount, subtotal. Price and subtotal keep their columns whatever visibleAmount
    // returns for them.
    const expandContentItems = details.map((line) =>
      [
        line.show_mat_propdres_styleid,
        line.show_mat_propdres_colorid,
        line.show_mat_propdres_sizeid,
        amount(line.price),
        line.num,
        discountText(line.discount),
        amount(line.total),
      ].map((value) => ({ value })),
    );
    return { expandContentItems };
  }

  /**
   * Leaves the loaded rows as they are and lets a failed request reject. The screen relies on
   * both: it reads the outcome from runWithLoading and emits the change itself.
   */
  async disableBill(pk: string): Promise<void> {
    await this.api.disbaleLendingBill({ pk });
  }
}
