/*
 * Shows the goods of one partner company and leads to the pages that link them. A company chooser
 * opens at the start; a company that already has an own record is shown directly, any other goes
 * through BindCustomer first, which reports the new record back. The chosen partner decides
 * whether the list and the header actions appear. Pages opened from the header call onRefresh,
 * which raises a counter that the list watches.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { isIdSet } from '@client/base/util/isIdSet';
import { Identity, type PartnerCompany } from '@client/contract/partners';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { useCallback, useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LinkedGoodsList } from './LinkedGoodsList';
import { showCompanySelect } from './showCompanySelect';

/** Links the goods of a customer or provider on the partner network to the own ones. */
export function GoodsAdmin({ navigation, route }: ScreenProps<'GoodsAdmin'>) {
  const { isProvider } = route.params;
  // Identity names the own side, so acting as provider means that the partner is a customer.
  const isCustomer = isProvider === Identity.PROVIDER;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const [partner, setPartner] = useState<Pick<PartnerCompany, 'partnerId' | 'partnerName'>>();
  // Only a change of the number matters. A counter also triggers a reload when two changes follow
  // each other, which a flag that stays true would not.
  const [changes, setChanges] = useState(0);
  // Kept stable because the review page lists it among the dependencies of its table columns.
  const onRefresh = useCallback(() => setChanges((count) => count + 1), []);
  const hint = t('selectOne', { name: t(isCustomer ? 'customerField' : 'provider') });

  const choose = useCallback(
    () =>
      showCompanySelect(isProvider, (company) => {
        // A set partnerId means that an own record already stands for the company. Without one
        // there is no id to query goods by, so the user must bind the company first and setPartner
        // receives the result.
        if (isIdSet(company.partnerId)) setPartner(company);
        else navigation.navigate('BindCustomer', { isProvider, company, onBound: setPartner });
      }),
    [isProvider, navigation],
  );
  // Opens the chooser on mount, before anything is tapped. The header row and the empty view call
  // the same function later.
  useEffect(choose, [choose]);

  // Does nothing until a partner is chosen. The parameter named route hides the screen's own route
  // inside this function.
  const openFor = (route: 'BatchAddGoods' | 'ReviewDetail') =>
    partner && navigation.navigate(route, { isProvider, partnerId: partner.partnerId, onRefresh });
  // The list is keyed by partnerId, so choosing another partner mounts it anew and no rows or
  // search of the former one carry over.
  return (
    <HeaderPage
      titleItem={t(isCustomer ? '_network.customerGoods' : '_network.providerGoods')}
      rightItem={
        partner && (
          <>
            {isCustomer && (
              <HeaderIcon
                name="add"
                label={t('_network.addToMine')}
                onPress={() => openFor('BatchAddGoods')}
              />
            )}
            <HeaderIcon name="check" label={t('_network.review')} onPress={() => openFor('ReviewDetail')} />
          </>
        )
      }
    >
      <Pressable role="button" style={styles.partner} onPress={choose}>
        <EText numberOfLines={1} style={styles.name}>
          {partner?.partnerName ?? hint}
        </EText>
        <IconFont name="open" size={16} color={colors.arrowBackgroundColor} />
      </Pressable>
      {partner ? (
        <LinkedGoodsList
          key={partner.partnerId}
          isProvider={isProvider}
          partnerId={partner.partnerId}
          changes={changes}
        />
      ) : (
        <EmptyView desc={hint} actionTitle={hint} onActionHandler={choose} />
      )}
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    partner: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
  });
