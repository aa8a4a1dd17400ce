import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { Switch } from '@client/ui/switch/Switch';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { InputValidatorType } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode } from 'react';
import { type BlurEvent, Pressable, StyleSheet, View } from 'react-native';
import { CopyButton } from '@/components/form-edit/cells/CellButtons';
import { cellPropsOf } from '@/components/form-edit/cells/FormCellProps';
import { DatePickerCell } from '@/components/form-edit/DatePickerCell';
import { openScanner } from '@/core/scan/openScanner';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type BillFormItem, BillFormItemType, itemText, sameValue } from '../../items/billFormItem';
import { AttachmentCell } from './AttachmentCell';
import { ColorTagCell } from './ColorTagCell';

export interface BillFormEditViewProps {
  /** The visible items of one section. */
  items: readonly BillFormItem[];
  /**
   * Called for items without a `handler`. A press passes the item. Typing, scanning, switching and a change of
   * pictures pass a copy that holds the new value.
   */
  onItemClick?(item: BillFormItem, index: number): void;
  onInputBlur?(event: BlurEvent, item: BillFormItem): void;
  onDateValueChange?(value: string, item: BillFormItem): void;
  onTextAreaInput?(text: string, item: BillFormItem): void;
  onTextAreaBlur?(item: BillFormItem): void;
  /** Opens the address book for a text area; nothing for one that is only typed. */
  textAreaPicker?(item: BillFormItem): (() => void) | undefined;
  renderDiyItem?(item: BillFormItem): ReactNode;
  /** Rendered at the end of a `choose` item's row. */
  renderChooseExtra?(item: BillFormItem): ReactNode;
  /** The bill discount may be above 1. */
  discoThanOneOpen?: boolean;
}

interface CellProps extends Omit<BillFormEditViewProps, 'items'> {
  item: BillFormItem;
  report(item: BillFormItem): void;
}

/** One section of a bill's form items. It holds no data: every change goes to the caller at once. */
export const BillFormEditView = observer(function BillFormEditView({
  items,
  ...props
}: BillFormEditViewProps) {
  const styles = useStyles(getStyles);
  const { isCheckAccount } = useGlobalData(UserStore);
  return (
    <View style={styles.section}>
      {items.map((item, index) =>
        isCheckAccount && item.type === BillFormItemType.imagePicker ? null : (
          <Fragment key={item.key}>
            {index > 0 && <DividerLineH style={styles.divider} />}
            <ItemCell
              {...props}
              item={item}
              report={(changed) =>
                item.handler ? item.handler(changed) : props.onItemClick?.(changed, index)
              }
            />
          </Fragment>
        ),
      )}
    </View>
  );
});

/** Disabled fields have no placeholder, because it asks for input. */
const placeholderOf = ({ disabled, placeholder }: BillFormItem) => (disabled ? undefined : placeholder);

const ItemCell = observer(function ItemCell(props: CellProps) {
  const { item, report } = props;
  const { title, disabled, isRequired } = item;
  const styles = useStyles(getStyles);
  const cell = { title, placeholder: placeholderOf(item), disabled, isRequired, warpStyle: styles.cell };
  const text = itemText(item);

  switch (item.type) {
    case BillFormItemType.input:
    case BillFormItemType.inputScan:
      return <InputItem {...props} />;
    case BillFormItemType.textAreaLabel:
      return <TextAreaItem {...props} />;
    case BillFormItemType.imagePicker:
      return <AttachmentCell item={item} onChange={report} />;
    case BillFormItemType.diy:
      return props.renderDiyItem?.(item) ?? null;
    case BillFormItemType.date:
      return (
        <DatePickerCell {...cell} value={text} onChange={(date) => props.onDateValueChange?.(date, item)} />
      );
    case BillFormItemType.tag:
      return (
        <ColorTagCell
          {...cell}
          value={Array.isArray(item.value) ? item.value : []}
          onClick={() => report(item)}
        />
      );
    case BillFormItemType.switch:
      return (
        <FormEditCell
          {...cell}
          arrowHidden
          value={
            <Switch
              aria-label={title}
              value={text === '1'}
              disabled={disabled}
              onChange={(isOn) => report({ ...item, ...sameValue(isOn ? '1' : '0') })}
            />
          }
        />
      );
    case BillFormItemType.choose:
      return (
        <View style={styles.row}>
          <FormEditCell
            {...cell}
            warpStyle={[styles.cell, styles.grow]}
            testID={`item_${item.key}`}
            value={text}
            multiline={item.multiline}
            arrowHidden={item.arrowHidden}
            subTitle={item.subTitle}
            subTitleBoxStyle={styles.note}
            subTitleStlye={item.customerSubInfoObj?.balanceFlag && styles.danger}
            onItemClick={() => report(item)}
          />
          {props.renderChooseExtra?.(item)}
        </View>
      );
  }
});

