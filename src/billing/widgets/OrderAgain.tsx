import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { EText } from '@client/vek-component/text/EText';
import { CommonActions } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { CustomerApi } from '@/core/api/CustomerApi';
import type { Navigation } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** Opens a new sales bill for a customer, in the form that is open if there is one. */
export function OrderAgain({ dwid, navigation }: { dwid: string; navigation: Navigation }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  async function openBill() {
    const customer = await container.resolve(CustomerApi).getCustomerMessage({ pk: dwid, action: 'edit' });
    const { pk: id, addr, pricetype, discount, nameshort: title, sellerid } = customer;
    const params = {
      customerItem: { id, addr, pricetype, discount, title, sellerid },
      billAgainWithCustomer: true,
    };
    navigation.dispatch(CommonActions.navigate('SaleBillForm', params, { pop: true }));
  }

  return (
    <ThrottleButton
      accessibilityLabel={t('sellAgain')}
      hitSlop={11}
      style={styles.pill}
      onPress={() => openBill().catch(alertHelper.alert)}
    >
      {() => <EText style={styles.text}>{t('sellAgain')}</EText>}
    </ThrottleButton>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    pill: {
      marginLeft: 2,
      paddingHorizontal: 8,
      paddingVertical: 4,
      borderRadius: 8,
      overflow: 'hidden',
      backgroundColor: colors.lightOrangeBackgColor,
    },
    text: { fontSize: 12, fontWeight: '500', color: colors.navKeyInfoColor },
  });
