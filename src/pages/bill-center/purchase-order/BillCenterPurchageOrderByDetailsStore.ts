/*
 * Describes the purchase order lines as a report, which the base class turns into a list with
 * filters, rows, sums and a detail view. The whole definition is one object given to the parent
 * constructor. Its `fields` part says how each column is labelled and formatted, and the sort,
 * row, sum and detail parts refer to those fields by name.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PurchaseOrderLineRow } from '@client/contract/purchaseOrders';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import {
  billShopRow,
  classRow,
  providerRow,
  seasonRow,
  styleSearchRow,
  todayRow,
} from '@/components/list-filter/rowMakers';
import {
  bySign,
  cost,
  onlyWithMoney,
  provider,
  quantity,
  styleNo,
  text,
} from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ByDetailsListStore } from '../by-details/ByDetailsListStore';

const { t } = i18n;

/** Intended: it starts with the orders that are dated today and were recorded today. */
@injectable()
export class BillCenterPurchageOrderByDetailsStore extends ByDetailsListStore<PurchaseOrderLineRow> {
  /**
   * `params` is not kept as a property; the closures below hold on to it. The colour and size
   * titles are functions, so their names are looked up when a title is needed, not when the store
   * is created.
   */
  constructor(api: PurchaseOrderApi, params: BizParamsStore) {
    // Renaming a field means changing its name in `sort`, `row`, `sums` and `details` too. An
    // entry given as an object replaces the title for that place only, as with `num` in the sums.
    // In the row, `main_optime` is cut at its first space, which leaves the day without the time,
    // and a missing value gives an empty text. The request is handed over detached from `api`, so
    // it must not need `api` as its `this`.
    super(purchaseOrderKind, {
      title: 'detailsTab',
      request: api.fetchPurchageOrderBillDetailList,
      // A function, so that the rows for today are made anew at each call. The second one reuses
      // the first kind of row; its key and title come after the spread because they have to
      // replace those of `todayRow`.
      filters: () => [
        todayRow(),
        { ...todayRow(), key: 'optime', title: t('opDate') },
        billShopRow('mainInvid'),
        providerRow('mainDwid'),
        styleSearchRow('propdresStyleid'),
        classRow('propdresStyleClassid'),
        seasonRow('season'),
      ],
      pictures: { colorName: 'propdresColorid', styleCode: 'mat_code' },
      // A line leads to its order through `mainid`; the line's own id would not identify a bill.
      billOf: ({ mainid, billno }) => ({ id: mainid, billno }),
      head: goods('mat_code', 'mat_name', 'fileid'),
      fields: {
        billno: text('billNo'),
        prodate: text('date'),
        provideridname: provider(),
        mat_code: styleNo(),
        mat_name: text('name'),
        propdresColorid: text(() => params.getColorName()),
        propdresSizeid: text(() => params.getSizeName()),
        price: onlyWithMoney(cost('linePrice')),
        num: bySign(quantity('num')),
        total: onlyWithMoney(bySign(cost('money'))),
        recvnum: quantity('_list._inv.received'),
        restnum: quantity('_list._inv.toReceive'),
        main_optime: text('opDate'),
        opname: text('opPerson'),
        invname: text('shop'),
      },
      sort: ['billno', 'prodate', 'num', 'total'],
      row: [
        'propdresColorid',
        'propdresSizeid',
        'num',
        'total',
        'recvnum',
        'restnum',
        { field: 'main_optime', title: 'date', show: (time) => String(time ?? '').split(' ')[0]! },
        'invname',
      ],
      sums: [
        { field: 'num', title: 'purchaseOrdered' },
        'total',
        'recvnum',
        { field: 'restnum', title: '_goods.notStorage' },
      ],
      details: [
        'billno',
        'provideridname',
        'mat_code',
        'mat_name',
        'propdresColorid',
        'propdresSizeid',
        'price',
        'num',
        'total',
        'restnum',
        'recvnum',
        'main_optime',
        'opname',
        'invname',
      ],
    });
  }
}
