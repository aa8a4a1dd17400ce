import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { useState } from 'react';
import { View } from 'react-native';
import { getCellStyles } from './InputCell';

/** An empty text is an open end. */
export interface NumberRange {
  start: string;
  end: string;
}

const isNumber = (text: string) => text.trim() !== '' && Number.isFinite(Number(text));

/** Whether a range can be reported: each end is open or a number, and the start is not above the end. */
const isValidRange = ({ start, end }: NumberRange) =>
  [start, end].every((text) => text === '' || isNumber(text)) &&
  (start === '' || end === '' || Number(start) <= Number(end));

interface RangeInputCellProps {
  title: string;
  subTitle?: string;
  value: NumberRange;
  /** Receives only ranges that are valid. */
  onValueChange(range: NumberRange): void;
  /** Hears whether the range that was typed last has been refused. */
  onRefusedChange?(isRefused: boolean): void;
  showSeparate?: boolean;
}

export function RangeInputCell(props: RangeInputCellProps) {
  const { title, subTitle, value, onValueChange, onRefusedChange, showSeparate = true } = props;
  const { t } = useTranslation();
  const styles = useKitStyles(getCellStyles);
  /** The range as typed, while it is not valid. */
  const [refused, setRefused] = useState<NumberRange>();
  const shown = refused ?? value;

  function type(bound: keyof NumberRange, text: string) {
    const range = { ...shown, [bound]: text.replace(/[^\d.-]/g, '') };
    const isValid = isValidRange(range);
    setRefused(isValid ? undefined : range);
    onRefusedChange?.(!isValid);
    if (isValid) onValueChange(range);
  }

  /** A refused range gives way to the former one. */
  function endTyping() {
    if (refused) toast.show(t('_ai.badRange'));
    setRefused(undefined);
  }

  const boundField = (bound: keyof NumberRange) => (
    <ETextInput
      aria-label={`${title} ${bound}`}
      keyboardType="numbers-and-punctuation"
      placeholder={t('enterPrefix')}
      value={shown[bound]}
      style={styles.bound}
      onChangeText={(text) => type(bound, text)}
      onBlur={endTyping}
    />
  );

  return (
    <View style={[styles.row, showSeparate && styles.line]}>
      <View>
        <EText style={styles.title}>{title}</EText>
        {subTitle ? <EText style={styles.subTitle}>{subTitle}</EText> : null}
      </View>
      <View style={styles.bounds}>
        {boundField('start')}
        <EText style={styles.subTitle}>{t('rangeSeparator')}</EText>
        {boundField('end')}
      </View>
    </View>
  );
}
