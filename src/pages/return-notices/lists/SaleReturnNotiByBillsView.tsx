/*
 * Shows the return notices of customers, one per row, and opens the form for a new or an existing
 * one. The store describes the request, filters, columns and sorting, and `NoticeListStore` adds
 * the behaviour common to both kinds of notice. The component reloads the list on two events.
 * Unlike the list for providers, it hands no `refresh` to the form, because the form reports its
 * changes through the event bus.
 */
import { injectable, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { useEvent } from '@client/base/events/useEvent';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { permissionMap } from '@client/contract/permissions';
import type { CustomerReturnNoticeRow } from '@client/contract/returnNotices';
import { billShopRow, clerkRow, inputRow, rangeRow } from '@/components/list-filter/rowMakers';
import { ReportList } from '@/components/report/ReportList';
import { quantity, salesMoney, text } from '@/components/report/reportFields';
import type { ReportTabProps } from '@/components/report/reportTab';
import { useNavigation } from '@/core/navigation/useNavigation';
import { SaleReturnNotiApi } from '../customer/SaleReturnNotiApi';
import { backBill, sourceTags } from './backBill';
import { NoticeListStore } from './NoticeListStore';
import { mayOpen, remark, shortDate, stateRow, stateTag } from './noticeList';
import { useNoticeRefresh } from './useNoticeRefresh';

const { t } = i18n;
/**
 * Two groups of rights meet here: `returnNotice` covers adding and opening a notice, while the
 * totals depend on the right to sales sums.
 */
const { returnNotice, sale } = permissionMap;

/** Notices of goods that customers bring back. */
@injectable()
export class SaleReturnNotiByBillsStore extends NoticeListStore<CustomerReturnNoticeRow> {
  constructor(api: SaleReturnNotiApi) {
    // The keys of a column differ by use. The shop is shown as `shopName`, filtered as `shopId`
    // and sorted under the server name `invName`; the customer is shown as `dwName` and sorted as
    // `dwId`. A renamed field has to be changed in each of these places.
    super(
      {
        request: api.fetchReturnSaleNotiListByBill,
        placeholder: '_customer.searchCustomerName',
        // The keys `shopId` and `seller` appear again under `remembers`, so a changed key must be
        // changed there too. The range of bill numbers is not in that list.
        filters: () => [
          rangeRow('billNo', t('_sort.bill')),
          billShopRow('shopId'),
          stateRow(),
          clerkRow('seller'),
          inputRow('remark', t('remark')),
        ],
        // `sourceTags` may give several tags, so they are spread; the state tag comes after them.
        head: (notice, colors) => ({
          header: {
            title: `#${notice.billNo}`,
            subTitle: joinTexts([notice.shopName, notice.sellerName], ' | '),
            tags: [...sourceTags(notice, colors), stateTag(notice, colors)],
          },
        }),
        fields: {
          billNo: text('billNoField'),
          dwName: text('customer'),
          prodate: text('requestDate'),
          shopName: text('shop'),
          sellerName: text('clerk'),
          totalNum: quantity('quantity'),
          backNum: quantity('returnedByCustomer'),
          totalSum: salesMoney('money'),
          backBillNo: backBill(),
          remark: remark(),
        },
        sort: [
          'billNo',
          { field: 'prodate', title: 'date' },
          { field: 'shopName', serverName: 'invName' },
          { field: 'dwName', serverName: 'dwId' },
          'sellerName',
          { field: 'totalNum', title: 'num' },
          'backNum',
        ],
        row: [
          'dwName',
          { field: 'prodate', show: shortDate },
          'totalNum',
          'backNum',
          'totalSum',
          'backBillNo',
          'remark',
        ],
        figure: 'totalNum',
        sums: [{ field: 'totalNum', title: 'plannedQuantity' }, 'backNum'],
        remembers: { page: 'SaleReturnNotiByBills', filters: ['shopId', 'seller', 'flag', 'remark'] },
      },
      { add: returnNotice.add, sums: sale.sumData },
    );
  }
}

function SaleReturnNotiByBills({ params }: ReportTabProps) {
  const navigation = useNavigation();
  // The refresh function is bound to the store of this list, so it has to be created inside the
  // wrapped component.
  const refresh = useNoticeRefresh(useLocalStore<SaleReturnNotiByBillsStore>());
  // The form of a customer's notice emits this event with the id of the changed notice. `refresh`
  // is passed as it is, without an arrow function around it, so that it can receive that id.
  useEvent(EventBus, 'SaleReturnNotiByBillsRefresh', refresh);
  useEvent(EventBus, 'ChangeWithoutAnswer', refresh);
  // Pressing a row does nothing further unless `mayOpen` allows it. The row's key is turned into a
  // string, because the form takes its id as one. A new notice is opened without an id.
  return (
    <ReportList
      params={params}
      onAddBtnClick={() => navigation.navigate('SaleReturnGoodsNotiForm')}
      onItemClick={({ key }) =>
        mayOpen(returnNotice.detail) && navigation.navigate('SaleReturnGoodsNotiForm', { id: String(key) })
      }
    />
  );
}

/**
 * This ties the store class to the component, whose call of `useLocalStore` depends on it.
 */
export const SaleReturnNotiByBillsView = withLocalStore(SaleReturnNotiByBills, SaleReturnNotiByBillsStore);
