import { formatPhone } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { CopyButton } from '@/components/form-edit/cells/CellButtons';
import { LabelPhone } from '@/components/label/LabelPhone';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface FactRowProps {
  title: string;
  value: string;
  /** The value can be dialled. */
  isPhone?: boolean;
  hasCopyButton?: boolean;
}

/** One read-only field of a customer or provider. */
export function FactRow({ title, value, isPhone, hasCopyButton }: FactRowProps) {
  const styles = useStyles(getFactStyles);
  return (
    <View style={styles.row}>
      <EText style={styles.title}>{title}</EText>
      <EText style={styles.value}>
        {isPhone ? <LabelPhone value={formatPhone(value)} style={styles.phone} /> : value}
      </EText>
      {hasCopyButton && <CopyButton text={value} />}
    </View>
  );
}

export const getFactStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      borderBottomWidth: 0.5,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { width: '38%', maxWidth: 240, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    value: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    phone: { fontSize: fonts.sizeBase },
  });
