import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { Amount } from '../../lines/billLine';

const COLUMN_WIDTHS = { phone: { num: 48, price: 66, total: 76 }, pad: { num: 80, price: 100, total: 110 } };

/** The least widths of the columns, which all rows of a page share. */
export const useFigureWidths = () => COLUMN_WIDTHS[useTheme().isPadLayout() ? 'pad' : 'phone'];

interface FigureProps {
  column: keyof typeof COLUMN_WIDTHS.phone;
  /** Without a value the column is left out. */
  value?: Amount;
  /** Stands behind the value, or below it where there is too little room. */
  unit?: string;
  style?: StyleProp<TextStyle>;
}

/** One column of a goods row. A long figure widens its column. */
export function Figure({ column, value, unit, style }: FigureProps) {
  const styles = useStyles(getStyles);
  const widths = useFigureWidths();
  if (value === undefined) return null;
  const isNegative = String(value).startsWith('-');
  return (
    <EText
      style={[
        styles.figure,
        { minWidth: widths[column], flexShrink: unit ? 1 : 0 },
        style,
        isNegative && styles.negative,
      ]}
    >
      {numberUtil.toThousands(value)}
      {unit ? <EText style={styles.unit}>{` ${unit}`}</EText> : null}
    </EText>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    figure: {
      paddingLeft: 12,
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    unit: { fontSize: fonts.sizeSm, fontWeight: '400', color: colors.secondaryInfoColor },
    negative: { color: colors.greenColor },
  });
