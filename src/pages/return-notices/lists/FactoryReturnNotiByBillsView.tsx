/*
 * Shows the return notices to providers as a list with one notice per row, and opens the form for
 * a new or an existing one. The store hands a definition of request, filters, fields and sorting
 * to `NoticeListStore`, which also applies the user's rights and the first sort order. The
 * component ties the list to navigation and to the events after which it has to be reloaded. Both
 * share the store that `withLocalStore` provides.
 */
import { injectable, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { permissionMap } from '@client/contract/permissions';
import type { ProviderReturnNoticeRow } from '@client/contract/returnNotices';
import {
  billShopRow,
  clerkRow,
  inputRow,
  rangeRow,
  styleSearchRow,
} from '@/components/list-filter/rowMakers';
import { ReportList } from '@/components/report/ReportList';
import { provider, quantity, text } from '@/components/report/reportFields';
import type { ReportTabProps } from '@/components/report/reportTab';
import { useNavigation } from '@/core/navigation/useNavigation';
import { FactoryReturnNotiApi } from '../provider/FactoryReturnNotiApi';
import { NoticeListStore } from './NoticeListStore';
import { difference, mayOpen, remark, shortDate, stateRow, stateTag } from './noticeList';
import { useNoticeRefresh } from './useNoticeRefresh';

const { t } = i18n;
/**
 * Notices to providers go by the rights for purchase orders: adding, opening and seeing the totals
 * are each checked against one of them.
 */
const { purchaseOrder } = permissionMap;

/** Notices of goods that go back to providers. */
@injectable()
export class FactoryReturnNotiByBillsStore extends NoticeListStore<ProviderReturnNoticeRow> {
  constructor(api: FactoryReturnNotiApi) {
    // `request` is handed over without its `api` object and is later called through the
    // definition, so the API method must not rely on being called on `api`. The second argument
    // names the rights without which the base class hides the add button and the totals.
    super(
      {
        request: api.fetchReturnFactoryNotiListByBill,
        placeholder: 'searchBySupplier',
        // The filter rows are made when this function is called, not while the store is being
        // built. The range of bill numbers is offered here but is not listed under `remembers`.
        filters: () => [
          rangeRow('billNo', t('_sort.bill')),
          billShopRow('invId'),
          clerkRow('seller'),
          styleSearchRow('styleId'),
          stateRow(),
          inputRow('remark', t('remark')),
        ],
        // The shop and the clerk stand in the subtitle, which is why `row` does not list them
        // again.
        head: (notice, colors) => ({
          header: {
            title: `#${notice.billNo}`,
            subTitle: joinTexts([notice.invName, notice.sellerName], ' | '),
            tags: [stateTag(notice, colors)],
          },
        }),
        fields: {
          billNo: text('billNoField'),
          dwName: provider(),
          prodate: text('requestDate'),
          styleNum: quantity('styleCount'),
          totalNum: quantity('quantity'),
          backNum: quantity('returnedToSupplier'),
          diffNum: difference(),
          remark: remark(),
        },
        sort: [
          'billNo',
          { field: 'dwName', serverName: 'dwId' },
          { field: 'prodate', title: 'date' },
          { field: 'totalNum', title: 'num' },
          'backNum',
          'diffNum',
        ],
        row: [
          'dwName',
          { field: 'prodate', show: shortDate },
          'styleNum',
          'totalNum',
          'backNum',
          'diffNum',
          'remark',
        ],
        figure: 'totalNum',
        sums: ['styleNum', { field: 'totalNum', title: 'plannedQuantity' }, 'backNum', 'diffNum'],
        remembers: {
          page: 'FactoryReturnNotiByBills',
          filters: ['invId', 'seller', 'styleId', 'flag', 'remark'],
        },
      },
      { add: purchaseOrder.addFromList, sums: purchaseOrder.sumData },
    );
  }
}

function FactoryReturnNotiByBills({ params }: ReportTabProps) {
  const navigation = useNavigation();
  // The same `refresh` serves the events below and is passed to the form as a parameter, so that
  // the form can have this list reloaded.
  const refresh = useNoticeRefresh(useLocalStore<FactoryReturnNotiByBillsStore>());
  // Saving the restocking cart creates notices.
  useEvent(EventBus, EventTypes.ReplenishCartDidChangedEvent, () => refresh());
  // The arrow function drops whatever the event carries, so `refresh` is called without an id.
  useEvent(EventBus, EventTypes.ChangeWithoutAnswer, () => refresh());
  return (
    <ReportList
      params={params}
      onAddBtnClick={() => navigation.navigate('ReturnGoodsNotiForm', { refresh })}
      onItemClick={({ key }) =>
        mayOpen(purchaseOrder.detail) &&
        navigation.navigate('ReturnGoodsNotiForm', { id: String(key), refresh })
      }
    />
  );
}

/**
 * The component reads its store with `useLocalStore`, so it is exported only in this wrapped form.
 */
export const FactoryReturnNotiByBillsView = withLocalStore(
  FactoryReturnNotiByBills,
  FactoryReturnNotiByBillsStore,
);
