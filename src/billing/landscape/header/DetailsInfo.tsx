/*
 * Shows the staff member, date and remark of a bill for editing in the header, each drawn only if
 * the bill has the item. `DetailsInfo` picks the items from the store, and every edit goes back
 * through `updateFormItemPropsForKey`, so no field keeps a value of its own. `StaffField`
 * additionally holds the list of staff to choose from, which it loads when it mounts and again on
 * each opening.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { DatePicker } from '@client/vek-component/date/DatePicker';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PopoverCard, type PopoverOption } from '@/components/popover-card/PopoverCard';
import { showWithNewRecords } from '@/core/database/newRecords';
import { staffScope } from '@/core/params/userScopes';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillType } from '../../BillType';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import { type BillFormItem, itemText, sameValue } from '../../items/billFormItem';
import { CornerTag } from './CornerTag';
import { duoDetailsTopRowStyle, getStyles } from './headerStyles';

/**
 * The two keys under which a bill may hold its remark.
 */
const REMARK_KEYS = ['remark', 'rem'];

/**
 * On a `check` bill the staff member is fixed even if the item itself is enabled: `BillType.check`
 * with `false` gives true. For other types an absent flag counts as editable.
 */
export const isStaffFieldReadonly = (billType: BillType, isReadonly?: boolean): boolean =>
  billType === BillType.check || Boolean(isReadonly);

interface DetailsInfoProps {
  store: CoreBillFormStore;
  /**
   * Hides the tag that opens the other information; the fields stay.
   */
  hiddenCornerMark?: boolean;
  onTagClick(): void;
}

/** The bill's staff member, date and remark, and the tag that opens its other information. */
export const DetailsInfo = observer(function DetailsInfo({ store, ...props }: DetailsInfoProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { staffItem, fromItemsMap } = store;
  const date = fromItemsMap.get('prodate');
  // `remark` goes first, and `rem` is used only if the bill lacks it.
  const remark = fromItemsMap.get('remark') ?? fromItemsMap.get('rem');

  function updateRemark(text: string) {
    // Both keys are written, whichever one the field was drawn from, so a bill with both keeps
    // them equal.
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
  // Kept in the component and not in the bill's store. It is empty until the first query has
  // answered.
  const [staff, setStaff] = useState<PopoverOption[]>([]);
  // Disables the card and also removes the arrow that invites a press.
  const isReadonly = isStaffFieldReadonly(store.billType, item.disabled);

  // Memoized on the store, because the effect below depends on it: a new function on each render
  // would query the database on each render. `onOpen` passes the same function on, to read the
  // list again along with new records.
  const getStaffList = useCallback(async () => {
    // The scope limits the list to the staff that the user's settings allow.
    const found = await store.staffDao.getStaffItems(staffScope(store.usertStore, store.bizParamStore));
    // The staff code becomes the second line of an option. On selection the name goes to `value`
    // and the id to `paramValue`, which is also what marks the selected option.
    setStaff(found.map(({ id, name, code }) => ({ id, name, subInfo: code })));
  }, [store]);
  // The card takes its height from the list that it opens with.
  useEffect(() => {
    getStaffList().catch(alertHelper.alert);
  }, [getStaffList]);

  return (
    <PopoverCard
      title={item.title}
      testID={`item_${item.key}`}
      disabled={isReadonly}
      list={staff}
      selectedId={String(item.paramValue)}
      style={styles.control}
      onOpen={() => void showWithNewRecords(['staff'], getStaffList).catch(alertHelper.alert)}
      onItemSelect={({ name, id }) =>
        store.updateFormItemPropsForKey(item.key, { value: name, paramValue: id })
      }
    >
      <EText numberOfLines={1} style={[styles.value, !itemText(item) && styles.prompt]}>
        {itemText(item) || item.placeholder}
      </EText>
      {!isReadonly && <IconFont name="unfold" size={14} color={colors.secondaryInfoColor} />}
    </PopoverCard>
  );
});

const DateField = observer(function DateField({ store, item }: FieldProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // A bill without a date shows today's. This is for display only: the item stays empty until a
  // date is picked.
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

/**
 * The top row keeps 44 free at its right end. A native text input has padding of its own on
 * Android, which the remark sets to 0 to line up with the rest of the block.
 */
const own = StyleSheet.create({
  topRow: { gap: 16, paddingRight: 44 },
  remark: { minHeight: 32, padding: 0 },
});
