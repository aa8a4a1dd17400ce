import { useGlobalData } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { RecordForm } from '@/components/form-edit/RecordForm';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { DisabledStamp } from './DisabledStamp';
import type { MoneyBillFormStore } from './MoneyBillFormStore';

interface MoneyBillFormProps {
  title: string;
  store: MoneyBillFormStore;
  /** Empty for a new bill. */
  id?: string;
  /** Needed for any save. Without it the bill can only be read. */
  right?: { id: string };
  /** Called after a save. */
  completeHandler?(): void;
  rightItem?: ReactNode;
  /** Rendered below the form's items. */
  children?: ReactNode;
}

/** The page of a bill without goods. It closes after a save. A disabled bill can only be read. */
export const MoneyBillForm = observer(function MoneyBillForm(props: MoneyBillFormProps) {
  const { store, id, right, completeHandler } = props;
  const navigation = useNavigation();
  const permissionSvc = useGlobalData(PermissionSvc);
  const mayEdit = !store.isDisabled && (!right || permissionSvc.hasPermission(right.id));

  function onSaved() {
    completeHandler?.();
    if (navigation.canGoBack()) navigation.goBack();
    else void store.setID(id);
    store.handleSaveSuccess();
  }

  return (
    <View style={{ flex: 1 }}>
      <NavigationHeader
        titleItem={props.title}
        rightItem={props.rightItem}
        onGoBack={askBeforeLeaving(store)}
      />
      <RecordForm store={store} id={id} hasPermission={mayEdit} onSaved={onSaved}>
        <View pointerEvents={mayEdit ? 'auto' : 'none'}>{props.children}</View>
      </RecordForm>
      {store.isDisabled && <DisabledStamp />}
    </View>
  );
});
