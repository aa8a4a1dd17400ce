/*
 * Draws a page of editable fields from the given store, with the caller's children below them and
 * a confirm button in the foot bar. Edits go through one handler into the store, and being an
 * observer the page redraws from there. It does not judge the entries: the caller's onConfirm has
 * to check them. The store must be filled by its owner, and until then the button stays disabled.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { observer } from 'mobx-react-lite';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { type BillFormItem, BillFormItemType, itemText } from '@/billing/items/billFormItem';
import { BillFormEditView } from '@/billing/widgets/form/BillFormEditView';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SaleBillAgencyEditStore } from './SaleBillAgencyEditStore';

interface AgencyFormProps {
  title: string;
  store: SaleBillAgencyEditStore;
  /**
   * Falls back to the translated "confirm" when undefined; an empty string would be used as it is.
   */
  confirmText?: string;
  onConfirm(): unknown;
}

/** The fields of a `SaleBillAgencyEditStore`. The children are shown below them. */
export const AgencyForm = observer(function AgencyForm({
  title,
  store,
  confirmText,
  onConfirm,
  children,
}: PropsWithChildren<AgencyFormProps>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();

  function take(item: BillFormItem) {
    // Items of other types carry their new text themselves, and the store finds its own item by
    // the key.
    if (item.type !== BillFormItemType.choose) return store.setText(item, itemText(item));
    // This runs for whichever choose item is tapped, and setCompany writes to the company field
    // alone. A second choose field would need its own branch here.
    navigation.navigate('LogisList', {
      mode: 'singleSelect',
      // An empty choice makes company undefined, and the company chosen earlier then stays.
      completeHanlder: ([company]) => company && store.setCompany(company),
    });
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} needHomeBackItem={false} onGoBack={askBeforeLeaving(store)} />
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <BillFormEditView items={store.items} onItemClick={take} />
        {children}
      </KeyboardAwareScrollView>
      <FootBar underForm>
        <Button
          kind="main"
          text={confirmText ?? t('confirm')}
          disabled={!store.items.length}
          onPress={onConfirm}
        />
      </FootBar>
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: pageColumn,
  });
