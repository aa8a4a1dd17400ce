/*
 * Shows the head of a staff member's page: avatar, shop, roles, and below them the staff code and
 * mobile number. Everything comes from the record passed in, except the role names, which are
 * looked up in the user store's dictionary. The button that opens the payment code page appears
 * only if the record has content for the code.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { StaffRecord } from '@client/contract/staff';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { useNavigation } from '@/core/navigation/useNavigation';
import { UserStore } from '@/core/session/UserStore';
import { useTheme } from '@/theme/useTheme';
import { InfoRows } from '../organization/InfoRows';
import { OrgRow } from '../organization/OrgRow';
import { idsOf, rolesWithIds } from './staffRecord';

/** `depname` is shown if the record does not name the shop. */
export const SellerCard = observer(function SellerCard({
  seller,
  depname,
}: {
  seller: StaffRecord;
  /**
   * An empty shop name in the record counts as missing too, since the fallback uses || and not ??.
   */
  depname: string;
}) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation();
  // The record holds only role ids, so they are matched with the dictionary's role list to get the
  // names for the tags. As an observer, the card renders again when an observable role list it has
  // read changes.
  const roles = rolesWithIds(idsOf(seller.roleids), useGlobalData(UserStore).basicDictModel.role_list);
  return (
    <View style={{ backgroundColor: colors.primaryBackgroundColor }}>
      <OrgRow
        record={seller}
        picture={<CustomerAvatar name={seller.name} size={48} />}
        tags={roles.map(({ name }) => ({ title: name, style: { color: colors.blueColor } }))}
        facts={[seller.show_depid || depname]}
      >
        {seller.qrContent ? (
          <HeaderIcon
            name="grid"
            label={t('paymentCode')}
            onPress={() => navigation.navigate('ShopQRCode', { code: seller.qrContent, tip: seller.qrTopic })}
          />
        ) : null}
      </OrgRow>
      <InfoRows
        rows={[
          { title: t('staffCode'), value: seller.code },
          { title: t('_login.mobile'), value: seller.mobile, type: 'phone' },
        ]}
      />
    </View>
  );
});
