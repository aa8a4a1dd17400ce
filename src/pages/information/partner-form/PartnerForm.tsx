/*
 * Opens the store on mount and shows nothing while it loads, a retry view if loading failed, and
 * otherwise the form. A tap on save first looks for a fault in the visible items and shows it as a
 * toast. Without one, the store saves, its items are marked as unchanged, and `onSaved` gets the
 * response.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { FormEditView, type FormEditViewProps } from '@/components/form-edit/FormEditView';
import type { PartnerEditStore, PartnerFormTarget } from './PartnerEditStore';

interface PartnerFormProps<Store extends PartnerEditStore>
  extends Pick<FormEditViewProps, 'testIDPrefix' | 'isPadBilling'> {
  store: Store;
  /** Read once, on mount. */
  target?: PartnerFormTarget;
  /** False hides the save button, and the form can only be read. */
  hasPermission?: boolean;
  onSaved(response: Awaited<ReturnType<Store['save']>>): void;
}

/** Opens a customer or provider form, and checks and saves it. A failed save keeps what was typed. */
export const PartnerForm = observer(function PartnerForm<Store extends PartnerEditStore>({
  store,
  target,
  hasPermission,
  onSaved,
  ...view
}: PartnerFormProps<Store>) {
  const { t } = useTranslation();
  // State keeps the first target. A parent may pass a new object at each render, as
  // `PartnerDetailPage` does, and depending on that would reopen the form and discard what was
  // typed.
  const [opening] = useState(target);
  useEffect(() => void store.open(opening), [store, opening]);

  async function save() {
    Keyboard.dismiss();
    const { fault } = store;
    if (fault) {
      toast.show(fault);
      return;
    }
    const { ok, value } = await runWithLoading(() => store.save());
    if (!ok) return;
    // Has to precede `onSaved`, which may reload the form or leave the page.
    store.markUnchanged();
    onSaved(value as Awaited<ReturnType<Store['save']>>);
  }

  if (store.loadState === 'loading') return null;
  if (store.loadState === 'failed') {
    return (
      <EmptyView
        emptyViewType="FAILED"
        actionTitle={t('retry')}
        onActionHandler={() => store.open(opening)}
      />
    );
  }
  // Only `false` makes the form read-only; an undefined `hasPermission` leaves it editable.
  return (
    <FormEditView
      {...view}
      store={store}
      isReadOnly={hasPermission === false}
      bottoms={[{ title: t('save'), type: 'important', hasPermission, handler: save }]}
    />
  );
});