const InputItem = observer(function InputItem({ item, report, ...props }: CellProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const text = itemText(item);
  const isDiscount = item.key === 'maindiscount' && !props.discoThanOneOpen;

  function take(value: string) {
    if (item.valueCheckProcessHandler?.(value) ?? true) report({ ...item, value });
  }
  const scan = () => openScanner(take, 'barcode');

  return (
    <View style={styles.row}>
      <FormEditCell
        type="input"
        testID={`item_${item.key}`}
        warpStyle={[styles.cell, styles.grow]}
        {...cellPropsOf(item)}
        placeholder={placeholderOf(item)}
        value={text}
        multiline={item.multiline}
        keyboardType={item.keyboardType}
        autoCorrect={!item.takesCodes}
        validatorType={isDiscount ? InputValidatorType.zeroToOne : undefined}
        subTitle={item.needCopy && text ? <CopyButton text={text} /> : item.subTitle}
        onInput={take}
        onInputBlur={(event) => props.onInputBlur?.(event, item)}
      />
      {item.type === BillFormItemType.inputScan && !item.disabled && (
        <HeaderIcon name="scan" label={t('_scan.title')} color={colors.primaryThemeColor} onPress={scan} />
      )}
    </View>
  );
});

const TextAreaItem = observer(function TextAreaItem(props: CellProps) {
  const { item, onTextAreaInput, onTextAreaBlur } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const pick = props.textAreaPicker?.(item);
  return (
    <View style={styles.area}>
      <View style={styles.row}>
        <EText style={[styles.title, styles.grow]}>
          {item.title}
          {item.isRequired && <EText style={styles.danger}>*</EText>}
        </EText>
        {pick && (
          <Pressable role="button" hitSlop={12} onPress={pick}>
            <EText style={styles.link}>{t('addressBook')}</EText>
          </Pressable>
        )}
      </View>
      <ETextInput
        multiline
        aria-label={item.title}
        editable={!item.disabled}
        value={itemText(item)}
        placeholder={placeholderOf(item)}
        style={styles.areaInput}
        onChangeText={(text) => onTextAreaInput?.(text, item)}
        onBlur={() => onTextAreaBlur?.(item)}
      />
    </View>
  );
});

const getStyles = ({ colors, fonts, list, radius, space }: Theme) =>
  StyleSheet.create({
    section: { backgroundColor: colors.primaryBackgroundColor },
    divider: { marginHorizontal: space.hSpacingSm },
    row: { flexDirection: 'row', alignItems: 'center' },
    grow: { flex: 1 },
    cell: { minHeight: list.listHeightSm },
    note: { width: '100%', minHeight: 0, marginTop: -6, paddingBottom: 4 },
    link: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    danger: { color: colors.dangerColor },
    title: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    area: { padding: space.hSpacingSm, gap: 6 },
    areaInput: {
      height: 80,
      padding: 8,
      textAlignVertical: 'top',
      borderRadius: radius.radiusXs,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
  });
