import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { PurchaseLineRow } from '@client/contract/purchaseBills';
import { purchaseKind } from '@/billing/kinds/purchase';
import { SearchPushType } from '@/components/list-filter/filterRow';
import {
  classRow,
  pickerRow,
  providerRow,
  returnedGoodsRow,
  seasonRow,
  shopRow,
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
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ByDetailsListStore } from '../by-details/ByDetailsListStore';

const { t } = i18n;

@injectable()
export class BillCenterPurchageByDetailsStore extends ByDetailsListStore<PurchaseLineRow> {
  constructor(api: PurchaseFlowApi, params: BizParamsStore) {
    super(purchaseKind, {
      title: () => t('someOneClear', { name: t('_table.purchase') }),
      request: api.fetchPrucahgeBillDetailsList,
      search: 'concatPropdresStyleCodePropdresStyleName',
      hasPeriodInSearchBar: true,
      filters: () => [
        shopRow('mainShopid'),
        providerRow('mainDwid'),
        classRow('propdresStyleClassid'),
        seasonRow('propdresStyleSeason'),
        pickerRow('propdresColorid', SearchPushType.SearchPushTypeColor, params.getColorName()),
        pickerRow('propdresSizeid', SearchPushType.SearchPushTypeSize, params.getSizeName()),
        returnedGoodsRow(),
      ],
      pictures: { colorName: 'propdresColorid', styleCode: 'propdresStyleCode' },
      billOf: ({ mainid, mainBillno, mainDwxxNameshort }) => ({
        id: mainid,
        billno: mainBillno,
        partner: params.isSensitiveProvide() ? mainDwxxNameshort : '',
      }),
      head: goods('propdresStyleCode', 'propdresStyleName', 'fileid'),
      fields: {
        propdresStyleCode: styleNo(),
        propdresStyleName: text('name'),
        mainBillno: text('billNo'),
        mainProdate: text('date'),
        propdresColorid: text(() => params.getColorName()),
        propdresSizeid: text(() => params.getSizeName()),
        realnum: bySign(quantity('num')),
        total: onlyWithMoney(bySign(cost('money'))),
        price: onlyWithMoney(cost('price2')),
        mainDwxxNameshort: provider(),
        rem: text('remark'),
        mainShopName: text('shop'),
      },
      sort: [
        { field: 'mainBillno', serverName: 'billno' },
        { field: 'mainProdate', serverName: 'prodate' },
        'propdresStyleCode',
        { field: 'realnum', serverName: 'num' },
        'total',
      ],
      row: ['propdresColorid', 'propdresSizeid', 'realnum', 'total', 'mainProdate'],
      sums: ['realnum', 'total'],
      details: [
        'propdresStyleCode',
        'propdresStyleName',
        'mainBillno',
        'mainProdate',
        'propdresColorid',
        'propdresSizeid',
        'realnum',
        'total',
        'price',
        'mainDwxxNameshort',
        'rem',
        'mainShopName',
      ],
    });
  }
}
