import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { DatePicker } from '@client/vek-component/date/DatePicker';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { RevenueExpenditureStore } from './RevenueExpenditureStore';

const REFUSAL_SECONDS = 2;

/** The shop and the period of the overview. */
export const ScopeBar = observer(function ScopeBar({ store }: { store: RevenueExpenditureStore }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { startDate, endDate, shopData, shopId } = store;
  const refresh = () => void store.refresh().catch(alertHelper.alert);

  function change(start: string, end: string) {
    if (!store.isDateValid(start, end)) return toast.show(t('periodStartAfterEnd'), REFUSAL_SECONDS);
    store.setStartDate(start);
    store.setEndDate(end);
    refresh();
  }

  const renderDate = (
    title: string,
    value: string,
    shown: string,
    onChange: (date: string) => void,
    icon?: ReactNode,
  ) => (
    <DatePicker
      mode="date"
      title={title}
      value={value}
      minDate="1900-02-01"
      maxDate="2100-02-01"
      style={styles.picker}
      onChange={(date) => onChange(dateUtil.stringFromDate(date))}
    >
      <EText style={styles.date}>{shown}</EText>
      {icon}
    </DatePicker>
  );

  return (
    <View style={styles.bar}>
      {shopData.length > 1 && (
        <ShopDisplay
          curShop={shopId}
          shopData={shopData}
          onConfirm={({ value }) => {
            store.setShop(String(value));
            refresh();
          }}
        />
      )}
      <View style={styles.period}>
        {renderDate(t('startDate'), startDate, store.startDateShow, (date) => change(date, endDate))}
        <EText style={styles.to}>{t('to')}</EText>
        {renderDate(
          t('endDate'),
          endDate,
          store.endDateShow,
          (date) => change(startDate, date),
          <IconFont name="unfold" size={16} color={colors.secondaryInfoColor} />,
        )}
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: 52,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignContent: 'center',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    period: {
      minWidth: 135,
      minHeight: 36,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: 12,
      borderRadius: 18,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    picker: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    date: { paddingVertical: 8, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    to: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
