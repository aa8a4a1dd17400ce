/*
 * Builds the column list for a table of buyer rows, with titles translated when the function is
 * called. Two local helpers set the shape: wider text cells, and narrower cells flagged as
 * figures. The array order is the column order, and the caller decides whether `ordernum` takes
 * its place in it.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { BuyerRow } from '@client/contract/goodsStatistics';
import type { TableViewColumn } from '@client/vek-component/table/TableView';

export type BuyerColumn = TableViewColumn<BuyerRow>;

export function buyerColumns(showsOwed: boolean): BuyerColumn[] {
  const { t } = i18n;
  const text = (dataIndex: keyof BuyerRow, title: string) => ({ dataIndex, title, width: 108 });
  const figure = (dataIndex: keyof BuyerRow, title: string) => ({
    dataIndex,
    title,
    width: 84,
    isFigure: true,
  });
  return [
    text('dwxxname', t('someOneName', { name: t('customer') })),
    figure('salenum', t('_goods.buyNum')),
    figure('saleSum', t('_goods.buySum')),
    ...(showsOwed ? [figure('ordernum', t('owedGoods'))] : []),
    figure('buytimes', t('_goods.buyTimes')),
    text('main_optime', t('_goods.lastBuy')),
    figure('backnum', t('_goods.backnum')),
    figure('backSum', t('_goods.backSum')),
    text('back_optime', t('lastReturn')),
  ];
}
