import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { type BillFormItem, BillFormItemType, itemText } from '@/billing/items/billFormItem';
import { BillFormEditView } from '@/billing/widgets/form/BillFormEditView';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { SaleBillAgencyEditStore } from './SaleBillAgencyEditStore';

const AgencyEdit = observer(function AgencyEdit({
  navigation,
  route: { params },
}: ScreenProps<'SaleBillAgencyEdit'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<SaleBillAgencyEditStore>();
  const hasResult = useRef(false);

  useLayoutEffect(() => store.setData(params.data), [store, params]);
  useEffect(
    () => () => {
      if (!hasResult.current) params.editCompletedHandler?.();
    },
    [params],
  );

  function take(item: BillFormItem) {
    if (item.type !== BillFormItemType.choose) return store.setText(item, itemText(item));
    navigation.navigate('LogisList', {
      mode: 'singleSelect',
      completeHanlder: ([company]) => company && store.setCompany(company),
    });
  }

  function confirm() {
    if (store.refusal) return toast.show(store.refusal);
    hasResult.current = true;
    navigation.goBack();
    params.completeHandler(store.getAgencyData());
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('agencyPay')} needHomeBackItem={false} />
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <BillFormEditView items={store.items} onItemClick={take} />
      </KeyboardAwareScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('confirm')} onPress={confirm} />
      </FootBar>
    </View>
  );
});

/** Enters the money that a logistics company collects from the customer. */
export const SaleBillAgencyEditScreen = withLocalStore(AgencyEdit, SaleBillAgencyEditStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: pageColumn,
  });
