/*
 * Renders a statement's settings from the store's sections, with optional buttons at the foot.
 * `Row` turns each row's type into a cell: a picker, a drop-down, a date or a group of choices.
 * Edits go to the store, and the observers render again from it, so the form keeps no copy of the
 * values. Some keys, such as `type`, `target` and the two dates, get treatment of their own, so
 * renaming one in the store affects this form.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button, type ButtonProps } from '@/components/button/Button';
import { ChoiceMark } from '@/components/choice-mark/ChoiceMark';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { DropDownItemCell } from '@/components/form-edit/cells/DropDownItemCell';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { DatePickerCell } from '@/components/form-edit/DatePickerCell';
import { FormItemType } from '@/components/form-edit/formItem';
import type { Customer } from '@/core/database/entities/Customer';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { DateDisplayView } from './DateDisplayView';
import type { StatementRow, StatementsStore } from './StatementsStore';
import { StatementsStoreClassic } from './StatementsStoreClassic';

interface StatementFormProps {
  store: StatementsStore;
  open: OpenRoute;
  /** Shows the two dates as one block with quick ranges. */
  hasRangePicker?: boolean;
  /** Called once the page of export templates has been opened. */
  onLeave?(): void;
  /** Called when that page closes. */
  onReturn?(): void;
  buttons?: readonly ButtonProps[];
}

/** The rows and the foot bar of all statement views. */
export const StatementForm = observer(function StatementForm({ buttons, ...props }: StatementFormProps) {
  const styles = useStyles(getStyles);
  // With the range picker, the `prodate1` row shows both dates, so `prodate2` would repeat the
  // end.
  const isShown = ({ hidden, key }: StatementRow) => !hidden && !(props.hasRangePicker && key === 'prodate2');
  // Hidden rows are filtered out before the index is used, so the first visible row of a section
  // has no divider above it. The button style comes after the spread and thus replaces a `style`
  // in the button's own props.
  return (
    <View style={styles.form}>
      <ScrollView contentContainerStyle={[styles.column, styles.sections]}>
        {props.store.sections.map(({ groupName, data }) => (
          <View key={groupName}>
            {data.filter(isShown).map((row, index) => (
              <View key={row.key} testID={`statement_${row.key}`}>
                {index > 0 && <DividerLineH />}
                <Row {...props} row={row} />
              </View>
            ))}
          </View>
        ))}
      </ScrollView>
      {buttons && (
        <FootBar>
          <View style={[styles.column, styles.buttons]}>
            {buttons.map((button) => (
              <Button
                key={button.text}
                {...button}
                style={button.kind === 'main' ? styles.mainButton : styles.button}
              />
            ))}
          </View>
        </FootBar>
      )}
    </View>
  );
});

const Row = observer(function Row({
  row,
  store,
  open,
  hasRangePicker,
  onLeave,
  onReturn,
}: StatementFormProps & { row: Readonly<StatementRow> }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { key = '', title, placeholder, isRequired } = row;
  const cell = { title, placeholder, isRequired, value: textOf(row.value) };

  function pickUnit() {
    // `customerid` opens the customer picker and any other key that gets here the provider picker.
    // Closing without a pick leaves `unit` undefined and the row as it was. `value` is the text
    // shown and `paramValue` the id behind it.
    openEntityPicker(open, key === 'customerid' ? 'CustomerSelect' : 'ProviderSelect', {
      completeHanlder([unit]: PickerRow<Customer>[]) {
        if (unit)
          store.updateItemPropsForKey(key, {
            value: unit.originData?.name ?? unit.title,
            paramValue: unit.id,
          });
      },
    });
  }

  // `onLeave` runs right after the page opens, so a sheet holding this form may be gone by the
  // time a template is picked. The handler still works because it writes to the store, not to this
  // component.
  function chooseExportModule() {
    open('CustomerExportSetting', {
      checkedKey: row._key,
      completeHanlder([template]) {
        // An empty list means the page closed without a choice: the template stays, but `onReturn`
        // is still called.
        if (template) store.chooseTemplate(template);
        onReturn?.();
      },
    });
    onLeave?.();
  }

  function choose(value: number) {
    // Choices other than the type concern `StatementsStoreClassic`; with another store such a
    // press does nothing.
    if (key === 'type') store.selectType(value);
    else if (store instanceof StatementsStoreClassic) void store.updateImageValue(value);
  }

  switch (row.type) {
    // Among the rows that open a page, `target` leads to the export templates, and the others pick
    // a customer or provider.
    case FormItemType.push:
      return <FormEditCell {...cell} onItemClick={key === 'target' ? chooseExportModule : pickUnit} />;
    case FormItemType.dropDown:
      return <DropDownItemCell item={row} store={store} />;
    case FormItemType.date:
      // The range picker sends both ends in one call and has already refused reversed dates
      // entered by hand. The single cell sends one date under its own key, and a falsy result from
      // `setDates` means it was refused, which the toast tells the user.
      return hasRangePicker ? (
        <DateDisplayView
          date={{ start: store.textOfRow('prodate1'), end: store.textOfRow('prodate2') }}
          onConfirm={({ start, end }) =>
            store.setDates({
              prodate1: dateUtil.stringFromDate(start),
              prodate2: dateUtil.stringFromDate(end),
            })
          }
        />
      ) : (
        <DatePickerCell
          {...cell}
          onChange={(date) => store.setDates({ [key]: date }) || toast.show(t('startDateAfterEndDate'))}
        />
      );
    default: {
      // `Number` is needed for the strict comparison with the option values: a `paramValue` of '1'
      // becomes 1 and checks the option 1. A missing one becomes NaN, which equals no option, so
      // nothing is checked.
      const chosen = key === 'type' ? store.selectedType : Number(row.paramValue);
      const choices = row.options?.map(({ label, value }) => (
        <ChoiceMark key={value} label={label} checked={value === chosen} onPress={() => choose(value)} />
      ));
      return (
        <FormEditCell
          {...cell}
          arrowHidden
          value={
            <View role="radiogroup" aria-label={title} style={styles.choices}>
              {choices}
            </View>
          }
        />
      );
    }
  }
});

/**
 * The flex values share out the width of the foot bar. With one main and two other buttons, the
 * main one gets 1.9 of 3.9 parts, about 49 percent of what the gaps leave.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    form: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: pageColumn,
    sections: { gap: 8, paddingVertical: 8 },
    // The main button has the longest text, and three stacked buttons would fill much of a sheet.
    buttons: { flexDirection: 'row', gap: 10 },
    button: { flex: 1 },
    mainButton: { flex: 1.9 },
    choices: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 20 },
  });
