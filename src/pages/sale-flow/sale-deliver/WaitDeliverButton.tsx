/*
 * Draws a header icon with a red number over its corner. The count and the press handler both come
 * from the caller, so the button neither loads nor keeps a quantity. At 0 or below the badge is
 * left out, while the icon stays and can still be pressed.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Opens the wait-deliver list from a page's header, and shows how much is on it. */
export function WaitDeliverButton({ count, onPress }: { count: number; onPress(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View>
      <HeaderIcon
        name="peihuoliebiao"
        label={t('_deliver.waiting')}
        testID="wait-deliver"
        onPress={onPress}
      />
      {count > 0 && (
        <View style={styles.badge} testID="wait-deliver-count">
          <EText disableScale style={styles.count}>
            {count}
          </EText>
        </View>
      )}
    </View>
  );
}

/**
 * The badge lies over the icon, and pointerEvents 'none' lets a press on the number through to it.
 * A radius of 9 is half the height of 18, so one digit sits in a circle and longer numbers stretch
 * it sideways.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    badge: {
      position: 'absolute',
      top: 2,
      right: 0,
      minWidth: 18,
      height: 18,
      paddingHorizontal: 4,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 9,
      backgroundColor: colors.redColor,
      pointerEvents: 'none',
    },
    count: { fontSize: fonts.sizeSm, fontWeight: '700', color: colors.depthBgInfoColor },
  });
