import { DialogCard } from '@client/base/dialogs/DialogCard';
import { DialogField } from '@client/base/dialogs/InputCard';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { signedNumberKeyboard } from '@client/platform/keyboard';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { usesPurchasePrice } from '../../goods/billKinds';
import { inputVerify } from '../../line-editor/LineEditor';
import type { BatchAction } from './batchActions';
import type { ModifyPriceModalStore } from './ModifyPriceModalStore';
import { SwichMode } from './SwichMode';

interface BatchValueDialogProps {
  store: ModifyPriceModalStore;
  action: BatchAction;
  onClose(): void;
}

/**
 * Asks for the value of a batch and applies it. Only a replaced quantity may be negative. A minus before a value to add
 * chooses to subtract it.
 */
export const BatchValueDialog = observer(function BatchValueDialog(props: BatchValueDialogProps) {
  const { store, action, onClose } = props;
  const { actionType } = action;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [text, setText] = useState('');
  const bill = store.saleBillStore;
  const isPrice = actionType === 'replacePrice' || actionType === 'opPrice';
  const isDiscount = actionType === 'replaceDiscount';
  const directions = store.directionsOf(actionType);
  const offersTypes = actionType === 'replacePrice' && !usesPurchasePrice(bill?.billType);
  const priceTypes = (offersTypes && bill?.priceTypeItemOptions) || [];

  function type(typed: string) {
    const lower = typed.startsWith('-') && directions?.[1];
    if (lower) store.setActiveKey(lower.key);
    const value = lower ? typed.slice(1) : typed;
    if (inputVerify(value)) setText(value);
  }

  function confirm() {
    if (!numberUtil.isNumber(text)) return toast.show(t('enterNumber'));
    const value = Number(text);
    if (isDiscount && value <= 0) return toast.show(t('discountMustBeAboveZero'));
    if (actionType !== 'replaceNum' && value < 0) return toast.show(t('enterValidAmount'));
    if (isDiscount && value > 1 && !bill?.discoThanOneOpen) return toast.show(t('enterNumberZeroToOne'));

    const change = { isReplace: !directions, num: store.activeKey === directions?.[1]?.key ? -value : value };
    if (isDiscount) store.batchModifyDiscount({ discount: value });
    else if (isPrice) store.batchModifyPrice(change);
    else store.batchModifyNum(change);
    onClose();
  }

  return (
    <DialogCard
      title={action.title}
      buttons={[
        { title: t('cancel'), onPress: onClose },
        { title: t('confirm'), main: true, onPress: confirm },
      ]}
    >
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <SwichMode
          options={directions}
          activeKey={store.activeKey}
          onChange={(key) => store.setActiveKey(key)}
        />
        <DialogField
          testID="batch_value"
          value={text}
          placeholder={
            isDiscount ? t('discountHint') : t('inputOne', { name: isPrice ? t('price') : t('num') })
          }
          keyboardType={actionType === 'replaceNum' ? signedNumberKeyboard() : 'numeric'}
          onChangeText={type}
          onSubmitEditing={confirm}
        />
        {priceTypes.length > 0 && <EText style={styles.caption}>{t('priceType')}</EText>}
        <SwichMode
          options={priceTypes.map(({ sid, name }) => ({ key: String(sid), title: name }))}
          onChange={(sid) => store.bathModifyPriceByPriceType(sid).then(onClose)}
        />
      </ScrollView>
    </DialogCard>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    body: { gap: 10 },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
