/*
 * Builds three form items from the payment's store and writes each edit back through setNotes. The
 * form holds no state of its own here: a changed store value renders the observer again with new
 * items.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { BillFormItemType, getFormItem } from '@/billing/items/billFormItem';
import { BillFormEditView } from '@/billing/widgets/form/BillFormEditView';
import type { CollectPaymentStore } from './CollectPaymentStore';

/** The payment's date, note and pictures. */
export const NoteBlock = observer(function NoteBlock({ store }: { store: CollectPaymentStore }) {
  const { t } = useTranslation();
  // An empty payDate is displayed as the current date, but that date isn't written to the store by
  // rendering; it gets there only when the form reports a date.
  const items = [
    getFormItem({
      key: 'payDate',
      type: BillFormItemType.date,
      title: t('_collect.payDate'),
      value: store.payDate || dateUtil.currentDate(),
    }),
    getFormItem({
      key: 'payRemark',
      type: BillFormItemType.textAreaLabel,
      title: t('remark'),
      placeholder: t('inputOne', { name: t('remark') }),
      value: store.remark,
    }),
    getFormItem({
      key: 'payFileId',
      type: BillFormItemType.imagePicker,
      title: t('payFile'),
      value: store.fileIds,
      paramValue: store.fileIds,
    }),
  ];
  // Each handler passes setNotes just the one field that was edited. The pictures arrive as
  // paramValue and are stored as text.
  return (
    <View style={styles.block}>
      <BillFormEditView
        items={items}
        onDateValueChange={(payDate) => store.setNotes({ payDate })}
        onTextAreaInput={(remark) => store.setNotes({ remark })}
        // Only the pictures are reported here.
        onItemClick={({ paramValue }) => store.setNotes({ fileIds: String(paramValue) })}
      />
    </View>
  );
});

const styles = StyleSheet.create({ block: { marginTop: 8 } });
