/*
 * Describes the stock lists that can be exported: the title, the columns with Chinese and English
 * headings, and how the rows are loaded. Each target builds on a stock request, and the first
 * entry of a column is the field that it reads from the loaded rows. Most targets take the rows as
 * they come. Stock by colour merges the sizes first, and stock value by price learns its columns
 * only from the loaded result.
 */
import { type PricedStockResult, StockTarget, stockOps } from '@client/contract/stock';
import { sumGroups } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';
import { STOCK_FIGURES } from './currentStock';

type Columns = ExportTarget['columns'];

/**
 * The field names are parameters because the requests name them differently, such as `style_code`
 * for stock by style and `stylecode` for stock value.
 */
const style = (code: string, name: string): Columns => [
  [code, ['款号', 'Style no.']],
  [name, ['名称', 'Name']],
];

const QUANTITY: Wording = ['数量', 'Qty'];
const SHOP: Wording = ['门店', 'Shop'];
const PURCHASE_PRICE: Wording = ['进货价', 'Purchase price'];

/**
 * Shared by the lists by SKU, colour and style. Available stock and purchases are not included,
 * because the list by style has them under other field names.
 */
const stock: Columns = [
  ['invnum', ['库存', 'Stock'], 'number'],
  ['onroadnum', ['在途', 'In transit'], 'number'],
  ['ordernum', ['待发货', 'To deliver'], 'number'],
  ['purednum', ['待入库', 'To receive'], 'number'],
];
const skuStock: Columns = [
  ...stock,
  ['availStockNum', ['可用库存', 'Available stock'], 'number'],
  ['purchaseToltalnum', ['采购数', 'Purchased'], 'number'],
];
const color: Columns = [
  ...style('propdresStyleCode', 'propdresStyleName'),
  ['propdresColorName', ['颜色', 'Colour']],
];

/** Stands for the price columns, which the company defines. */
const PRICES = 'prices';

type SkuStock = Record<'invid' | 'styleid' | 'colorid' | (typeof STOCK_FIGURES)[number], string>;

const loadSkus = allRowsOf(stockOps.current);

export const stockExports: ExportTarget[] = [
  {
    id: StockTarget.bySku,
    title: ['颜色尺码库存', 'Stock by colour and size'],
    columns: [...color, ['propdresSizeName', ['尺码', 'Size']], ['inventoryName', SHOP], ...skuStock],
    load: loadSkus,
  },
  {
    id: StockTarget.byColor,
    title: ['颜色库存', 'Stock by colour'],
    columns: [...color, ['inventoryName', SHOP], ...skuStock],
    // Merges the sizes of a colour into one row per shop. If a figure is 3 for one size and 5 for
    // another, the merged row has 8. The sums are spread after the first row so that they replace
    // its figures; its other fields stay, including the size, for which this list has no column.
    async load(params, call) {
      const content = await loadSkus(params, call);
      const groups = sumGroups(content.rows as readonly SkuStock[], {
        // The shop is part of the key, so the same colour in two shops stays two rows.
        by: ({ invid, styleid, colorid }) => `${invid}_${styleid}_${colorid}`,
        sum: STOCK_FIGURES,
      });
      return { ...content, rows: [...groups.values()].map(({ rows, ...sums }) => ({ ...rows[0], ...sums })) };
    },
  },
  {
    id: StockTarget.byStyle,
    title: ['商品库存', 'Stock by style'],
    columns: [
      ...style('style_code', 'style_name'),
      ['inventory_name', SHOP],
      ...stock,
      ['availableNum', ['可用库存', 'Available stock'], 'number'],
      ['toltalEntry', ['采购数', 'Purchased'], 'number'],
    ],
    load: allRowsOf(stockOps.byStyle),
  },
  {
    id: StockTarget.value,
    title: ['库存金额', 'Stock value'],
    columns: [
      ...style('stylecode', 'stylename'),
      ['invname', SHOP],
      ['invnum', QUANTITY, 'number'],
      ['total', ['金额', 'Amount'], 'number'],
    ],
    load: allRowsOf(stockOps.value),
  },
  {
    id: StockTarget.valueByPrice,
    title: ['库存金额（按价格）', 'Stock value by price'],
    columns: [
      ...style('stylecode', 'stylename'),
      ['invname', SHOP],
      ['invnum', QUANTITY, 'number'],
      [PRICES, ['价格', 'Price'], 'number'],
    ],
    // Runs the request itself rather than through `allRowsOf`, because the price columns have to
    // be read from `fieldStatus` as well. The caller's page size is replaced by "0".
    async load(params, { run }) {
      const list: PricedStockResult = await run(stockOps.valueByPrice.id, { ...params, pagesize: '0' });
      // Builds one column per key of `content`, in the order of its keys. A label is entered by
      // the company and has no translation, so it serves for both languages. The purchase price
      // arrives with an empty label and gets the fixed wording instead.
      const prices = Object.entries(list.fieldStatus?.content ?? {}).map(([key, column]): Columns[number] => [
        key,
        column?.label ? [column.label, column.label] : PURCHASE_PRICE,
        'number',
      ]);
      return { rows: list.dataList ?? [], sums: list.sumrow, expanded: { [PRICES]: prices } };
    },
  },
  {
    id: StockTarget.differences,
    title: ['盘点盈亏', 'Stock count differences'],
    columns: [
      ['mainBillno', ['单号', 'Bill no.']],
      ...style('propdresStyleCode', 'propdresStyleName'),
      ['propdresColorid', ['颜色', 'Colour']],
      ['propdresSizeid', ['尺码', 'Size']],
      ['mainInventoryName', SHOP],
      ['checkprenum', ['盘点前数量', 'Before'], 'number'],
      ['recvnum', ['盘点数量', 'Counted'], 'number'],
      ['num', ['盈亏数量', 'Difference'], 'number'],
      ['total', ['盈亏金额', 'Amount'], 'number'],
    ],
    load: allRowsOf(stockOps.differences),
  },
];
