/*
 * Shows a dialog with an amount field for each pay way and hands the corrected amounts back to the
 * form. `showCorrectPayments` opens it with the amounts received, or with `meant` if the pay
 * fields hold the correction. Typing and moving amounts change only the dialog's own texts.
 * Confirming checks these texts, asks the user if a sign has turned or the sum has changed, and
 * only then calls `correctPayments` and closes. Cancelling closes without touching the form.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { DialogCard } from '@client/base/dialogs/DialogCard';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { signedNumberKeyboard } from '@client/platform/keyboard';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillType } from '../../BillType';
import { isPurchaseKind } from '../../goods/billKinds';
import type { BillFormItem } from '../../items/billFormItem';
import type { PayAmounts } from '../../money/payDecision';
import { sumAmounts } from '../../money/payFill';
import { BalancePayItemKey, isPaidAtOnce, isPayAmountText } from '../../money/payWays';
import { earlierLabel } from '../../money/receivedOn';
import { PayRow, usePayFieldStyles } from './PayRow';

/** A form whose saved bill has received money before. */
export interface CorrectedForm {
  readonly billType: BillType;
  readonly payItems: readonly BillFormItem[];
  readonly payment: {
    readonly received: PayAmounts;
    /** The same after a correction by what was entered in the pay fields. */
    readonly meant: PayAmounts;
  };
  readonly bizParamStore: Pick<BizParamsStore, 'moneyText'>;
  /**
   * `amounts` is the dialog's whole map, with unchanged amounts and pay ways that have no row, not
   * just the differences.
   */
  correctPayments(amounts: PayAmounts, options: { dropsEntered: boolean }): void;
}

interface CorrectPaymentsOptions {
  /** What was entered in the pay fields is the correction, and leaves them with "Confirm". */
  takesEntered?: boolean;
}

interface CorrectPaymentsDialogProps extends CorrectPaymentsOptions {
  form: CorrectedForm;
  onClose(): void;
}

