import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import type { CustomerFigures } from '@client/contract/customers';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { ChartBlock } from '@/components/charts/ChartBlock';
import { RankedBars } from '@/components/charts/RankedBars';
import { ShopTredencyChart } from '@/components/charts/ShopTredencyChart';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CustomerProfileStore } from './CustomerProfileStore';

interface CustomerProfileProps {
  /** Read once, on mount. */
  dwid: string;
  basicData?: CustomerFigures;
  /** The chart's width. It fills the view by default. */
  width?: number;
}

const CustomerProfile = observer(function CustomerProfile({ dwid, basicData, width }: CustomerProfileProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const store = useLocalStore<CustomerProfileStore>();
  const [id] = useState(dwid);

  useEffect(() => store.setBasicData(basicData), [store, basicData]);
  useEffect(() => {
    store.setID(id);
    void store.loadConsumeTredencyData();
    void store.loadClassPreferenceData();
  }, [store, id]);

  return (
    <ScrollView contentContainerStyle={styles.blocks}>
      <View style={styles.figures}>
        {store.basicItems.map(({ title, value, alertMsg }) => (
          <Pressable
            key={title}
            role={alertMsg ? 'button' : undefined}
            disabled={!alertMsg}
            style={styles.figure}
            onPress={() => alertMsg && alertHelper.alert(alertMsg)}
          >
            <IconFont
              name="shuoming"
              size={14}
              color={alertMsg ? colors.secondaryInfoColor : colors.transparent}
            />
            <EText style={styles.title}>{title}</EText>
            <EText style={styles.value}>{value}</EText>
          </Pressable>
        ))}
      </View>
      <ShopTredencyChart
        data={store.consumeTredencyData}
        tabs={store.consumeTredencyTabs}
        width={width}
        onTabPress={(kind) => store.setConsumeTredencyTabType(kind)}
      />
      <ChartBlock title={t('CategoryPreferences')} subTitle={t('numUnit')}>
        {store.classPreferenceItems.length ? (
          <RankedBars items={store.classPreferenceItems} />
        ) : (
          <EmptyView />
        )}
      </ChartBlock>
    </ScrollView>
  );
});

export const CustomerProfileView = withLocalStore(CustomerProfile, CustomerProfileStore);

export const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    blocks: { gap: 8, paddingVertical: 8 },
    figures: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      paddingRight: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    figure: {
      width: '50%',
      minHeight: 44,
      paddingLeft: 6,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 3,
    },
    title: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { marginLeft: 3, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
