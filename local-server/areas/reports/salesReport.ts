import type { ListParams, ListResult, Operation } from '@client/contract/operation';
import type { SaleSumFilter } from '@client/contract/saleSums';
import type { TradeLine } from '../../book/tradeLines';
import { answer, type Call, type Received } from '../../core/answer';
import { hiddenFields, seesProviders } from '../../core/rights';
import { flattened, listOf, pagingOf } from '../../core/selectRows';
import { type Group, sumGroups } from '../../core/sums';
import { reportedSales } from './reportedSales';
import { salesAmounts } from './reportRows';

const FIGURES = ['takenNum', 'takenSum', 'backNum', 'backSum', 'num', 'total'] as const;

export type Sales = Group<TradeLine, (typeof FIGURES)[number]>;

type Field<Row> = keyof Row & string;

interface SalesReport<Row, Params> {
  /** Returns the key of a line's group, or undefined to leave the line out, and the row of a group. */
  groups(
    params: Params,
    call: Call,
  ): { by(line: TradeLine): string | undefined; row(key: string, sales: Sales): Row };
  /** The fields that a search text is looked for in, by the parameter that carries it. */
  search?: Record<string, readonly Field<Row>[]>;
  /** Parameters that filter neither the lines nor the rows. */
  ignores?: readonly string[];
  sums: readonly Field<Row>[];
  /** Amounts of sales. */
  amounts: readonly Field<Row>[];
  /** Names of providers. */
  providers?: readonly Field<Row>[];
  /** The keys are dates, the newest first. By default the largest amounts come first. */
  hasDates?: boolean;
}

/** Answers a list of sales in groups of its own, with the rights and the filters that all sales reports share. */
export const salesReport = <Row extends object, Params extends ListParams<Partial<SaleSumFilter>>>(
  operation: Operation<Params, ListResult<Row>>,
  {
    groups,
    search = {},
    ignores = [],
    sums,
    amounts,
    providers = [],
    hasDates,
  }: SalesReport<Row, Received<Params>>,
) =>
  answer(operation, (params, call) => {
    const { by, row } = groups({ ...params, ...flattened(params) }, call);
    const lines = reportedSales(call, params, [...Object.keys(search), ...ignores]);
    const grouped = sumGroups(lines, {
      where: (line) => by(line) !== undefined,
      by: (line) => by(line)!,
      sum: FIGURES,
    });
    const rows = [...grouped]
      .sort(([key, a], [other, b]) =>
        hasDates ? other.localeCompare(key) : Number(b.total) - Number(a.total),
      )
      .map(([key, sales]) => row(key, sales));
    const texts = Object.fromEntries(Object.keys(search).map((name) => [name, flattened(params)[name]]));
    return listOf(
      rows,
      { ...pagingOf(params), ...texts },
      {
        search,
        sums,
        hidden: [...hiddenFields(call, salesAmounts(amounts)), ...(seesProviders(call) ? [] : providers)],
      },
    );
  });
