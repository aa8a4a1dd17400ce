/*
 * Configures the list of sold lines by passing one object to the base class. Fields, details and
 * exports start from definitions shared with the sale flow, and this list adds or replaces what it
 * needs.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SaleLineRow } from '@client/contract/saleBills';
import { saleKind } from '@/billing/kinds/sale';
import { SearchPushType } from '@/components/list-filter/filterRow';
import {
  billShopRow,
  classRow,
  clerkRow,
  customerRow,
  inputRow,
  otherShopRow,
  pickerRow,
  providerRow,
  returnedGoodsRow,
  seasonRow,
} from '@/components/list-filter/rowMakers';
import { bySign, onlyWithMoney, quantity, salesMoney, text } from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { saleLineExports } from '@/pages/sale-flow/saleLineExports';
import { SALE_LINE_DETAILS, saleLineFields } from '@/pages/sale-flow/saleLineFields';
import { ByDetailsListStore } from '../by-details/ByDetailsListStore';

const { t } = i18n;

@injectable()
export class BillCenterSaleDetailsListStore extends ByDetailsListStore<SaleLineRow> {
  constructor(api: SaleFlowApi, params: BizParamsStore) {
    // The functions in this object are evaluated when they are called, but `fields`, `row` and
    // `exports` are built at once. A change of the parameters they read, such as
    // `getUseSaleSeparate`, therefore has no effect on a store that exists already. With that
    // parameter on, `restNum` stands in the row; it is among the details in either case.
    super(saleKind, {
      title: () => t('someOneClear', { name: t('sale') }),
      request: api.fetchSaleBillDetailsList,
      search: 'stylename',
      hasPeriodInSearchBar: true,
      // No row for the date is needed here, as the list has its period in the search bar. For the
      // delivering shop, `placeholder` and `canMultiple` follow the spread because they must win
      // over what `otherShopRow` sets.
      filters: () => [
        billShopRow('shopid'),
        clerkRow('deliver'),
        customerRow('dwid'),
        providerRow('styledwid'),
        classRow('styleclassid'),
        seasonRow('season'),
        pickerRow('colorid', SearchPushType.SearchPushTypeColor, params.getColorName()),
        pickerRow('sizeid', SearchPushType.SearchPushTypeSize, params.getSizeName()),
        inputRow('rem', t('remark')),
        {
          ...otherShopRow('sendinvids', t('deliveringShop')),
          placeholder: t('chooseDeliveringShop'),
          canMultiple: true,
        },
        returnedGoodsRow(),
      ],
      pictures: { colorId: 'propdresColorCode', styleCode: 'mat_code' },
      // Takes the bill from a line: `id` is that of the bill, not of the line. In `fields` below,
      // the shared definitions are spread first, so an entry after them with the same key replaces
      // the shared one.
      billOf: ({ mainid, billno, dw_name }) => ({ id: mainid, billno, partner: dw_name }),
      head: goods('mat_code', 'mat_name', 'fileid'),
      fields: {
        ...saleLineFields(params),
        diffsum: salesMoney('difference'),
        mat_money: onlyWithMoney(bySign(salesMoney('money'))),
        price: onlyWithMoney(salesMoney('linePrice')),
        // Intended: hidden with the amounts, although it is none.
        discount: { ...salesMoney('discount'), isMoney: false },
        restNum: bySign(quantity('oweNum')),
        invname: text('shop'),
      },
      sort: ['billno', 'prodate', 'mat_code', 'num', 'mat_money'],
      row: [
        'mat_color',
        'mat_size',
        'num',
        'mat_money',
        'diffsum',
        ...(params.getUseSaleSeparate() ? (['restNum'] as const) : []),
        'prodate',
        'invname',
        'provideridname',
      ],
      sums: ['num', 'mat_money', 'diffsum'],
      details: [...SALE_LINE_DETAILS, 'restNum', 'invname'],
      exports: saleLineExports(params),
    });
  }
}
