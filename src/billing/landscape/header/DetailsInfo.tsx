import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { DatePicker } from '@client/vek-component/date/DatePicker';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Staff } from '@/core/database/entities/Staff';
import { staffScope } from '@/core/params/userScopes';
import { ETextInput } from '@/theme/ETextInput';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillType } from '../../BillType';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import { type BillFormItem, itemText, sameValue } from '../../items/billFormItem';
import { CornerTag } from './CornerTag';
import { duoDetailsTopRowStyle, getStyles } from './headerStyles';

const REMARK_KEYS = ['remark', 'rem'];

export const isStaffFieldReadonly = (billType: BillType, isReadonly?: boolean): boolean =>
  billType === BillType.check || Boolean(isReadonly);

interface DetailsInfoProps {
  store: CoreBillFormStore;
  hiddenCornerMark?: boolean;
  onTagClick(): void;
}

/** The bill's staff member, date and remark, and the tag that opens its other information. */
export const DetailsInfo = observer(function DetailsInfo({ store, ...props }: DetailsInfoProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { staffItem, fromItemsMap } = store;
  const date = fromItemsMap.get('prodate');
  const remark = fromItemsMap.get('remark') ?? fromItemsMap.get('rem');

  function updateRemark(text: string) {
    for (const key of REMARK_KEYS) store.updateFormItemPropsForKey(key, sameValue(text));
  }

  return (
    <View style={styles.block}>
      <View style={[styles.row, own.topRow, duoDetailsTopRowStyle(isDuoHardware())]}>
        {staffItem && !staffItem.hidden && <StaffField store={store} item={staffItem} />}
        {date && !date.hidden && <DateField store={store} item={date} />}
      </View>
      {remark && (
        <ETextInput
          testID="bill_remark"
          aria-label={remark.title}
          editable={!remark.disabled}
          value={itemText(remark)}
          placeholder={remark.placeholder}
          style={[styles.value, own.remark]}
          onChangeText={updateRemark}
        />
      )}
      {!props.hiddenCornerMark && (
        <CornerTag title={t('more')} testID="bill_other_info" onPress={props.onTagClick} />
      )}
    </View>
  );
});

interface FieldProps {
  store: CoreBillFormStore;
  item: BillFormItem;
}

const StaffField = observer(function StaffField({ store, item }: FieldProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const [staff, setStaff] = useState<Staff[]>([]);
  const isReadonly = isStaffFieldReadonly(store.billType, item.disabled);

  function getStaffList() {
    const scope = staffScope(store.usertStore, store.bizParamStore);
    store.staffDao.getStaffItems(scope).then(setStaff, (error: Error) => alertHelper.alert(error));
    return true;
  }

  function pick(index: number) {
    const { name, id } = staff[index]!;
    store.updateFormItemPropsForKey(item.key, { value: name, paramValue: id });
  }

  return (
    <DropDownBase<Staff>
      testID={`item_${item.key}`}
      disabled={isReadonly}
      options={staff}
      style={styles.control}
      dropdownStyle={own.staffList}
      onDropdownWillShow={getStaffList}
      onSelect={pick}
      renderRow={({ name, code }) => (
        <View style={styles.option}>
          <EText numberOfLines={1} style={[styles.value, styles.grow]}>
            {name}
          </EText>
          <EText style={styles.fact}>{code}</EText>
        </View>
      )}
    >
      <EText numberOfLines={1} style={[styles.value, !itemText(item) && styles.prompt]}>
        {itemText(item) || item.placeholder}
      </EText>
      {!isReadonly && <IconFont name="unfold" size={14} color={colors.secondaryInfoColor} />}
    </DropDownBase>
  );
});

const DateField = observer(function DateField({ store, item }: FieldProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const date = itemText(item) || dateUtil.currentDate();
  return (
    <DatePicker
      mode="date"
      testID={`item_${item.key}`}
      title={item.title}
      value={date}
      disabled={item.disabled}
      style={styles.control}
      onChange={(picked) =>
        store.updateFormItemPropsForKey(item.key, sameValue(dateUtil.stringFromDate(picked)))
      }
    >
      <IconFont name="calendar" size={16} color={colors.secondaryInfoColor} />
      <EText numberOfLines={1} style={styles.value}>
        {dateUtil.formatDateCommon(date)}
      </EText>
    </DatePicker>
  );
});

const own = StyleSheet.create({
  topRow: { gap: 16, paddingRight: 44 },
  remark: { minHeight: 32, padding: 0 },
  staffList: { width: 240 },
});
