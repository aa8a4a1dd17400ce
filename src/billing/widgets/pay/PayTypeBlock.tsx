import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo, useRef } from 'react';
import { Keyboard, StyleSheet, type TextInput, View } from 'react-native';
import { type BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type BillFormItem, BillFormItemType, itemText, sameValue } from '../../items/billFormItem';
import { AccountBanksSvc } from '../../money/AccountBanksSvc';
import { amountText } from '../../money/amountText';
import { isPayAmountText } from '../../money/payWays';
import type { SettlementRouteParams } from '../../save/showSettlementPanel';
import { EarlierPayments } from './EarlierPayments';
import { PayAccountChooser, useAccountNaming } from './PayAccountChooser';
import { PayAmountButton, PayRow, usePayFieldStyles } from './PayRow';
import { UnpaidButton } from './UnpaidButton';

interface PayTypeBlockProps {
  store: {
    bizParamsStore: BizParamsStore;
    /** The item whose amount is being typed; -1 for none. */
    currentFocusIndex: number;
    setCurrentFocusIndex(index: number): void;
  };
  params: Pick<
    SettlementRouteParams,
    | 'payItems'
    | 'earlier'
    | 'balancePayItem'
    | 'billType'
    | 'closePanel'
    | 'completeHandler'
    | 'handleUnPay'
    | 'onFormItemTitleClick'
    | 'onFormItemValueClick'
    | 'selectFormItemAccountAtIndex'
  >;
  title?: string;
  /** A press on the title also fills an item whose amount may not be typed. */
  fillsDisabledItems?: boolean;
}

/** One row per pay way, with its account and amount, then the customer's stored value. */
export const PayTypeBlock = observer(function PayTypeBlock({
  store,
  params,
  title,
  fillsDisabledItems,
}: PayTypeBlockProps) {
  const { payItems, earlier, balancePayItem, billType, closePanel } = params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const field = usePayFieldStyles();
  const naming = useAccountNaming();
  const inputs = useRef<(TextInput | null)[]>([]);
  /** The hidden amount over which the user or a scanner is typing. */
  const hiddenAmount = useRef<string>(undefined);
  const banks = useMemo(() => {
    const service = container.resolve(AccountBanksSvc);
    service.setBillType(billType);
    return service;
  }, [billType]);

  function changeAmount(item: BillFormItem, typed: string) {
    if (isHidden(item)) hiddenAmount.current = itemText(item);
    // The field of a hidden amount is empty, and is again once a scanned code has left it.
    const isTakenBack = typed === '' && hiddenAmount.current !== undefined;
    const text = isTakenBack ? (hiddenAmount.current ?? '') : typed;
    if (!isPayAmountText(text)) return toast.show(t('enterValidAmount'));
    if (hasUnclearComma(text)) toast.show(t('enterValidAmount'));
    kwlog(`手动输入 ${item.key}=${text}`);
    const refusal = runInAction(() => {
      const refused = params.completeHandler(item.key, sameValue(text));
      if (!refused) item.typedText = isTakenBack ? undefined : itemText(item);
      return refused;
    });
    if (!refusal) return;
    Keyboard.dismiss();
    alertHelper.alert(refusal.errorMsg);
  }

  function finishInput(index: number) {
    const next = payItems.findIndex((item, at) => at > index && !item.disabled && inputs.current[at]);
    if (next >= 0) return inputs.current[next]?.focus();
    Keyboard.dismiss();
    store.setCurrentFocusIndex(-1);
  }

  /** Without the right to amounts, users see only what they have typed. An open rest of 0 would tell the total, too. */
  const isHidden = (item: BillFormItem) =>
    !store.bizParamsStore.isShowMoney() &&
    item.typedText !== itemText(item) &&
    (item.takesRest || !['', '0'].includes(itemText(item)));

  function renderAmount(item: BillFormItem, index: number) {
    const hidden = isHidden(item);
    if (item.type === BillFormItemType.choose) {
      const openEditor = () => {
        // The editor is a page, which the panel would cover. The form shows the panel again afterwards.
        closePanel?.();
        params.onFormItemValueClick?.(item);
      };
      return <PayAmountButton item={item} isHidden={hidden} onPress={openEditor} />;
    }
    return (
      <ETextInput
        ref={(input) => {
          inputs.current[index] = input;
        }}
        testID={`amount_${item.key}`}
        aria-label={item.title}
        value={hidden ? '' : itemText(item)}
        placeholder={hidden ? HIDDEN_MONEY : '0'}
        editable={!item.disabled}
        keyboardType="numeric"
        returnKeyType={index < payItems.length - 1 ? 'next' : 'done'}
        submitBehavior="submit"
        blurOnSubmit={false}
        selectTextOnFocus
        style={[field.box, field.amount, styles.input, store.currentFocusIndex === index && styles.focused]}
        onFocus={() => {
          hiddenAmount.current = undefined;
          store.setCurrentFocusIndex(index);
        }}
        onBlur={() => store.currentFocusIndex === index && store.setCurrentFocusIndex(-1)}
        onChangeText={(text) => changeAmount(item, text)}
        onSubmitEditing={() => finishInput(index)}
      />
    );
  }

  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <EText role="heading" style={styles.heading}>
          {title ?? t('paymentMethod')}
        </EText>
        {closePanel ? (
          !earlier?.isSettled && <EText style={styles.hint}>{t('tapMethodToFillAmount')}</EText>
        ) : (
          <UnpaidButton onPress={params.handleUnPay} />
        )}
      </View>
      {earlier && <EarlierPayments form={earlier} />}
      {payItems.map((item, index) => (
        <PayRow
          key={item.key}
          title={item.title}
          onTitlePress={
            item.disabled && !fillsDisabledItems ? undefined : () => params.onFormItemTitleClick(item)
          }
          amount={renderAmount(item, index)}
        >
          <PayAccountChooser
            item={item}
            accounts={banks.accountsFor(item.key)}
            naming={naming}
            onSelect={(accountIndex) => params.selectFormItemAccountAtIndex(item, accountIndex)}
          />
        </PayRow>
      ))}
      {balancePayItem && (
        <PayRow
          title={balancePayItem.title}
          onTitlePress={() => params.onFormItemTitleClick(balancePayItem)}
          amount={
            <EText testID={`amount_${balancePayItem.key}`} style={[field.amount, styles.storedValue]}>
              {amountText(itemText(balancePayItem), store.bizParamsStore)}
            </EText>
          }
        />
      )}
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: {
      marginTop: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: {
      minHeight: 40,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
    },
    heading: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    hint: { flexShrink: 1, textAlign: 'right', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    input: {
      width: 104,
      paddingVertical: 0,
      borderWidth: 1,
      borderColor: colors.transparent,
      outlineWidth: 0,
    },
    focused: { borderColor: colors.primaryThemeColor },
    storedValue: { paddingHorizontal: 9 },
  });
