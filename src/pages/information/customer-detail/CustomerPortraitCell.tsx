/*
 * Puts a chart button into the customer row of a bill, which opens the statistics page on its
 * portrait. The row's value serves as the customer's id and its text as the name.
 */
import { container } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { isIdSet } from '@client/base/util/isIdSet';
import { permissionMap } from '@client/contract/permissions';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { type BillFormItem, itemText } from '@/billing/items/billFormItem';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { useTheme } from '@/theme/useTheme';

/** The end of a bill's customer row: a button that opens the customer's profile, for users who may see it. */
export const CustomerPortraitCell = observer(function CustomerPortraitCell({ data }: { data: BillFormItem }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation();
  // Passed on to the route as a string, because the statistics page compares ids with `===`.
  const id = data.paramValue;
  const isAllowed = container
    .resolve(PermissionSvc)
    .hasPermission(permissionMap.basicMessage.customer.consumption.id);
  // This return stands below the hooks because React needs the same hooks in the same order on
  // each render. A row without a chosen customer draws nothing, whatever the user's rights.
  if (!isIdSet(id) || !isAllowed) return null;
  return (
    <HeaderIcon
      name="chart"
      label={t('_customer.customerPortrait')}
      color={colors.primaryThemeColor}
      onPress={() =>
        navigation.navigate('CustomerStatistics', {
          id: String(id),
          name: itemText(data),
          showPortrait: true,
        })
      }
    />
  );
});
