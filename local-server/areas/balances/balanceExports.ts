/*
 * Describes two balance lists as export targets, each with an id, a title, its columns and a
 * loader. The loaders go through the same operations as the lists on screen, so the column keys
 * must be field names of the rows that those operations return.
 */
import { customerBalanceOps } from '@client/contract/balances';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';

/**
 * The third entry of a column marks it as a number; without it, as for the phone, the value is
 * treated as text.
 */
export const balanceExports: ExportTarget[] = [
  {
    id: '1350',
    title: ['客户总余额', 'Customer total balances'],
    columns: [
      ['dwname', ['客户', 'Customer']],
      ['phone', ['电话', 'Phone']],
      ['sellerName', ['店员', 'Clerk']],
      ['dwbalance', ['余额', 'Balance'], 'number'],
      ['lastBuyDays', ['距上次购买天数', 'Days since last purchase'], 'number'],
      ['lastPaidDate', ['上次付款日期', 'Last payment']],
    ],
    load: allRowsOf(customerBalanceOps.totals),
  },
  {
    id: '15001',
    title: ['客户门店余额', 'Customer balances by shop'],
    columns: [
      ['name', ['客户', 'Customer']],
      ['code', ['电话', 'Phone']],
      ['invname', ['门店', 'Shop']],
      ['balance', ['余额', 'Balance'], 'number'],
      ['num', ['距上次购买天数', 'Days since last purchase'], 'number'],
      ['periodBalance', ['期间余额', 'Period balance'], 'number'],
    ],
    load: allRowsOf(customerBalanceOps.byShop),
  },
];
