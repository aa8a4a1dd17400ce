/*
 * Configures a report over gallery rows purely by declaration: the base store receives the
 * request, the filters, the fields and two display modes, and no logic is overridden. The keys
 * under fields are the vocabulary for the rest, since sort, row, figure, sums, table and the card
 * heads all refer to columns by these keys.
 */
import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { type GalleryRow, galleryOps, GALLERY_EXPORT_TARGET as target } from '@client/contract/gallery';
import { SearchType } from '@/components/list-filter/filterRow';
import { pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import { ReportStore } from '@/components/report/ReportStore';
import { quantity, salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';

/** A report of 5,000 rows and 12 columns, as a table and as cards that unfold. */
@injectable()
export class ReportDemoStore extends ReportStore<GalleryRow> {
  /**
   * 5,000 rows at this size make 25 pages.
   */
  pageSize = 200;

  constructor() {
    // When a column is renamed, its key has to change in every list below too. A key need not
    // equal the name given to its helper: prodate is built from 'date'.
    super({
      title: () => 'Report',
      request: sender(galleryOps.rows),
      hasPeriodInSearchBar: true,
      search: 'search',
      searched: 'customer',
      filters: () => [{ key: 'money', type: SearchType.SearchTypeRange, title: 'Amount' }],
      head: name('name'),
      fields: {
        code: text(() => '#'),
        name: text('name'),
        num: quantity('num'),
        price: salesMoney('price'),
        money: salesMoney('money'),
        prodate: text('date'),
        color: text('color'),
        size: text('size'),
        customer: text('customer'),
        shop: text('shop'),
        clerk: text('clerk'),
        remark: text('remark'),
      },
      sort: ['money'],
      row: ['money', 'customer', 'num'],
      figure: 'money',
      sums: ['num', 'money'],
      modes: [
        { key: 'table', title: '_list.tableMode' },
        {
          key: 'cards',
          title: '_list.listMode',
          table: undefined,
          lines: {
            heads: ['color', 'size', 'num'],
            // Unfolding a card sends no request: the three cells come from the row itself, as a
            // single line in the order of heads. It is async because the result is delivered as a
            // promise.
            load: async ({ color, size, num }) => [[{ value: color }, { value: size }, { value: num }]],
          },
        },
      ],
      table: [
        'code',
        'name',
        'num',
        'price',
        'money',
        'prodate',
        'color',
        'size',
        'customer',
        'shop',
        'clerk',
        'remark',
      ],
      exports: pdfAndExcel(target, { hasCustomFields: true }),
    });
  }
}
