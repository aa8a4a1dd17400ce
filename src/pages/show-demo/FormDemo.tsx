/*
 * Edits one staff record through `FormEditView`, with `StaffFormStore` holding the data.
 * `FormDemo` mounts the form only once the session is there, and `withLocalStore` supplies the
 * store that the form picks up with `useLocalStore`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { View } from 'react-native';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { StaffFormStore } from './StaffFormStore';
import { useDemoSession } from './useDemoSession';

const STAFF = '102';

/** A staff record of the service, edited and saved. */
const StaffForm = withLocalStore(
  observer(function StaffForm() {
    const { t } = useTranslation();
    const store = useLocalStore<StaffFormStore>();

    // Runs after the first render, so the form is drawn once before the store has an ID.
    useEffect(() => {
      store.setID(STAFF);
    }, [store]);

    async function save() {
      // A missing required item stops here, before `store.save()` is called, and the toast names
      // that item by its title.
      const { enable, requireItem } = store.canSaveDetail;
      if (!enable) {
        toast.show(`${requireItem?.title} ${t('cannotBeEmptySuffix')}`);
        return;
      }
      try {
        await store.save();
        toast.success(t('recordSaved'));
        // Sets the same ID again after the save. The call is awaited inside the `try`, so its
        // failure is alerted too.
        await store.setID(STAFF);
      } catch (error) {
        alertHelper.alert(error as Error);
      }
    }
    return <FormEditView store={store} onSave={save} />;
  }),
  StaffFormStore,
);

export function FormDemo() {
  // Three outcomes: `true` shows the form, an object shows its `message`, and a falsy value shows
  // dots.
  const session = useDemoSession();
  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader titleItem="FormEditView" statusBarStyle="dark-content" />
      {session === true ? <StaffForm /> : <EText>{session ? session.message : '...'}</EText>}
    </View>
  );
}
