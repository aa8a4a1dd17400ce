/*
 * Puts the shop chip and the date range of one `ShopPeriod` side by side, wrapping when they do
 * not fit. Both controls write to that shared object first and then call `onChange`, where the
 * owner can load again.
 */
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ShopChip } from './ShopChip';
import type { ShopPeriod } from './ShopPeriod';

interface ShopPeriodBarProps {
  scope: ShopPeriod;
  onChange(): void;
}

/**
 * As an observer, the bar renders again when the period changes, though `scope` remains the same
 * object.
 */
export const ShopPeriodBar = observer(function ShopPeriodBar({ scope, onChange }: ShopPeriodBarProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.bar}>
      <ShopChip scope={scope} onChange={onChange} />
      <DateDisplay
        date={scope.DateItem}
        resetDate={scope.resetDate}
        showDetail
        onConfirm={(period) => {
          // Must come before `onChange`, which would otherwise read the old dates from `scope`.
          scope.updateDate(period);
          onChange();
        }}
      />
    </View>
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      gap: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
