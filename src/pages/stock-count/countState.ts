import { i18n } from '@client/base/i18n/i18n';
import type { StockTakeRow } from '@client/contract/inventory';
import type { CellTag } from '@/components/table-list-cell/TableListCellItem';
import type { Theme } from '@/theme/useTheme';

/** Says whether the stock has been brought to a count. */
export const countState = (
  { handleflag }: Pick<StockTakeRow, 'handleflag'>,
  colors: Theme['colors'],
): CellTag =>
  handleflag === '1'
    ? { title: i18n.t('_stock.handled'), style: { color: colors.greenColor } }
    : { title: i18n.t('_stock.notHandled'), style: { color: colors.orangeColor } };
