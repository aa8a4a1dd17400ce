import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { PickingTotals } from './pickedRows';

/** What was picked, what is left, and what was planned. */
export function PickingFigures({ actualNum, remainNum, planNum }: Omit<PickingTotals, 'progress'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.line}>
      <EText style={styles.picked}>{punctuate`${t('picked')}：${actualNum}`}</EText>
      <EText
        style={styles.rest}
      >{punctuate`${t('leftToPick')}：${remainNum}/${t('plannedQuantity')}：${planNum}`}</EText>
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
    picked: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    rest: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
  });
