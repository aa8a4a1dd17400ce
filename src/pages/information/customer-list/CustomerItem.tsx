import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { formatPhone } from '@client/base/util/appUtils';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { CheckBox } from '@/components/check-box/CheckBox';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { getSplitStyles } from '@/components/split-view/splitStyles';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CustomerItemModel } from './CustomerStore';
import { useCustomerActions } from './useCustomerActions';

interface CustomerItemProps {
  data: CustomerItemModel;
  checkbox: boolean;
  /** Shown beside the list. */
  selected: boolean;
  onItemClick(row: CustomerItemModel): void;
  onSwipeItemClick(row: CustomerItemModel): void;
  onTicketClick(row: CustomerItemModel): void;
  /** An amount due was adjusted from this card. */
  onCustomerDataChange(row: CustomerItemModel): void;
}

/** A customer in the list: who it is, what stands open, and what comes next. */
export const CustomerItem = observer(function CustomerItem(props: CustomerItemProps) {
  const { data, checkbox, selected, onItemClick, onSwipeItemClick } = props;
  const styles = useStyles(getStyles);
  const theme = useTheme();
  return (
    <SwipeCell
      rightItems={data.swipeoutItems ?? []}
      disabled={checkbox}
      onSwipeItemClick={() => onSwipeItemClick(data)}
    >
      <Pressable
        role={checkbox ? 'checkbox' : undefined}
        aria-checked={checkbox ? data.header?.checked : undefined}
        style={[styles.card, selected && getSplitStyles(theme).splitSelectedSwipeContent]}
        onPress={() => onItemClick(data)}
      >
        {checkbox && <CheckBox checked={data.header?.checked} style={styles.check} />}
        <CustomerAvatar
          name={data.originData.dwname}
          bgColor={theme.colors.grayColor}
          titleColor={theme.colors.secondaryInfoColor}
        />
        <View style={styles.content}>
          <Facts data={data} />
          {!checkbox && <Actions {...props} />}
        </View>
      </Pressable>
    </SwipeCell>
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

const Actions = observer(function Actions({ data, onTicketClick, onCustomerDataChange }: CustomerItemProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const actions = useCustomerActions(data, onCustomerDataChange);
  const isBound = data.originData.xpUserFlag === '1';

  return (
    <View style={styles.actions}>
      {actions.map(({ title, icon, onPress }) => (
        <Pressable
          key={title}
          role="button"
          hitSlop={{ top: 8, bottom: 8 }}
          style={styles.action}
          onPress={onPress}
        >
          <IconFont name={icon} size={18} color={colors.secondaryInfoColor} />
          <EText numberOfLines={1} style={styles.note}>
            {title}
          </EText>
        </Pressable>
      ))}
      <Pressable role="button" hitSlop={{ top: 8, bottom: 8 }} onPress={() => onTicketClick(data)}>
        <EText numberOfLines={1} style={[styles.ticket, isBound && { color: colors.blueColor }]}>
          {t('u9kddeo')}
        </EText>
      </Pressable>
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'flex-start',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 10,
      backgroundColor: colors.primaryBackgroundColor,
    },
    check: { alignSelf: 'center' },
    content: { flex: 1, gap: 8 },
    facts: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
    who: { flex: 1, gap: 2 },
    nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    balance: { alignItems: 'flex-end', gap: 2 },
    figure: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.secondaryInfoColor },
    debt: { color: colors.redColor },
    credit: { color: colors.greenColor },
    actions: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 9, rowGap: 8 },
    action: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    ticket: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, textDecorationLine: 'underline' },
  });
