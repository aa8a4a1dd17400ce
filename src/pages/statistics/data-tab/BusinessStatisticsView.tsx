/*
 * Shows the business section as a grid of cards with a note on the changes below it. The store
 * supplies the groups, and the same store goes to the page frame and the grid, which needs it to
 * open the page behind a card.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BusinessStatisticsStore } from './BusinessStatisticsStore';
import { CardGrid } from './CardGrid';
import { SectionPage } from './SectionPage';

const BusinessStatistics = observer(function BusinessStatistics() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<BusinessStatisticsStore>();
  return (
    <SectionPage store={store}>
      <CardGrid store={store} groups={store.data} />
      <EText style={styles.note}>{t('_statistics.explainChange')}</EText>
    </SectionPage>
  );
});

/**
 * The inner component takes its store from useLocalStore, so it has to be used through this
 * wrapper, which is given the store class.
 */
export const BusinessStatisticsView = withLocalStore(BusinessStatistics, BusinessStatisticsStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    note: {
      paddingHorizontal: 2 * space.hSpacingSm,
      fontSize: fonts.sizeSm,
      color: colors.secondaryInfoColor,
    },
  });
