/*
 * Builds the columns of the ranking table: the rank, the name of the person and the figures.
 * FIGURE_COLUMNS also feeds the sum bar of the Commission screen, so both show the figures in one
 * order. Titles are translated when getColumns is called, so they stay as they are until the
 * columns are built again.
 */
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { RankingKind, type RankingRow } from '@client/contract/commission';
import type { TableViewColumn } from '@client/vek-component/table/TableView';
import { EText } from '@client/vek-component/text/EText';
import type { TextStyle } from 'react-native';
import { Rank } from './Rank';

type Column = TableViewColumn<RankingRow>;

/**
 * A floor for each column: a width of 350 gives 350 / 7 = 50, which is raised to 60, and the seven
 * columns then take 420, more than was asked for.
 */
const LEAST_WIDTH = 60;

/** The figure columns, with the text keys of their titles. */
export const FIGURE_COLUMNS = [
  ['performance', 'commission'],
  ['actualSalesSum', 'amountTraded'],
  ['collectionMoney', 'amountReceived'],
  ['actualSalesNum', 'quantityTraded'],
  ['actualDeliverSum', 'deliveredAmount'],
] as const;

export function getColumns(
  width: number,
  styles: { commission: TextStyle },
  kind = RankingKind.staff,
): Column[] {
  // Only the performance column gets this renderer. The other figures pass undefined and leave the
  // drawing to the table.
  const renderCommission = ({ performance }: RankingRow) => (
    <EText style={styles.commission}>{numberUtil.toThousands(performance)}</EText>
  );
  const columns: Column[] = [
    { dataIndex: 'rank', title: i18n.t('rank'), render: ({ rank }) => <Rank rank={rank} /> },
    kind === RankingKind.designer
      ? { dataIndex: 'designerName', title: i18n.t('designer') }
      : { dataIndex: 'deliverName', title: i18n.t('salesperson') },
    ...FIGURE_COLUMNS.map(([dataIndex, title]) => ({
      dataIndex,
      title: i18n.t(title),
      isFigure: true,
      render: dataIndex === 'performance' ? renderCommission : undefined,
    })),
  ];
  return columns.map((column) => ({ ...column, width: Math.max(LEAST_WIDTH, width / columns.length) }));
}