/** One plain amount for each pay way that has received money, or can receive it at once. */
function CorrectPaymentsDialog({ form, takesEntered = false, onClose }: CorrectPaymentsDialogProps) {
  const { received, meant } = form.payment;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const field = usePayFieldStyles();
  // Filled once, when the dialog opens. The amounts stay texts, so a field shows what was typed,
  // and they become numbers only for sums and comparisons.
  const [texts, setTexts] = useState<ReadonlyMap<string, string>>(
    new Map([...(takesEntered ? meant : received)].map(([key, amount]) => [key, String(amount)])),
  );
  // The balance has no row even if it has received money; its amount stays in `texts` and goes
  // back unchanged. A pay way that is not paid at once is listed only if it has received
  // something, and its field is read-only.
  const items = form.payItems.filter(
    ({ key }) => key !== BalancePayItemKey && (isPaidAtOnce(key) || received.has(key)),
  );
  const label = t(earlierLabel(form.billType));
  const money = (amount: number) => form.bizParamStore.moneyText(amount);
  const before = sumAmounts(received);
  // Adds up the map and not the rows, so amounts without a row count as well.
  const sum = decimalMath.plus(0, ...[...texts.values()].map(numberOf));
  // The service keeps payments by code, and what a logistics company has paid over.
  const isFixed = ({ key, disabled }: BillFormItem) => disabled || !isPaidAtOnce(key);

  function type(key: string, text: string) {
    // A refused text never reaches the state, so the field keeps its last accepted one. The map is
    // copied because React would skip the update for the same object.
    if (isPayAmountText(text)) setTexts(new Map(texts).set(key, text));
    else toast.show(t('enterValidAmount'));
  }

  /** Moves the one amount in use. */
  function tap({ key }: BillFormItem) {
    const [source, ...others] = items.filter((item) => !isFixed(item) && numberOf(texts.get(item.key)));
    // With two amounts in use it is open which one to move, so the tap does nothing. A target that
    // passes here holds no amount, since it would otherwise be among `others`; nothing is
    // overwritten.
    if (!source || others.length || source.key === key) return;
    // With 100 on one pay way, a tap on another gives that one 100 and empties the first; the sum
    // stays 100.
    setTexts(new Map(texts).set(key, texts.get(source.key) ?? '').set(source.key, ''));
  }

  /** The amounts whose sign has turned. Money that was paid back is easily typed without its minus. */
  const turned = () =>
    items.flatMap(({ key, title }) => {
      const [earlier, amount] = [received.get(key) ?? 0, numberOf(texts.get(key))];
      // Only opposite signs give a negative product: -50 and 50 give -2500. A change from or to 0
      // does not count as a turn and is left to the comparison of sums in `confirm`.
      if (earlier * amount >= 0) return [];
      // The sign and the kind of bill choose the text together. From -50 to 50, a purchase reads
      // "received becomes paid", any other bill "paid becomes received".
      const isNowPositive = amount > 0;
      // For a purchase, a positive amount was paid.
      const text =
        isNowPositive === isPurchaseKind(form.billType) ? 'receivedBecomesPaid' : 'paidBecomesReceived';
      // The amounts go in without their signs, as the text itself names the direction.
      const value = t(text, { before: money(Math.abs(earlier)), after: money(Math.abs(amount)) });
      return t('labelValue', { label: title, value });
    });

  async function confirm() {
    // One unclear comma stops the whole correction, and the dialog stays open with its texts.
    if ([...texts.values()].some(hasUnclearComma)) return toast.show(t('enterValidAmount'));
    const changes = turned();
    // The sum is mentioned only if no sign has turned. Moving 100 to an unused pay way changes
    // neither, so no question is asked.
    if (!changes.length && sum !== before) {
      changes.push(t('labelValue', { label, value: `${money(before)} → ${money(sum)}` }));
    }
    // The question is awaited before anything is written, so a refusal leaves the form as it was
    // and the dialog open.
    if (changes.length && !(await askToConfirm(changes.join('\n')))) return;
    form.correctPayments(new Map([...texts].map(([key, text]) => [key, numberOf(text)])), {
      dropsEntered: takesEntered,
    });
    onClose();
  }

  return (
    <DialogCard
      title={label}
      buttons={[
        { title: t('cancel'), onPress: onClose },
        { title: t('confirm'), main: true, onPress: confirm },
      ]}
    >
      <ScrollView testID="correct-payments" keyboardShouldPersistTaps="handled">
        {items.map((item) => (
          <PayRow
            key={item.key}
            title={item.title}
            onTitlePress={isFixed(item) ? undefined : () => tap(item)}
            amount={
              <ETextInput
                testID={`received_${item.key}`}
                aria-label={item.title}
                value={texts.get(item.key) ?? ''}
                placeholder="0"
                editable={!isFixed(item)}
                keyboardType={signedNumberKeyboard()}
                selectTextOnFocus
                style={[field.box, field.amount, styles.input]}
                onChangeText={(text) => type(item.key, text)}
              />
            }
          />
        ))}
      </ScrollView>
      <PayRow title={t('total')} amount={<EText style={[field.amount, styles.sum]}>{money(sum)}</EText>} />
    </DialogCard>
  );
}

/** Lets the user correct what a saved bill has received before. */
export function showCorrectPayments(form: CorrectedForm, options: CorrectPaymentsOptions = {}): void {
  // `onClose` reads `dialog` only when it is called, after `show` has returned and the constant is
  // set.
  const dialog = modalPortal.show(
    <CorrectPaymentsDialog {...options} form={form} onClose={() => dialog.hide()} />,
    { maskClosable: false },
  );
}

const getStyles = ({ fonts }: Theme) =>
  StyleSheet.create({
    input: { width: 104, paddingVertical: 0, outlineWidth: 0 },
    sum: { fontWeight: '600', fontSize: fonts.sizeSum, paddingHorizontal: 8 },
  });
