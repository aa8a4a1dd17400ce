/*
 * Shows a `ShopPeriod` as a row of a shop chip and a date chip, and writes the user's choices back
 * to it. The bar loads nothing itself: `onChange` tells the caller that the filter has changed.
 */
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ShopPeriod } from './ShopPeriod';

interface ShopPeriodBarProps {
  scope: ShopPeriod;
  /** By default only a general manager gets the shop chip. */
  showsShop?: boolean;
  onChange(): void;
}

/**
 * A caller can set `showsShop` for other users too, but the entry for all shops still depends on
 * `mayChooseShop`.
 */
export const ShopPeriodBar = observer(function ShopPeriodBar({
  scope,
  showsShop = scope.mayChooseShop,
  onChange,
}: ShopPeriodBarProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.bar}>
      {showsShop && (
        <ShopDisplay
          curShop={scope.currentShopId}
          shopData={scope.shopData}
          showAllShop={scope.mayChooseShop}
          onConfirm={(shop) => {
            // The choice is stored before `onChange` runs, so a caller that loads at once reads
            // the new filter. The dates below keep the same order.
            scope.setShop(shop);
            onChange();
          }}
        />
      )}
      <DateDisplay
        date={scope.DateItem}
        resetDate={scope.resetDate}
        showDetail
        onConfirm={(period) => {
          scope.setPeriod(period);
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
