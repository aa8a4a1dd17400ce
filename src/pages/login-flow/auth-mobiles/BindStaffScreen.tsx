/*
 * Shows the form that links a mobile number to a staff member, with an extra account set field
 * when the store is the professional one. On opening, it loads the account sets and then the staff
 * of the one in use. Choices are made in a list dialog and written to the store, which also
 * decides whether the save button is enabled. A staff member missing from the list can be added on
 * another page, which hands the new one back through a callback.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { accountSetName } from '../account-set/transAccountlist';
import { BindStaffProStore } from './BindStaffProStore';
import { type AuthorisedStaff, BindStaffStore } from './BindStaffStore';
import { STAFF_EDIT } from './staffEdit';

/** Shows the entries by name, with the chosen one checked. */
function offer<Entry extends { id: string; name: string }>(
  title: string,
  entries: readonly Entry[],
  chosenId: string | undefined,
  onChoose: (entry: Entry) => void,
) {
  // An entry is checked if its id equals the chosen item's paramValue. Names pass through
  // accountSetName, which replaces just the default account set names and leaves others, such as
  // those of staff, as they are.
  ModalSelectList.show({
    title,
    datas: entries.map((data) => ({ title: accountSetName(data.name), data, checked: data.id === chosenId })),
    // Takes the first confirmed item. Confirming without a selection changes nothing.
    onConfirm: ({ items: [item] }) => item && onChoose(item.data),
  });
}

const BindStaff = observer(function BindStaff({ navigation }: ScreenProps<'BindStaff' | 'BindStaffPro'>) {
  const store = useLocalStore<BindStaffStore | BindStaffProStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Defined just for the professional store. It narrows the type for the account set calls and
  // switches the account set field on.
  const pro = store instanceof BindStaffProStore ? store : undefined;

  useEffect(() => {
    const load = async () => {
      // The order matters: loading the account sets can set the epid that loadStaffList reads. If
      // the first call fails, the staff is not asked for and the error is shown once.
      await store.loadAccountList();
      await store.loadStaffList();
    };
    load().catch(alertHelper.alert);
  }, [store]);

  const chooseAccount = () =>
    pro &&
    offer(t('_login.company'), pro.accountList, pro.accountItem?.paramValue, (accountSet) => {
      // Sets the new epid and clears the old staff before the request below starts. That request
      // also makes the store drop a late answer for the previous account set.
      pro.chooseAccount(accountSet);
      pro.loadStaffList().catch(alertHelper.alert);
    });
  const chooseStaff = () =>
    offer(t('_login.staff'), store.staffList, store.staffItem?.paramValue, (staff) =>
      store.chooseStaff(staff),
    );
  // Offered in the header only when an account set is in use and the user holds the STAFF_EDIT
  // permission, since the new staff member is created in that account set.
  const addStaff = () =>
    navigation.navigate('SellerAuthAdd', {
      epid: store.epid,
      // Runs after the other page has saved. The store then adds the staff member to the list,
      // selects it, and takes over its mobile number if none was entered here.
      completeHandler: (staff: AuthorisedStaff) => store.onStaffAdded(staff),
    });

  const bind = async () => {
    try {
      // The store announces the new link itself, so the list of numbers reloads without a result
      // being passed back.
      await store.save();
      toast.success(t('recordSaved'));
      navigation.goBack();
    } catch (error) {
      // The page stays open with its entries, so the user can correct them and save again.
      alertHelper.alert(error as Error);
    }
  };

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_login.addMobile')}
        onGoBack={askBeforeLeaving(store)}
        needHomeBackItem={false}
        rightItem={store.epid && permissionSvc.hasPermission(STAFF_EDIT) ? t('addStaff') : undefined}
        onRightItemClick={addStaff}
      />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        {pro && (
          <>
            <FormEditCell
              title={t('_login.company')}
              isRequired
              value={accountSetName(pro.accountItem?.value ?? '')}
              placeholder={t('selectedHintPrefix')}
              onItemClick={chooseAccount}
            />
            <DividerLineH />
          </>
        )}
        <FormEditCell
          title={t('staff')}
          isRequired
          value={store.staffItem?.value}
          placeholder={t('selectedHintPrefix')}
          onItemClick={chooseStaff}
        />
        <DividerLineH />
        <FormEditCell
          title={t('_login.mobile')}
          isRequired
          type="input"
          arrowHidden
          keyboardType="phone-pad"
          maxLength={13}
          value={store.mobile}
          placeholder={t('inputHintPrefix')}
          onInput={(text) => store.setMobile(text)}
        />
      </ScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('save')} disabled={!store.canEdit} onPress={bind} />
      </FootBar>
    </View>
  );
});

/**
 * Each screen gets its own local store. The store class alone decides which variant of the form
 * appears.
 */
export const BindStaffScreen = withLocalStore(BindStaff, BindStaffStore);
export const BindStaffProScreen = withLocalStore(BindStaff, BindStaffProStore);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: {
      ...pageColumn,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
