import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { formatPhone } from '@client/base/util/appUtils';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { CheckBox } from '@/components/check-box/CheckBox';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { RowSwipeCell } from '@/components/table-list-cell/RowSwipeCell';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CustomerItemModel } from './CustomerStore';
import { type CustomerAction, type OpenDetail, useCustomerActions } from './useCustomerActions';

interface CustomerItemProps {
  data: CustomerItemModel;
  checkbox: boolean;
  /** Shown beside the list. */
  selected: boolean;
  openDetail: OpenDetail;
  onItemClick(row: CustomerItemModel): void;
  onSwipeItemClick(row: CustomerItemModel): void;
  onTicketClick(row: CustomerItemModel): void;
  /** Called after an amount due was adjusted from this card. */
  onCustomerDataChange(row: CustomerItemModel): void;
}

/** A customer's card in the list: identity, outstanding amounts and actions. */
export const CustomerItem = observer(function CustomerItem(props: CustomerItemProps) {
  const { data, checkbox, selected, onItemClick, onSwipeItemClick } = props;
  const styles = useStyles(getStyles);
  const theme = useTheme();
  return (
    <RowSwipeCell
      rowKey={data.key}
      rightItems={data.swipeoutItems ?? []}
      disabled={checkbox}
      onSwipeItemClick={() => onSwipeItemClick(data)}
    >
      <View style={[styles.card, selected && getSplitStyles(theme).splitSelectedSwipeContent]}>
        <Pressable
          role={checkbox ? 'checkbox' : 'button'}
          aria-checked={checkbox ? (data.header?.checked ?? false) : undefined}
          style={styles.customer}
          onPress={() => onItemClick(data)}
        >
          {checkbox && <CheckBox checked={data.header?.checked} style={styles.check} />}
          <CustomerAvatar
            name={data.originData.dwname}
            bgColor={theme.colors.grayColor}
            titleColor={theme.colors.secondaryInfoColor}
          />
          <Facts data={data} />
        </Pressable>
        {!checkbox && <Actions {...props} />}
      </View>
    </RowSwipeCell>
  );
});

const Facts = observer(function Facts({ data: { originData } }: Pick<CustomerItemProps, 'data'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { dwname, phone, lastbalance, lastBuyDays, typename, delflag } = originData;
  const showsBalance = useGlobalData(BizParamsStore).hasCustomerBalance();
  const balance = Number(lastbalance);
  const days = Number(lastBuyDays);
  const bought =
    lastBuyDays !== '' && (days ? t('customerBoughtDaysAgo', { count: days }) : t('customerBoughtToday'));
  return (
    <View style={styles.facts}>
      <View style={styles.who}>
        <View style={styles.nameLine}>
          <EText numberOfLines={1} style={styles.name}>
            {dwname}
          </EText>
          <StatusChips
            tags={[
              { title: typename, style: { color: colors.defaultTagColor } },
              {
                title: t('disabledStop'),
                style: { color: colors.arrowBackgroundColor },
                hide: delflag !== '1',
              },
            ]}
          />
        </View>
        <EText numberOfLines={2} style={styles.note}>
          {[formatPhone(phone), bought].filter(Boolean).join(' · ')}
        </EText>
      </View>
      {showsBalance && (
        <View style={styles.balance}>
          <EText style={[styles.figure, balance < 0 && styles.debt, balance > 0 && styles.credit]}>
            {numberUtil.toThousands(Math.abs(numberUtil.toFixed(lastbalance, 2)))}
          </EText>
          <EText style={styles.note}>{t(balance < 0 ? 'owe' : 'balance')}</EText>
        </View>
      )}
    </View>
  );
});

const Actions = observer(function Actions(props: CustomerItemProps) {
  const { data, openDetail, onTicketClick, onCustomerDataChange } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const isBound = data.originData.xpUserFlag === '1';
  const actions: (CustomerAction & { isOn?: boolean })[] = [
    ...useCustomerActions(data, openDetail, onCustomerDataChange),
    {
      title: t('u9kddeo'),
      icon: isBound ? 'check' : 'scan',
      isOn: isBound,
      onPress: () => onTicketClick(data),
    },
  ];

  return (
    <View style={styles.actions}>
      {actions.map(({ title, icon, isOn, onPress }) => (
        <Pressable key={title} role="button" hitSlop={ACTION_SLOP} style={styles.action} onPress={onPress}>
          <IconFont name={icon} size={18} color={isOn ? colors.blueColor : colors.secondaryInfoColor} />
          <EText numberOfLines={1} style={[styles.note, isOn && styles.on]}>
            {title}
          </EText>
        </Pressable>
      ))}
    </View>
  );
});

const ACTION_SLOP = { top: 8, bottom: 8, left: 4, right: 4 };

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 60,
      paddingBottom: 6,
      backgroundColor: colors.primaryBackgroundColor,
    },
    customer: {
      paddingHorizontal: space.hSpacingSm,
      paddingTop: 10,
      paddingBottom: 4,
      flexDirection: 'row',
      alignItems: 'flex-start',
      gap: 10,
    },
    check: { alignSelf: 'center' },
    facts: { flex: 1, flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
    who: { flex: 1, gap: 2 },
    nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    balance: { alignItems: 'flex-end', gap: 2 },
    figure: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.secondaryInfoColor },
    debt: { color: colors.redColor },
    credit: { color: colors.greenColor },
    actions: {
      marginLeft: -3,
      paddingHorizontal: space.hSpacingSm,
      paddingBottom: 4,
      flexDirection: 'row',
      flexWrap: 'wrap',
      columnGap: 8,
    },
    action: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 4 },
    on: { color: colors.blueColor, textDecorationLine: 'underline' },
  });
