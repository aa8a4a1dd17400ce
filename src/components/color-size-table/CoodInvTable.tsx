/*
 * Shows a shop's stock under a caption whose button opens the same rows as a matrix. The first
 * render passes the table just the leading groups, and a deferred one follows with the full list,
 * so a long list does not hold up the first screen.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { StockRow } from '@client/contract/goodsStatistics';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ColorSizeTable, type ColorSizeTableProps } from './ColorSizeTable';
import { getShowNum } from './colorGroups';
import { showSizeColTable } from './SizeColTable';

interface CoodInvTableProps<Row> extends ColorSizeTableProps<Row> {
  /** The name of the shop. */
  title: string;
  /** The user has chosen other statistics in the matrix. */
  changeMode(keys: string[]): void;
}

/** The stock of one style in one shop, for a host that scrolls. Groups below the first screens render after the rest. */
export function CoodInvTable<Row extends StockRow>({
  title,
  changeMode,
  dataList,
  ...table
}: CoodInvTableProps<Row>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  // False in the first render, after which React renders again with true in the background. It
  // then stays true, so later changes of `dataList` are drawn in full.
  const isComplete = useDeferredValue(true, false);
  // The matrix takes plain rows without their groups, and gets all of them even while the table is
  // still cut.
  const openMatrix = () =>
    showSizeColTable({ title, changeMode, originDataList: dataList.flatMap(({ children }) => children) });

  // `keyFields` stands before the spread, so a host can name another column to emphasise.
  return (
    <View style={styles.section}>
      <View style={styles.caption}>
        <EText role="heading" disableScale={table.fixedFontsSize} numberOfLines={1} style={styles.title}>
          {title}
        </EText>
        <HeaderWord text={t('stockMatrix')} onPress={openMatrix} />
      </View>
      <ColorSizeTable
        keyFields="invnum"
        {...table}
        dataList={isComplete ? dataList : dataList.slice(0, getShowNum(height, dataList))}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    section: { backgroundColor: colors.primaryBackgroundColor },
    caption: { flexDirection: 'row', alignItems: 'center', paddingLeft: space.hSpacingSm },
    title: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
  });
