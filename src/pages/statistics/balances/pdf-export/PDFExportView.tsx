/*
 * Draws an `ExportForm` as a column of rows above an export button and sends the user's input back
 * to it. `Row` picks the control by the type of the row, and its input goes to `setDate` or
 * `choose` under the key of the row. The store then offers new rows, the observer renders again,
 * and the button follows `canExport`.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { DropDownBase, type DropDownHandle } from '@client/ui/drop-down/dropDownBase';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { ValueText } from '@client/vek-component/form-edit-cell/ValueText';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ChoiceMark } from '@/components/choice-mark/ChoiceMark';
import { FootBar } from '@/components/foot-bar/FootBar';
import { DatePickerCell } from '@/components/form-edit/DatePickerCell';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { checkedOption, type ExportForm, type ExportRow } from './ExportForm';

interface PDFExportViewProps {
  store: ExportForm;
  onExportClick(): void;
}

/** The form of a statement export, with its button. */
export const PDFExportView = observer(function PDFExportView({ store, onExportClick }: PDFExportViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(gettyles);
  return (
    <>
      <ScrollView contentContainerStyle={styles.rows}>
        {store.rows.map((row) => (
          <View key={row.key} style={styles.row} testID={`export_${row.key}`}>
            <Row store={store} row={row} />
          </View>
        ))}
      </ScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('export')} disabled={!store.canExport} onPress={onExportClick} />
      </FootBar>
    </>
  );
});

/**
 * Not an observer itself: it is drawn again when the parent sees new `store.rows`. A store must
 * therefore replace a changed row instead of editing it in place.
 */
function Row({ store, row }: { store: ExportForm; row: ExportRow }) {
  const { t } = useTranslation();
  const styles = useStyles(gettyles);
  const { key, title, type, value, isRequired, dataSource } = row;
  // Undefined while nothing is checked, in which case the dropdown shows its placeholder.
  const chosen = checkedOption(dataSource);
  // Lets a tap on the title open the list, too. As a hook, it has to stay above the returns for
  // the single types.
  const list = useRef<DropDownHandle>(null);

  function setDate(date: string) {
    const dates = store.rows.filter((one) => one.type === 'date');
    // Puts the new date in the place of this row's old one and keeps the other. With a period from
    // the 5th to the 10th, picking the 12th as the start gives 12th to 10th, so a message appears
    // and the store keeps the 5th. The dates are compared as text, which needs a format that sorts
    // by time.
    const [start = '', end = ''] = dates.map((one) => (one.key === key ? date : one.value));
    // Equal dates pass as a period of one day, and without an end each start is accepted.
    if (end && start > end) toast.show(t('startDateAfterEndDate'));
    else store.setDate(key, date);
  }

  if (type === 'date')
    return <DatePickerCell title={title} value={value} isRequired={isRequired} onChange={setDate} />;
  // The list reports a position, which is turned back into a key, so the titles must keep the
  // order of `dataSource`.
  if (type === 'dropdown') {
    return (
      <FormEditCell
        title={title}
        isRequired={isRequired}
        onTitleClick={() => list.current?.open()}
        value={
          <DropDownBase
            ref={list}
            options={dataSource.map((option) => option.title)}
            style={styles.dropDown}
            testID={`drop_down_${key}`}
            onSelect={(index) => store.choose(key, dataSource[index]!.key)}
          >
            <ValueText text={chosen?.title ?? ''} placeholder={t('selectPrefix')} numberOfLines={2} />
          </DropDownBase>
        }
      />
    );
  }
  // The options lie side by side, so there is no list to open and the arrow is hidden.
  return (
    <FormEditCell
      title={title}
      isRequired={isRequired}
      arrowHidden
      value={
        <View role="radiogroup" aria-label={title} style={styles.choices}>
          {dataSource.map((option) => (
            <ChoiceMark
              key={option.key}
              label={option.title}
              checked={option.checked}
              onPress={() => store.choose(key, option.key)}
            />
          ))}
        </View>
      }
    />
  );
}

const gettyles = ({ colors }: Theme) =>
  StyleSheet.create({
    rows: { ...pageColumn, paddingVertical: 8 },
    row: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    dropDown: { flex: 1, flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch' },
    choices: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 20 },
  });
