/*
 * Lets the user pick an own customer or provider and stores it as the counterpart of the partner
 * company from the route. The picker page delivers a row into local state, and the confirm button
 * sends that row's id together with the company's id. Once the server accepts, the page closes and
 * passes the own id and name to the opener through onBound. The left column shows the company and
 * the right one the chosen record, so both can be compared before confirming.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import { Identity } from '@client/contract/partners';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { Customer } from '@/core/database/entities/Customer';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { bindCompany, partnerKey } from '../partnerApi';

/** Makes an own customer or provider stand for a company on the partner network. */
export function BindCustomer({ navigation, route }: ScreenProps<'BindCustomer'>) {
  const { isProvider, company, onBound } = route.params;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const bizParams = useGlobalData(BizParamsStore);
  // Undefined until a row is picked, which is also what keeps the confirm button from sending
  // anything.
  const [chosen, setChosen] = useState<Pick<Customer, 'id' | 'name' | 'phone'>>();
  // The flag gives the own side: whoever acts as provider faces a customer. Texts, picker page and
  // phone format all follow from this one value.
  const isCustomer = isProvider === Identity.PROVIDER;
  const kind = t(isCustomer ? 'customerField' : 'provider');
  const placeholder = t('selectOne', { name: kind });
  // Accepts undefined, so the phone field can be rendered before a choice is made. Customer
  // numbers go through the business settings, provider numbers through the plain formatter.
  const phoneOf = (partner?: { phone?: string }) =>
    isCustomer ? bizParams.customerPhone(partner?.phone) : formatPhone(partner?.phone);

  const choose = () =>
    navigation.navigate(isCustomer ? 'CustomerSelect' : 'ProviderSelect', {
      // Only the first picked row counts. An empty selection makes row undefined and so clears the
      // earlier choice.
      completeHanlder: ([row]) => setChosen(row?.originData),
    });

  async function bind() {
    if (!chosen) return toast.show(placeholder);
    // The id is turned into text once, so that the request and onBound carry the same value.
    const partnerId = String(chosen.id);
    const { ok } = await runWithLoading(
      () => bindCompany({ ...partnerKey(isProvider, partnerId), companyId: company.id }),
      { success: t('operateSuccess') },
    );
    // After a failure the page stays open with its choice intact, so the user can confirm again.
    if (!ok) return;
    navigation.goBack();
    // Reports the own record's id and name, not the company's, because the goods are queried by
    // the own id.
    onBound({ partnerId, partnerName: chosen.name });
  }

  return (
    <HeaderPage
      titleItem={t('_network.bindCompany')}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('confirm')} onPress={bind} />
        </FootBar>
      }
    >
      <View style={styles.block}>
        <EText style={styles.title}>{company.name}</EText>
        <EText style={styles.subTitle}>{t('_network.bindCompanyHint')}</EText>
        <View style={styles.columns}>
          <View style={styles.column}>
            <EText style={styles.subTitle}>{t('_network.company')}</EText>
            <Field value={company.name} />
            <Field value={phoneOf(company)} />
          </View>
          <View style={styles.column}>
            <EText style={styles.subTitle}>{kind}</EText>
            <Pressable role="button" style={[styles.field, styles.open]} onPress={choose}>
              <EText numberOfLines={1} style={[styles.value, !chosen && styles.placeholder]}>
                {chosen?.name ?? placeholder}
              </EText>
              <IconFont name="open" size={12} color={colors.arrowBackgroundColor} />
            </Pressable>
            <Field value={phoneOf(chosen)} />
          </View>
        </View>
      </View>
    </HeaderPage>
  );
}

/**
 * An empty text becomes a dash, so a missing phone still fills its box and the two columns stay
 * aligned.
 */
function Field({ value }: { value: string }) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.field}>
      <EText numberOfLines={1} style={styles.value}>
        {value || '-'}
      </EText>
    </View>
  );
}

/**
 * The picker applies open after field, so it keeps the field's frame and replaces just the
 * background.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    block: {
      gap: 8,
      padding: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { fontSize: fonts.sizeBase, fontWeight: '500', color: colors.primaryInfoColor },
    subTitle: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    columns: { flexDirection: 'row', gap: 12 },
    column: { flex: 1, gap: 8 },
    field: {
      minHeight: fontFunScaling(40),
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 8,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: colors.borderColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    open: { backgroundColor: colors.primaryBackgroundColor },
    value: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    placeholder: { color: colors.secondaryInfoColor },
  });
