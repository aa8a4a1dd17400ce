/*
 * Generates a large sample table, answers paged requests for it and describes its export. The
 * export loads its rows through the same operation as the list, so both draw on one table.
 */
import { GALLERY_EXPORT_TARGET, type GalleryRow, galleryOps } from '@client/contract/gallery';
import dayjs from 'dayjs';
import { defineTable } from '../core/AccountSet';
import { answer } from '../core/answer';
import { amount, times } from '../core/numbers';
import { listOf } from '../core/selectRows';
import type { Wording } from '../core/wording';
import { allRowsOf, type ExportTarget } from '../exports/ExportTarget';

const galleryRows = defineTable<GalleryRow>('galleryRows', (set, dice) => {
  // The wording is a comma-separated list in each language, from which one part is picked.
  const oneOf = (wording: Wording) => dice.pick(set.sayEach(wording));
  return Array.from({ length: 5000 }, (_, index) => {
    // The range reaches below zero, so some rows have a negative quantity and therefore a negative
    // amount.
    const num = String(dice.int(-3, 120));
    // Halving a whole number gives prices from 20 to 300 in steps of 0.5, such as 81 / 2 = 40.5.
    const price = String(dice.int(40, 600) / 2);
    // Codes run from G10001 to G15000 and dates repeat over 30 days, from today backwards. Every
    // seventh row, starting with the first, has a remark.
    return {
      id: String(index + 1),
      code: `G${10_001 + index}`,
      name: oneOf(['亚麻衬衫,高腰阔腿牛仔裤,羊毛大衣', 'Linen shirt,High-waisted jeans,Wool coat']),
      prodate: dayjs()
        .subtract(index % 30, 'day')
        .format('YYYY-MM-DD'),
      color: oneOf(['黑色,米白,藏青', 'Black,Cream,Navy']),
      size: oneOf(['S,M,L,XL', 'S,M,L,XL']),
      customer: oneOf(['王芳,李明服饰,春天女装', 'Anna,Harbour Boutique,Boris']),
      shop: oneOf(['总店,二店', 'Main shop,Market']),
      clerk: oneOf(['小张,小陈', 'Tom,Mia']),
      num,
      price,
      money: amount(times(num, price)),
      remark: index % 7 ? '' : set.say(['周五前送到', 'Deliver by Friday']),
    };
  });
});

export const galleryAnswers = [
  answer(galleryOps.rows, (params, { set }) =>
    listOf(set.table(galleryRows).all(), params, {
      search: { search: ['code', 'name'] },
      sums: ['num', 'money'],
    }),
  ),
];

/**
 * Each column names a row field and its heading; the third entry marks figures.
 */
export const galleryExport: ExportTarget = {
  id: GALLERY_EXPORT_TARGET,
  title: ['示例表格', 'Sample table'],
  columns: [
    ['code', ['款号', 'Style no.']],
    ['name', ['名称', 'Name']],
    ['num', ['数量', 'Qty'], 'number'],
    ['price', ['单价', 'Price'], 'number'],
    ['money', ['金额', 'Amount'], 'number'],
    ['prodate', ['日期', 'Date']],
    ['color', ['颜色', 'Colour']],
    ['size', ['尺码', 'Size']],
    ['customer', ['客户', 'Customer']],
    ['shop', ['门店', 'Shop']],
    ['clerk', ['店员', 'Clerk']],
    ['remark', ['备注', 'Remark']],
  ],
  load: allRowsOf(galleryOps.rows),
};
