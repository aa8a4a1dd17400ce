/*
 * Sets up a report of the goods that sales bills still owe, which can be grouped by bill, by
 * customer or by style. Each mode brings its own request parameters, row key, columns, sort fields
 * and a link to the detail screen, and the constructor hands them to the report base class
 * together with the shared filters. Apart from these rows, the store holds one figure of its own,
 * which is loaded by a separate call and shares no data with the list.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type OwedFilter, type OwedGroup, OwedGrouping } from '@client/contract/owedGoods';
import { makeObservable, observable, runInAction } from 'mobx';
import { billShopRow, clerkRow, customerRow, dateRow, styleRow } from '@/components/list-filter/rowMakers';
import type { ReportLink, ReportMode } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, styleNo, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { DeliverDetailParams } from './deliverParams';
import { fetchWaitDeliverTotal } from './fetchWaitDeliverTotal';

const filters = () => [
  dateRow(),
  billShopRow('shopId'),
  customerRow('dwId'),
  styleRow('styleId'),
  clerkRow('relatedDeliverId'),
];

const nameOfCustomer = ({ dwName }: OwedGroup): Partial<TableListCellItem<OwedGroup>> => ({
  header: { title: dwName },
});

/** The list's filters apply to the lines of a row, too, so that no more is delivered than the row says. */
const opensLines =
  (paramsOf: (group: OwedGroup) => DeliverDetailParams): ReportLink<OwedGroup> =>
  (group, filter) => ({
    screen: 'SaleDeliverDetail',
    payLoad: { ...(filter as Partial<OwedFilter>), ...paramsOf(group) },
  });

/**
 * A link starts from the current filter and has the row's own parameters spread over it, so a key
 * that is in both takes the value of the row. A style row under a customer filter thus opens with
 * `dwId` from the filter and `styleId` from the row.
 */
const modes: readonly ReportMode<OwedGroup>[] = [
  {
    key: 'bill',
    title: 'billNo',
    // The tag is built for each bill and hidden unless `printFlag` is the text '1'; a number would
    // not match.
    head: ({ dwName, printFlag }, { blueColor }) => ({
      header: {
        title: dwName,
        tags: [{ title: i18n.t('hasPrint'), hide: printFlag !== '1', style: { color: blueColor } }],
      },
    }),
    // This grouping is for the list. The link below asks for customer groups instead and narrows
    // them with `billId`, so the two `disType` values differ on purpose of the request they belong
    // to.
    params: () => ({ disType: OwedGrouping.bill }),
    search: 'billNo',
    placeholder: 'deliveryBillNoHint',
    keyOf: ({ billId }) => billId,
    sort: ['proDate', 'restNum', 'totalNum'],
    row: ['billNo', 'proDate', 'totalNum', 'restNum'],
    opens: opensLines(({ billId, dwId, dwName }) => ({
      disType: OwedGrouping.customer,
      billId,
      dwId,
      dwName,
    })),
  },
  {
    key: 'customer',
    title: 'customer',
    params: () => ({ disType: OwedGrouping.customer }),
    search: 'dwname',
    searched: 'customer',
    keyOf: ({ dwId }) => dwId,
    sort: ['restNum', 'totalNum'],
    row: ['totalNum', 'restNum'],
    opens: opensLines(({ dwId, dwName }) => ({ disType: OwedGrouping.customer, dwId, dwName })),
  },
  {
    key: 'style',
    title: 'goods',
    // A style can be owed to several customers, so the link of this mode names none. A customer
    // gets into it through the filter.
    params: () => ({ disType: OwedGrouping.style }),
    search: 'styleName',
    head: goods('styleCode', 'styleName', 'styleFileId'),
    keyOf: ({ styleId }) => styleId,
    sort: ['styleCode', 'restNum', 'totalNum'],
    row: ['totalNum', 'restNum'],
    opens: opensLines(({ styleId }) => ({ disType: OwedGrouping.style, styleId })),
  },
];

/** What sales bills owe, by bill, by customer or by style. */
@injectable()
export class SaleDeliverStore extends ReportStore<OwedGroup> {
  /** The quantity on the wait-deliver list. */
  @observable disTotalNum = 0;

  constructor(
    private readonly api: SaleFlowApi,
    readonly bizParamsStore: BizParamsStore,
  ) {
    // `sort` and `row` are empty here because each of the three modes names its own. The names
    // they use have to exist in `fields`.
    super({
      title: 'sendGoods',
      request: api.fetchSaleDeliverList,
      filtersIn: 'jsonParam',
      filters,
      head: nameOfCustomer,
      fields: {
        billNo: text('billNo'),
        proDate: text('businessDate'),
        styleCode: styleNo(),
        totalNum: quantity('soldOnBill'),
        restNum: quantity('owedQuantity'),
      },
      figure: 'restNum',
      sort: [],
      row: [],
      sums: ['restNum'],
      modes,
    });
    // The decorated field of this subclass is initialised after `super` returns, so it has to be
    // registered with MobX here.
    makeObservable(this);
    // Bills are checked in order to print them.
    this.enableDeduplicate = true;
  }

  /** A failure leaves the figure as it is. */
  async loadDisTotalNum(): Promise<void> {
    const total = await fetchWaitDeliverTotal(this.api, this.bizParamsStore);
    // Code after an `await` runs outside any MobX action, hence the wrapper. A total of 0 replaces
    // the old figure, since `??` falls back for null and undefined alone.
    runInAction(() => {
      this.disTotalNum = total ?? this.disTotalNum;
    });
  }
}
