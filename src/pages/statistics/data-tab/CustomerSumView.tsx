/*
 * Renders the customer section: a card with the customer totals and a link to the analysis of
 * goods taken, a card with the paired figures, and a pie of the buyers. The store prepares the
 * texts and slices, and each tap passes a key to navigateTargetScreen. The orientation in the
 * store decides whether the pairs stand below each other or in two columns.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { ChartBlock } from '@/components/charts/ChartBlock';
import { PieChart } from '@/components/charts/PieChart';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CentredFigure } from './CentredFigure';
import { CustomerSumStore } from './CustomerSumStore';
import { MoreLink } from './MoreLink';
import { SectionPage } from './SectionPage';
import { useTargetScreen } from './useTargetScreen';

const CustomerSum = observer(function CustomerSum() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<CustomerSumStore>();
  const navigateTargetScreen = useTargetScreen(store);
  const { custAnalysisData, custAmountData, screenOrient } = store;
  const isPortrait = screenOrient === 'vertical';
  // Only undefined gives empty text. A count of 0 is formatted like other numbers.
  const textOf = (value?: string | number) => (value === undefined ? '' : numberUtil.toThousands(value));

  // The title serves as the React key, so the titles within one block have to differ. Each figure
  // takes half the width, which puts two side by side.
  const figure = (title: string, value: string) => (
    <View key={title} style={styles.figure}>
      <CentredFigure title={title} value={value} isLarge={!isPortrait} />
    </View>
  );
  // A pair whose value is still empty is written as 0, unlike the totals above, which stay blank.
  // The pie appears only if at least one slice is above 0, so it is missing before loading and for
  // a period without buyers.
  return (
    <SectionPage store={store}>
      <View style={styles.card}>
        <Pressable role="button" style={styles.group} onPress={() => navigateTargetScreen('count')}>
          {figure(t('customerListTitle'), textOf(custAnalysisData.count))}
          {figure(t('_statistics.newCustomers'), textOf(custAnalysisData.newCount))}
        </Pressable>
        <View style={styles.link}>
          <MoreLink
            title={t('_statistics.takeGoodsAnalyze')}
            onPress={() => navigateTargetScreen('takeGoods')}
          />
        </View>
      </View>
      <View style={[styles.card, !isPortrait && styles.columns]}>
        {custAmountData.map(({ key, data }, index) => (
          <Pressable
            key={key}
            role="button"
            testID={`customers_${key}`}
            style={[
              styles.group,
              isPortrait ? index < custAmountData.length - 1 && styles.divided : styles.column,
            ]}
            onPress={() => navigateTargetScreen(key)}
          >
            {data.map(({ title, value }) => figure(title, value || '0'))}
          </Pressable>
        ))}
      </View>
      {store.buyers.some(({ sum }) => sum > 0) && (
        <ChartBlock title={t('_statistics.consumerCustomers')}>
          <PieChart slices={store.buyers} donut />
        </ChartBlock>
      )}
    </SectionPage>
  );
});

export const CustomerSumView = withLocalStore(CustomerSum, CustomerSumStore);

/**
 * In landscape the four pairs wrap at 50% into two rows of two. In portrait they are stacked, and
 * divided draws a line below each block but the last, that is below indexes 0 to 2 of four.
 */
const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: space.hSpacingSm,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.cardBackgroundColor,
    },
    columns: { flexDirection: 'row', flexWrap: 'wrap' },
    group: { flexDirection: 'row', paddingVertical: 14 },
    column: { width: '50%' },
    divided: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    figure: { width: '50%' },
    link: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divideLineColor },
  });
