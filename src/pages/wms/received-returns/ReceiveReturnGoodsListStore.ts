/*
 * Holds the state of the return order list: its sort order, its filters and the request for a
 * page. The paging itself comes from the base class, which this class gives a requestPage to call.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { ReturnOrderRow } from '@client/contract/customerReturnOrders';
import { ReturnNoticeState } from '@client/contract/returnNotices';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { pressSortItem, sortItemsOf } from '@client/vek-component/list/sortItems';
import { RefreshListStore } from '@client/vek-component/refresh-list/RefreshListStore';
import { ReceiveReturnApi } from './ReceiveReturnApi';

/** The return orders of customers. */
@injectable()
export class ReceiveReturnGoodsListStore extends RefreshListStore<ReturnOrderRow> {
  /**
   * The start order comes from the same pressSortItem that handles a tap on the sort bar, so it
   * equals one press on optime.
   */
  constructor() {
    super();
    // The newest first.
    this.sortOptions = pressSortItem(sortItemsOf([['optime', i18n.t('recordedAt')]]), { key: 'optime' });
  }

  /**
   * The names flag, dwid and shopid are the keys of the filter values. Labels are looked up when
   * the getter is read, unlike the sort title, which is fixed at construction.
   */
  override get filterConfigs(): readonly FilterConfig[] {
    const { t } = i18n;
    return [
      {
        name: 'flag',
        label: t('status'),
        type: 'select',
        options: [
          { id: ReturnNoticeState.open, name: t('toReceive') },
          { id: ReturnNoticeState.completed, name: t('receivedIntoStock') },
          { id: ReturnNoticeState.voided, name: t('voided') },
        ],
        filterConfig: { showInMainList: true },
      },
      { name: 'dwid', label: t('customerField'), type: 'cutomer' },
      { name: 'shopid', label: t('shopField'), type: 'shop' },
    ];
  }

  /**
   * Search text, dates, filters and sorting don't appear here singly; they have to be part of the
   * inherited query to reach the service.
   */
  protected requestPage(pageNo: number) {
    return ReceiveReturnApi.getReturnGoodsList({ pageNo, pageSize: this.pageSize, jsonParam: this.query });
  }
}
