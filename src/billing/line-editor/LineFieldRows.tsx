import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { codesLeaveField } from '@client/platform/handheld-scanner/codesLeaveField';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { LineEditor } from './LineEditor';
import { type FieldKey, isQuantity, type LineField } from './lineFields';

const AMOUNTS: readonly FieldKey[] = ['price', 'realprice', 'total'];

interface LineFieldRowsProps {
  editor: LineEditor;
  /** An editable discount of 1 stands behind a link. */
  foldsDiscount?: boolean;
}

/** One row per shown field. The real price is shown only while it differs from the price by a discount. */
export const LineFieldRows = observer(function LineFieldRows({ editor, foldsDiscount }: LineFieldRowsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [isDiscountOpen, setDiscountOpen] = useState(!foldsDiscount);
  const isDiscounted = numberOf(editor.field('discount')?.value) !== 1;
  if (isDiscounted && !isDiscountOpen) setDiscountOpen(true);

  const renderField = (field: LineField) => {
    if (field.key === 'rem') return <RemarkRow editor={editor} field={field} />;
    if (field.key !== 'discount' || !field.editable || isDiscountOpen)
      return <NumberRow editor={editor} field={field} />;
    return (
      <View style={styles.link}>
        <HeaderWord text={t('setLineDiscount')} onPress={() => setDiscountOpen(true)} />
      </View>
    );
  };

  return editor.fields
    .filter(({ key, hidden }) => !hidden && (key !== 'realprice' || isDiscounted))
    .map((field) => (
      <View key={field.key} style={styles.block}>
        <DividerLineH style={styles.divider} />
        {renderField(field)}
      </View>
    ));
});

interface RowProps {
  editor: LineEditor;
  field: LineField;
}

function NumberRow({ editor, field: { key, title, value, editable } }: RowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const params = useGlobalData(BizParamsStore);
  const moneySymbol = params.getMoneySymbol();
  const isAmount = AMOUNTS.includes(key);
  const hasSteps = isQuantity(key);
  const stepper = (step: 1 | -1) =>
    hasSteps && (
      <HeaderIcon
        name={step > 0 ? 'add' : 'minus'}
        label={`${title} ${step > 0 ? '+1' : '-1'}`}
        onPress={() => editor.symbolClick(step, key)}
      />
    );

  return (
    <View style={styles.row}>
      <EText numberOfLines={2} style={styles.title}>
        {title}
      </EText>
      {editable ? (
        <>
          {stepper(-1)}
          {isAmount && <EText style={styles.symbol}>{moneySymbol}</EText>}
          <ETextInput
            aria-label={title}
            testID={`line_${key}`}
            value={value}
            placeholder={key === 'discount' ? t('discountHint') : '0'}
            keyboardType="numeric"
            selectTextOnFocus
            style={[styles.field, styles.figure, { width: hasSteps ? 72 : 140 }]}
            onChangeText={(text) => editor.handleItemDidChanged(key, text.replace(moneySymbol, ''))}
          />
          {stepper(1)}
        </>
      ) : (
        <EText testID={`line_${key}`} style={[styles.figure, styles.fixed, key === 'total' && styles.total]}>
          {isAmount ? params.moneyText(value || 0) : numberUtil.toThousands(value || 0)}
        </EText>
      )}
    </View>
  );
}

function RemarkRow({ editor, field: { title, value, editable } }: RowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={styles.remark}>
      <EText style={styles.label}>{title}</EText>
      <ETextInput
        {...codesLeaveField}
        multiline
        aria-label={title}
        testID="line_rem"
        editable={editable}
        value={value}
        placeholder={t('lineNoteHint')}
        style={[styles.field, styles.remarkField]}
        onChangeText={(text) => editor.handleItemDidChanged('rem', text)}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts, list, radius, space }: Theme) =>
  StyleSheet.create({
    block: { backgroundColor: colors.primaryBackgroundColor },
    divider: { marginHorizontal: space.hSpacingSm },
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
    },
    link: { alignItems: 'flex-end' },
    label: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    title: { flex: 1, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    symbol: { marginRight: 6, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    field: {
      minHeight: 36,
      paddingHorizontal: 8,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    figure: {
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    fixed: { paddingRight: 8 },
    total: { fontSize: fonts.sizeSum, fontWeight: '600' },
    remark: { padding: space.hSpacingSm, gap: 6 },
    remarkField: {
      minHeight: 64,
      paddingVertical: 8,
      textAlignVertical: 'top',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
  });
