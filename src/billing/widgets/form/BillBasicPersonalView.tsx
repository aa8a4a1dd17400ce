import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface BillBasicPersonalViewProps {
  isShowStaff?: boolean;
  staffName?: string;
  priceTypeName?: string;
  /** The price type is the customer's own. */
  isApplyPrice?: boolean;
  onStaffItemClick?(): void;
  onPriceTypeItemClick?(): void;
}

/** The staff member and the price type of a bill, side by side. */
export function BillBasicPersonalView(props: BillBasicPersonalViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      {props.isShowStaff && (
        <Fact title={t('clerk')} value={props.staffName} onPress={props.onStaffItemClick} />
      )}
      <Fact
        title={props.isApplyPrice ? t('bill.customerPrice') : t('priceType')}
        value={props.priceTypeName}
        onPress={props.onPriceTypeItemClick}
      />
    </View>
  );
}

function Fact({ title, value, onPress }: { title: string; value?: string; onPress?(): void }) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" disabled={!onPress} style={styles.fact} onPress={() => onPress?.()}>
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.title}>
          {title}
        </EText>
        <EText numberOfLines={1} style={styles.value}>
          {value}
        </EText>
      </View>
      {onPress && <IconFont name="open" size={20} color={colors.arrowBackgroundColor} />}
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      gap: space.hSpacingSm,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    fact: { flex: 1, minHeight: list.listHeightSm, flexDirection: 'row', alignItems: 'center' },
    texts: { flex: 1, paddingVertical: 4 },
    title: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    value: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
