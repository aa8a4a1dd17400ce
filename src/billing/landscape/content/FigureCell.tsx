import { numberUtil } from '@client/base/math/numberUtil';
import type { NumberFieldProps } from '@client/vek-component/number-keys/FieldValue';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { BillInputBlock } from '@/components/bill-input-block/BillInputBlock';
import { useStyles } from '@/theme/withPropsStyles';
import type { Amount } from '../../lines/billLine';
import { getStyles } from './contentStyles';

/** Wraps a range of prices between its figures. */
const BREAKABLE_TILDE = '~\u200B';

interface FigureCellProps {
  column: 'num' | 'price' | 'discount' | 'total';
  value?: Amount;
  /** Stands behind a value that is only shown, or below it where the column is too narrow. */
  unit?: string;
  isStrong?: boolean;
  /** Without it the figure is only shown. */
  input?:
    | false
    | (Pick<NumberFieldProps, 'ref' | 'onTab'> & {
        label: string;
        testID: string;
        onChange(text: string): void;
      });
}

/** One column of a row in the line area. */
export function FigureCell({ column, value = '', unit, isStrong, input }: FigureCellProps) {
  const styles = useStyles(getStyles);
  const sign = String(value).startsWith('-') && styles.negative;
  return (
    <View style={styles[column]}>
      {input ? (
        <BillInputBlock
          ref={input.ref}
          testID={input.testID}
          accessibilityLabel={input.label}
          value={numberUtil.isNumber(value) ? value : ''}
          showValue={String(value)}
          hint="0"
          isNegative={column === 'num'}
          contanierStyle={styles.field}
          fromViewStyle={styles.fieldArea}
          labelStyle={[styles.fieldText, sign]}
          onValueChange={input.onChange}
          onTab={input.onTab}
        />
      ) : (
        <EText style={[styles.text, styles.figure, isStrong && styles.strong, sign]}>
          {numberUtil.toThousands(value).replace('~', BREAKABLE_TILDE)}
          {unit ? <EText style={[styles.caption, styles.unit]}>{` ${unit}`}</EText> : null}
        </EText>
      )}
    </View>
  );
}
